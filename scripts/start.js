/*
 * Installs the packages, builds the app and only then starts the sample server; a step that fails
 * ends the program.
 */
import { buildApp, installPackages, run } from './setup.js'

installPackages()
buildApp()
run('npx', 'tsx', 'server/start.ts')
