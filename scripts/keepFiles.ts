import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join, sep } from 'node:path'
import type { Plugin } from 'vite'

/** Adds the service worker to the built app, with the list of the files that it keeps on the phone. */
export const keepFiles = (): Plugin => ({
  name: 'keep-files',
  apply: 'build',
  writeBundle({ dir }) {
    const kept = readdirSync(dir!, { recursive: true, encoding: 'utf8' }).filter((name) =>
      /\.(html|js|css|ttf|png|gif|svg|wasm)$/.test(name),
    )
    const addresses = kept.map((name) => {
      const address = `/${name.split(sep).join('/')}`
      if (address.startsWith('/assets/')) return address
      const mark = createHash('sha256')
        .update(readFileSync(join(dir!, name)))
        .digest('hex')
      return `${address.replace('index.html', '')}?${mark.slice(0, 8)}`
    })
    const worker = readFileSync(new URL('serviceWorker.js', import.meta.url), 'utf8')
    writeFileSync(
      join(dir!, 'sw.js'),
      worker.replace('FILES', () => JSON.stringify(addresses)),
    )
  },
})
