import { Hono } from 'hono'
import { encode } from 'uqr'
import { pdf } from './pdf'
import { cylinder, disc, dome, picture, rectangle, type Shape } from './picture'
import { dice } from './store'

/**
 * Pictures and documents for sample records. They are made from their address whenever asked for, so none is stored.
 * A name that begins with "头像" gives a portrait, one with "封面" a wide banner, any other a view of the plant.
 */
export const pictureUrl = (name: string) => `/sample/pictures/${encodeURIComponent(name)}.png`
export const documentUrl = (title: string) => `/sample/documents/${encodeURIComponent(title)}.pdf`

/** A QR code with the given text, such as that of a check item; without one, with the app's own address. */
export const codeUrl = (text?: string) => '/sample/code.png' + (text ? `?text=${encodeURIComponent(text)}` : '')

export const samples = new Hono()
  .get('/pictures/:name', (c) => c.body(draw(c.req.param('name')), 200, kept('image/png')))
  .get('/documents/:name', (c) => {
    const title = c.req.param('name').replace(/\.pdf$/, '')
    return c.body(pdf(title), 200, kept('application/pdf'))
  })
  .get('/code.png', (c) => c.body(code(c.req.query('text') ?? new URL('/', c.req.url).href), 200, kept('image/png')))

const kept = (type: string) => ({ 'Content-Type': type, 'Cache-Control': 'max-age=86400' })

function draw(name: string) {
  if (name.startsWith('头像')) return picture(160, 160, portrait(name))
  if (name.startsWith('封面')) return picture(1035, 375, plantView(name, 1035 / 375))
  return picture(800, 600, plantView(name, 800 / 600))
}

function portrait(name: string): Shape[] {
  const luck = dice(name)
  const helmet = luck.pick([0xf5c518, 0xffffff, 0xe4572e, 0x2d7dd2])
  return [
    rectangle(0.22, 0.36, 0.56, 0.05, helmet),
    dome(0.5, 0.38, 0.23, 0.23, helmet),
    disc(0.5, 0.42, 0.19, luck.pick([0xf2c9a5, 0xe8b68c, 0xf6d5b8])),
    disc(0.5, 1.05, 0.4, luck.pick([0x2f5d8a, 0x43715a, 0xc9702b])),
    rectangle(0, 0, 1, 1, luck.pick([0xdbe9f6, 0xe3f1e4, 0xf6e7d8, 0xe8e3f3])),
  ]
}

function plantView(name: string, wide: number): Shape[] {
  const luck = dice(name)
  const tank = (left: number) => {
    const width = luck.number(18, 28) / 100
    const top = luck.number(42, 62) / 100
    const colour = luck.pick([0xd5dbe0, 0xb9c7d1, 0xe9e4d8])
    return [
      rectangle(left, top + 0.08, width, 0.012, 0x8b98a3),
      cylinder(left, top, width, 0.84 - top, colour),
      dome(left + width / 2, top, width / 2, 0.05, 0x9aa8b3),
    ]
  }
  const tanks = Array.from({ length: Math.ceil(wide * 3) }, (_, place) => tank(place * 0.33 + luck.number(0, 8) / 100))
  const chimney = (wide * luck.number(20, 80)) / 100
  const [sky, horizon] = luck.pick([
    [0x7db7e8, 0xe6f2fb],
    [0x8ea3b5, 0xdde4ea],
    [0xf0a56b, 0xfbe9d2],
  ])
  return [
    rectangle(0, 0.88, wide, 0.012, 0xe8b92e),
    rectangle(0, 0.82, wide, 0.18, 0x7a8078),
    ...tanks.flat(),
    ...[0.14, 0.26, 0.38].map((band) => cylinder(chimney, band, 0.05, 0.06, 0xd8573c)),
    cylinder(chimney, 0.14, 0.05, 0.7, 0xeceae4),
    rectangle(0, 0, wide, 1, sky, horizon),
  ]
}

function code(text: string) {
  const { data, size } = encode(text, { border: 2 })
  return picture(size * 10, size * 10, [
    (x, y) => (data[Math.floor(y * size)]![Math.floor(x * size)] ? 0x1d2129 : 0xffffff),
  ])
}
