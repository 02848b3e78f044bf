/*
 * Checks the stamp's layout, the shift of a position and the text of degrees as plain
 * calculations, with a made-up text measure in place of a canvas.
 */
import { expect, test } from 'vitest'
import { layOutStamp, toDegreesText, toGcj02 } from './stamp'

const texts = { time: '2024-03-05 08:07', longitude: '经', latitude: '纬', photographer: '张三' }

test.each([
  { place: '', lines: [''], top: -95, height: 85 },
  // the 15th character goes past the width, and still stands on the line
  { place: '一'.repeat(15), lines: ['一'.repeat(15)], top: -95, height: 85 },
  { place: '一'.repeat(31), lines: ['一'.repeat(15), '一'.repeat(15), '一'], top: -115, height: 105 },
])('a place of $lines.length lines moves what stands below it', ({ place, lines, top, height }) => {
  // At 9 a character, 14 make 126, still within 130, and the 15th makes 135, so the 16th opens a
  // new line. 31 characters thus take three lines and add 20 to the height.
  const [band, ...marks] = layOutStamp({ ...texts, place }, (text) => 9 * text.length)
  expect(band).toMatchObject({ x: 10, y: top, width: 200, height })

  // Heights are taken from the band's top, so the label of the place stays at 15 however far the
  // band grows upwards.
  const written = marks.flatMap((mark) => ('text' in mark ? [[mark.text, mark.x, mark.y - top]] : []))
  const more = height - 85
  expect(written.filter(([text]) => text !== '.')).toEqual([
    ['地点：', 35, 15],
    ['时间：2024-03-05 08:07', 35, 30 + more],
    ['经度：经', 35, 45 + more],
    ['纬度：纬', 35, 60 + more],
    ['拍摄人：张三', 35, 75 + more],
    ...lines.map((text, row) => [text, 62, 15 + 10 * row]),
  ])
  expect(written.filter(([text]) => text === '.')).toEqual(
    [15, 30 + more, 45 + more, 60 + more, 75 + more].map((y) => ['.', 20, y]),
  )
})

test('a position moves to where the maps show it', () => {
  const { lng, lat } = toGcj02({ lng: 116.404, lat: 39.915 })
  expect(lng).toBeCloseTo(116.41024449916938, 9)
  expect(lat).toBeCloseTo(39.91640428150164, 9)
})

// Half a degree gives 30 minutes. Zero has neither fraction nor letter.
test.each([
  [116.5, '116°30′0.000000″E'],
  [-33.25, '33°15′0.000000″W'],
  [0, '0°0′0″'],
])('%d degrees read %s', (degrees, text) => expect(toDegreesText(degrees, 'E', 'W')).toBe(text))
