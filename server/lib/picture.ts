import { crc32, deflateSync } from 'node:zlib'

/** 0xRRGGBB. */
type Colour = number

/** The colour at a point, or nothing where the shape does not reach. The picture's height is 1. */
export type Shape = (x: number, y: number) => Colour | undefined

const mix = (one: Colour, other: Colour, share: number) =>
  [16, 8, 0].reduce((colour, bits) => {
    const from = (one >> bits) & 255
    return colour | (Math.round(from + (((other >> bits) & 255) - from) * share) << bits)
  }, 0)

/** One colour, or running into another towards its lower edge. */
export const rectangle =
  (left: number, top: number, width: number, height: number, colour: Colour, lower = colour): Shape =>
  (x, y) => {
    if (x < left || y < top || x >= left + width || y >= top + height) return
    return lower === colour ? colour : mix(colour, lower, (y - top) / height)
  }

/** An upright cylinder, lit from the left. */
export const cylinder =
  (left: number, top: number, width: number, height: number, colour: Colour): Shape =>
  (x, y) => {
    if (x < left || y < top || x >= left + width || y >= top + height) return
    return mix(colour, 0x2b3a47, Math.abs((x - left) / width - 0.3) * 0.6)
  }

/** The part of an ellipse that lies above a height. */
export const dome =
  (centre: number, base: number, radius: number, height: number, colour: Colour): Shape =>
  (x, y) =>
    y < base && ((x - centre) / radius) ** 2 + ((y - base) / height) ** 2 < 1 ? colour : undefined

export const disc =
  (centreX: number, centreY: number, radius: number, colour: Colour): Shape =>
  (x, y) =>
    (x - centreX) ** 2 + (y - centreY) ** 2 < radius ** 2 ? colour : undefined

/** A PNG of the shapes, the foremost first. */
export function picture(width: number, height: number, shapes: Shape[]) {
  const rows = Buffer.alloc(height * (1 + width * 3))
  let at = 0
  for (let row = 0; row < height; row++) {
    at++ // each row begins with its filter, none
    for (let column = 0; column < width; column++) {
      const x = (column + 0.5) / height
      const y = (row + 0.5) / height
      let colour: Colour | undefined
      for (const shape of shapes) if ((colour = shape(x, y)) !== undefined) break
      at = rows.writeUIntBE(colour ?? 0xffffff, at, 3)
    }
  }
  const header = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, 2, 0, 0, 0])
  header.writeUInt32BE(width, 0)
  header.writeUInt32BE(height, 4)
  const signature = Buffer.from('\x89PNG\r\n\x1a\n', 'latin1')
  return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(rows)), chunk('IEND')])
}

function chunk(type: string, data = Buffer.alloc(0)) {
  const body = Buffer.concat([Buffer.from(type), data])
  const frame = Buffer.alloc(8)
  frame.writeUInt32BE(data.length, 0)
  frame.writeUInt32BE(crc32(body), 4)
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)])
}
