/** A text, or a box with round corners. `y` counts from the photo's lower edge, upwards below 0. */
export type Mark = { x: number; y: number; color: string } & (
  { text: string; size: number } | { width: number; height: number; radius: number }
)

export interface Drawing {
  /** The longest side, in pixels, where the photo is larger. */
  longest?: number
  /** What is painted over the photo, in units of which every photo is 375 wide. */
  marks?: Mark[]
}

const UNITS = 375
/** Below it small marks could not be read. */
const NARROWEST_MARKED = 1125

/** Draws a photo anew. The canvas takes the photo's shape. */
export function drawPhoto(
  canvas: HTMLCanvasElement | OffscreenCanvas,
  photo: HTMLImageElement | ImageBitmap,
  { longest = 1920, marks }: Drawing,
) {
  const width = photo.width * Math.min(1, longest / Math.max(photo.width, photo.height))
  canvas.width = Math.round(marks ? Math.max(width, NARROWEST_MARKED) : width)
  canvas.height = Math.round((canvas.width * photo.height) / photo.width)

  const context = canvas.getContext('2d') as CanvasRenderingContext2D
  // a JPEG has no transparent parts
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(photo, 0, 0, canvas.width, canvas.height)

  context.translate(0, canvas.height)
  context.scale(canvas.width / UNITS, canvas.width / UNITS)
  for (const mark of marks ?? []) paint(context, mark)
}

export const fontOf = (size: number) => `${size}px sans-serif`

function paint(context: CanvasRenderingContext2D, mark: Mark) {
  const { x, y, color } = mark
  context.fillStyle = context.strokeStyle = color
  if ('text' in mark) {
    context.font = fontOf(mark.size)
    return context.fillText(mark.text, x, y)
  }
  const { width, height, radius } = mark
  context.beginPath()
  context.moveTo(x + radius, y)
  context.arcTo(x + width, y, x + width, y + height, radius)
  context.arcTo(x + width, y + height, x, y + height, radius)
  context.arcTo(x, y + height, x, y, radius)
  context.arcTo(x, y, x + width, y, radius)
  context.closePath()
  context.fill()
  context.stroke()
}
