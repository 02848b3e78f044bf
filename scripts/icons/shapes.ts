/*
 * Gives the path data for a shape's name, for the icon font as well as for the pictures. Names in
 * the table here are answered from it, and others are read from the installed Phosphor package.
 * Its folder is given relative to the working directory, so scripts that use this have to run in
 * the project's folder.
 */
import { readFileSync } from 'node:fs'

/**
 * Runs counter-clockwise as seen on screen. A clockwise path joined to it becomes a hole under the
 * nonzero fill rule.
 */
const page =
  'M214 82l-56-56a8 8 0 0 0-6-2H56a16 16 0 0 0-16 16v176a16 16 0 0 0 16 16h144a16 16 0 0 0 16-16V88a8 8 0 0 0-2-6Z'

// Cut out of the page, and so drawn the other way round than it.
const cutOut = {
  excel: 'M84 116h25l19 27 19-27h25l-31 43 31 43h-25l-19-27-19 27H84l31-43Z',
  word: 'M70 116h21l13 52 14-48h20l14 48 13-52h21l-23 86h-22l-13-45-13 45H93Z',
  ppt: 'M92 116h44a30 30 0 0 1 0 60h-23v26H92ZM113 135v22h21a11 11 0 0 0 0-22Z',
  pdf:
    'M60 130h20a18 18 0 0 1 0 36h-7v22H60ZM73 142v12h6a6 6 0 0 0 0-12Z' +
    'M106 130h17a27 29 0 0 1 0 58h-17ZM119 142v34h4a14 17 0 0 0 0-34Z' +
    'M160 130h36v12h-23v11h20v12h-20v23h-13Z',
  text: 'M76 116h104v16H76ZM76 150h104v16H76ZM76 184h64v16H76Z',
  zip: 'M108 24h20v18h-20ZM128 42h20v18h-20ZM108 60h20v18h-20ZM128 78h20v18h-20ZM108 96h20v18h-20ZM128 114h20v18h-20ZM108 146h40v50h-40ZM122 168v14h12v-14Z',
  picture: 'M96 112a16 16 0 0 1 0 32a16 16 0 0 1 0-32ZM66 204l46-54 24 28 16-18 38 44Z',
  sound: 'M120 112h16c2 18 30 22 30 52h-14c0-14-6-20-16-24v42a24 24 0 1 1-16-22Z',
  video: 'M102 114l72 44-72 44Z',
  program: 'M72 122l14-12 44 44-44 44-14-12 32-32ZM136 186h52v16h-52Z',
}

/**
 * Each kind is joined to the page under a longer name: excel becomes "page-excel".
 */
const own: Record<string, string> = {
  tavenor:
    'M28 40h44a56 56 0 0 1 56 56a56 56 0 0 1 56-56h44a12 12 0 0 1 12 12a72 72 0 0 1-72 72h-20v74a20 20 0 0 1-40 0v-74h-20a72 72 0 0 1-72-72a12 12 0 0 1 12-12Z',
  page,
  ...Object.fromEntries(Object.entries(cutOut).map(([kind, path]) => [`page-${kind}`, page + path])),
}

/** The path data of a shape in a square of 256 by 256: one of our own, or else a Phosphor icon. */
export function outline(shape: string) {
  if (own[shape]) return own[shape]
  // The ending picks the folder but stays in the file's name: "house-fill" is fill/house-fill.svg,
  // and "trash" is regular/trash.svg.
  const weight = shape.match(/-(fill|bold)$/)?.[1] ?? 'regular'
  const file = readFileSync(`node_modules/@phosphor-icons/core/assets/${weight}/${shape}.svg`, 'utf8')
  // Takes the first path alone. The space before the d keeps attributes such as id from matching.
  return file.match(/ d="([^"]+)"/)![1]
}
