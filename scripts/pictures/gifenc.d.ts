/**
 * Types for the calls that draw the loading animation: RGBA pixels give a palette, then indexes
 * into it, and finish comes before bytes.
 */
declare module 'gifenc' {
  type Palette = number[][]
  const gifenc: {
    quantize(rgba: Uint8Array, colors: number): Palette
    applyPalette(rgba: Uint8Array, palette: Palette): Uint8Array
    GIFEncoder(): {
      writeFrame(
        pixels: Uint8Array,
        width: number,
        height: number,
        options: { palette?: Palette; delay?: number },
      ): void
      finish(): void
      bytes(): Uint8Array
    }
  }
  export default gifenc
}
