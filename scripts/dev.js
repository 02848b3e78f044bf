import { installPackages, run } from './setup.js'

installPackages()
// some requests carry a whole record in their address
process.env.NODE_OPTIONS = `${process.env.NODE_OPTIONS ?? ''} --max-http-header-size=262144`
const port = process.env.PORT ? ['--port', process.env.PORT] : []
run('npx', 'vite', '--mode', 'dev', ...port, ...process.argv.slice(2))
