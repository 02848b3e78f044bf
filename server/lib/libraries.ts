/*
 * Serves a fixed set of files from the installed packages. The set is filled once, on import, and
 * a request must match one of its paths exactly before anything is read from disk.
 */
import { Hono } from 'hono'
import { getMimeType } from 'hono/utils/mime'
import { readdirSync } from 'node:fs'
import { readFile } from 'node:fs/promises'

const packages = `${import.meta.dirname}/../../node_modules/`

/**
 * Runs while the module loads, so a folder that is not there stops the import.
 */
const folder = (path: string) => readdirSync(packages + path).map((name) => `${path}/${name}`)

/** What the sample pages use of the installed packages. Nothing else in them can be asked for. */
const files = new Set([
  'leaflet/dist/leaflet.css',
  'leaflet/dist/leaflet.js',
  'pdfjs-dist/legacy/build/pdf.min.mjs',
  'pdfjs-dist/legacy/build/pdf.worker.min.mjs',
  'pdfjs-dist/legacy/web/pdf_viewer.css',
  'pdfjs-dist/legacy/web/pdf_viewer.mjs',
  ...['legacy/web/images', 'cmaps', 'iccs', 'standard_fonts', 'wasm'].flatMap((name) => folder(`pdfjs-dist/${name}`)),
])

/**
 * The pattern `.+` lets the parameter hold slashes, as the paths in the set do.
 */
export const libraries = new Hono().get('/lib/:file{.+}', async (c) => {
  const file = c.req.param('file')
  if (!files.has(file)) return c.notFound()
  return c.body(await readFile(packages + file), 200, {
    'Content-Type': getMimeType(file) ?? 'application/octet-stream',
    'Cache-Control': 'max-age=86400',
  })
})
