import type { Plugin } from 'postcss'

/** Lengths in `rpx`: 750 of them are the width of the phone frame, whatever the window's. */
export const rpx = (): Plugin => ({
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    declaration.value = declaration.value.replace(/(-?[\d.]+)rpx\b/g, (_, length) => `calc(${length} * var(--rpx))`)
  },
})
