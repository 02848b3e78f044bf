/** The address of a picture's smaller copy. The file server makes it, as `size` says. */
export const smallCopy = (address: string, size: string) => `${address}?x-oss-process=image/resize,${size}`
