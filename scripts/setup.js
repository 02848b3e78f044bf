import { spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { delimiter, join } from 'node:path'

/** Runs a command in the project's folder; a failure ends this program too. */
export function run(command, ...args) {
  const windows = process.platform === 'win32'
  const { status, error } = spawnSync(command, args, { stdio: 'inherit', shell: windows })
  if (error) stop(`${command} can't be run: ${error.message}`)
  if (status !== 0) process.exit(status ?? 1)
}

export function stop(message) {
  console.error(`\n${message}\n`)
  process.exit(1)
}

const changed = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0)

/** Installs the packages on a fresh clone, and again after they have changed. */
export function installPackages() {
  const [major, minor] = process.versions.node.split('.').map(Number)
  const isSupported = major > 22 || (major === 22 && minor >= 12) || (major === 20 && minor >= 19)
  if (!isSupported) stop(`Node.js 20.19+ or 22.12+ is needed; this is ${process.version}.`)
  if (changed('node_modules/.package-lock.json') >= changed('package-lock.json')) return
  console.log('Installing packages…')
  run('npm', 'ci', '--no-audit', '--no-fund', '--loglevel=error')
}

/** Builds the app as the sample server and the walks through it take it. */
export const buildApp = () =>
  run('npx', 'vite', 'build', '--mode', 'dev', '--outDir', '.cache/app', '--emptyOutDir', '--logLevel', 'warn')

const findOnPath = (names) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap((folder) => names.map((name) => join(folder, name)))
    .find(existsSync)

const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** The browser that the tests drive; on Debian it is installed where that is allowed. */
export function installBrowser() {
  const known = process.env.CHROMIUM ?? findOnPath(browsers)
  if (known) return known
  if (findOnPath(['apt-get']) && process.getuid?.() === 0) {
    console.log('Installing Chromium…')
    run('apt-get', 'update', '-qq')
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium')
  }
  return (
    findOnPath(browsers) ??
    stop(
      'The tests need Chromium. Install it (Debian: sudo apt-get install chromium),\n' +
        'or say where it is: CHROMIUM=/path/to/chromium npm test',
    )
  )
}
