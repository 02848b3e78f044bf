import { installPackages, run } from './setup.js'

installPackages()
run('npx', 'vite', 'build', '--mode', 'dev', '--outDir', '.cache/app', '--emptyOutDir', '--logLevel', 'warn')
run('npx', 'tsx', 'server/start.ts')
