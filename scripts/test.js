/*
 * Runs the checks, then builds the app, then runs the tests with any arguments passed on.
 */
import { buildApp, installBrowser, installPackages, run } from './setup.js'

installPackages()
// Set in this process so that the commands started below inherit it.
process.env.CHROMIUM = installBrowser()
run('npm', 'run', '--silent', 'check')
buildApp()
run('npx', 'vitest', 'run', ...process.argv.slice(2))
