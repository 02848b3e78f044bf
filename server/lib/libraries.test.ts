/*
 * Checks that listed package files are served and others answered with 404.
 */
import { expect, test } from 'vitest'
import { server } from '../index'

// Slashes written as %2F keep the dots from being resolved before the route sees them.
test.each([
  ['leaflet/dist/leaflet.js', 200],
  ['pdfjs-dist/cmaps/UniGB-UCS2-H.bcmap', 200],
  ['leaflet/package.json', 404],
  ['leaflet/dist/..%2F..%2F..%2Fpackage.json', 404],
  ['%2Fetc%2Fpasswd', 404],
])('of the installed packages, answers %s with %i', async (file, status) => {
  expect((await server.request(`/sample/lib/${file}`)).status).toBe(status)
})
