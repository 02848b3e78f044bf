import { installPackages, run } from './setup.js'

installPackages()
run('npx', 'vite', '--mode', 'dev', ...process.argv.slice(2))
