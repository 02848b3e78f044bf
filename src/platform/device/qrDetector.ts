import wasm from 'zxing-wasm/reader/zxing_reader.wasm?url'

interface QrDetector {
  detect(picture: HTMLVideoElement): Promise<{ rawValue: string }[]>
}

interface BrowserDetector {
  new (options: { formats: string[] }): QrDetector
  getSupportedFormats(): Promise<string[]>
}

const qrOnly = { formats: ['qr_code' as const] }

/** The browser's own QR reader, or one that is loaded now. */
export async function createQrDetector(): Promise<QrDetector> {
  const { BarcodeDetector: own } = window as { BarcodeDetector?: BrowserDetector }
  // phones without Google's services have the interface, but nothing behind it
  if (own && (await own.getSupportedFormats()).includes('qr_code')) return new own(qrOnly)

  const { BarcodeDetector, prepareZXingModule } = await import('barcode-detector/ponyfill')
  // a new function every time, so that a load that failed is tried again
  await prepareZXingModule({ overrides: { locateFile: () => wasm }, fireImmediately: true })
  return new BarcodeDetector(qrOnly)
}
