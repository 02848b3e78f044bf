/** Draws the app's pictures and its logo. The lettering needs a Chinese font, such as Noto Sans CJK. */
import { Resvg } from '@resvg/resvg-js'
import gifenc from 'gifenc'
import { writeFileSync } from 'node:fs'
import { box, colors, drawing, line, symbol } from './drawing'
import { pictures } from './pictures'

const render = (svg: string, width?: number) =>
  new Resvg(svg, width ? { fitTo: { mode: 'width', value: width } } : {}).render()

for (const [address, svg] of Object.entries(pictures))
  writeFileSync(`public/static/${address}.png`, render(svg).asPng())

const { GIFEncoder, applyPalette, quantize } = gifenc
const loading = GIFEncoder()
for (let turn = 0; turn < 360; turn += 30) {
  const arc = `<g transform="rotate(${turn} 60 60)">${line('M60 44A16 16 0 0 1 76 60', colors.grey)}</g>`
  const ring = line('M60 44A16 16 0 1 1 59 44', colors.neutral)
  const pixels = render(drawing(120, 120, box(0, 0, 120, 120, colors.faint, 0), ring, arc)).pixels
  const palette = quantize(pixels, 16)
  loading.writeFrame(applyPalette(pixels, palette), 120, 120, { palette, delay: 80 })
}
loading.finish()
writeFileSync('public/static/images/loading.gif', loading.bytes())

/** The mark on the accent colour: `corner` rounds the square, `size` leaves room where a phone cuts it to its own shape. */
const logo = (corner: number, size: number) =>
  drawing(512, 512, box(0, 0, 512, 512, colors.accent, corner), symbol('tavenor', 256, 256, size, '#fff'))

const rounded = logo(116, 340)
writeFileSync('public/logo.svg', rounded)
writeFileSync('public/favicon.svg', rounded)
writeFileSync('public/static/images/logo.png', render(rounded, 264).asPng())
writeFileSync('public/icon-192.png', render(rounded, 192).asPng())
writeFileSync('public/icon-512.png', render(rounded).asPng())
writeFileSync('public/icon-maskable-512.png', render(logo(0, 260)).asPng())
writeFileSync('public/apple-touch-icon.png', render(logo(0, 320), 180).asPng())
