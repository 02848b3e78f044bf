import { installBrowser, installPackages, run } from './setup.js'

installPackages()
process.env.CHROMIUM = installBrowser()
run('npm', 'run', '--silent', 'check')
run('npx', 'vite', 'build', '--mode', 'dev', '--outDir', '.cache/app', '--emptyOutDir', '--logLevel', 'warn')
run('npx', 'vitest', 'run', ...process.argv.slice(2))
