import type { Mark } from '@/platform/device/drawPhoto'
import type { Place } from '@/platform/device/location'

const { PI, abs, floor, sin, cos, sqrt } = Math

/** What a photo says about itself. */
interface StampTexts {
  place: string
  time: string
  longitude: string
  latitude: string
  photographer: string
}

/** The size of the texts, which `measure` goes by. */
export const TEXT_SIZE = 9
const WIDEST_PLACE = 130
const PLACE_LINE = 10

/** The band in a photo's lower left corner, with its dots and texts. `measure` gives the width of a text. */
export function layOutStamp(texts: StampTexts, measure: (text: string) => number): Mark[] {
  const placeLines = wrapPlace(texts.place, measure)
  const more = PLACE_LINE * (placeLines.length - 1)
  const band = { x: 10, y: -95 - more, width: 200, height: 85 + more, radius: 10, color: 'rgba(94, 94, 94, 0.6)' }
  const write = (text: string, right: number, down: number) => ({
    text,
    size: TEXT_SIZE,
    x: band.x + right,
    y: band.y + down,
    color: 'rgba(255, 255, 255, 0.8)',
  })
  const lines: [text: string, down: number][] = [
    ['地点：', 15],
    [`时间：${texts.time}`, 30 + more],
    [`经度：${texts.longitude}`, 45 + more],
    [`纬度：${texts.latitude}`, 60 + more],
    [`拍摄人：${texts.photographer}`, 75 + more],
  ]
  return [
    band,
    ...lines.map(([, down]) => ({ ...write('.', 10, down), size: 40, color: 'rgba(255, 255, 0, 0.8)' })),
    ...lines.map(([text, down]) => write(text, 25, down)),
    ...placeLines.map((text, row) => write(text, 52, 15 + PLACE_LINE * row)),
  ]
}

/** A line ends with the first character that takes it past the limit. */
function wrapPlace(place: string, measure: (text: string) => number) {
  const lines = ['']
  let width = 0
  for (const character of place) {
    if (width > WIDEST_PLACE) {
      lines.push('')
      width = 0
    }
    lines[lines.length - 1] += character
    width += measure(character)
  }
  return lines
}

/** The place as the country's maps show it, which are shifted against WGS 84 by some hundred metres. */
export function toGcj02({ lng, lat }: Place): Place {
  const x = lng - 105
  const y = lat - 35
  const waves = (...parts: [height: number, angle: number][]) =>
    (2 / 3) * parts.reduce((sum, [height, angle]) => sum + height * sin(angle * PI), 0)

  const common = 0.1 * x * y + waves([20, 6 * x], [20, 2 * x])
  const northward = waves([20, y], [40, y / 3], [160, y / 12], [320, y / 30])
  const eastward = waves([20, x], [40, x / 3], [150, x / 12], [300, x / 30])
  const north = -100 + 2 * x + 3 * y + 0.2 * y * y + 0.2 * sqrt(abs(x)) + common + northward
  const east = 300 + x + 2 * y + 0.1 * x * x + 0.1 * sqrt(abs(x)) + common + eastward

  // metres to degrees, on the ellipsoid of Krasovsky
  const axis = 6378245
  const flattening = 0.006693421622965943
  const angle = (lat * PI) / 180
  const m = 1 - flattening * sin(angle) ** 2
  return {
    lat: lat + (north * 180) / (((axis * (1 - flattening)) / (m * sqrt(m))) * PI),
    lng: lng + (east * 180) / ((axis / sqrt(m)) * cos(angle) * PI),
  }
}

/** Degrees, minutes and seconds, with the letter of the hemisphere. */
export function toDegreesText(degrees: number, positive: 'E' | 'N', negative: 'W' | 'S') {
  if (!degrees) return '0°0′0″'
  const size = abs(degrees)
  const minutes = 60 * (size - floor(size))
  const seconds = 60 * (minutes - floor(minutes))
  return `${floor(size)}°${floor(minutes)}′${seconds.toFixed(6)}″${degrees > 0 ? positive : negative}`
}
