import { createOverlay } from './overlay'

export const preview = createOverlay<{ images: string[]; start: number }>()

/** Shows pictures full screen, local ones and those of a server, beginning with the given one. */
export const previewImages = (images: string[], start = 0) => void preview.open({ images, start })
