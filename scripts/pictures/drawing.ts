/*
 * Builds SVG pictures as plain strings: the helpers each return one element, and the drawing joins
 * them inside the svg tag. Parts given later lie over earlier ones, so backgrounds come first.
 * Shapes are filled with the same path data that the icon font is made from.
 */
import { outline } from '../icons/shapes'

export const colors = {
  accent: '#1668DC',
  light: '#A2C4F4',
  tint: '#EAF2FE',
  neutral: '#CBD1E4',
  faint: '#EDF0F6',
  grey: '#98A2B3',
  label: '#626D80',
  text: '#4B5565',
  red: '#F5595B',
  orange: '#FA9A2A',
  green: '#2FB984',
  violet: '#7174EB',
}

export const drawing = (width: number, height: number, ...parts: string[]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" font-family="Noto Sans CJK SC, sans-serif">${parts.join('')}</svg>`

/**
 * The radius stops at half the height, so a bar 12 high with the default radius gets 6 and fully
 * round ends.
 */
export const box = (x: number, y: number, width: number, height: number, fill: string, radius = 12) =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${Math.min(radius, height / 2)}" fill="${fill}"/>`

export const disc = (x: number, y: number, radius: number, fill: string) =>
  `<circle cx="${x}" cy="${y}" r="${radius}" fill="${fill}"/>`

/**
 * The round caps reach half the stroke's width beyond both end points.
 */
export const line = (path: string, color: string, width = 4) =>
  `<path d="${path}" fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round"/>`

/** A shape of the icon font, with its middle at x and y. */
export const symbol = (shape: string, x: number, y: number, size: number, color: string) =>
  `<path transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 256})" fill="${color}" d="${outline(shape)}"/>`

/**
 * The y is that of the baseline, not of the middle. The last argument says which part of the text
 * stands at x: start, middle or end.
 */
export const text = (content: string, x: number, y: number, size: number, color = colors.text, at = 'start') =>
  `<text x="${x}" y="${y}" font-size="${size}" font-weight="bold" fill="${color}" text-anchor="${at}">${content}</text>`
