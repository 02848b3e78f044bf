/**
 * Downloads a newer package of the app and tells how far it is, in bytes. Gives nothing when it did not arrive whole, or
 * was called off.
 */
export async function downloadPackage(
  url: string,
  onProgress: (received: number, total: number) => void,
  signal: AbortSignal,
) {
  try {
    const response = await fetch(url, { signal })
    if (!response.ok || !response.body) return
    const total = Number(response.headers.get('Content-Length'))
    const parts: BlobPart[] = []
    let received = 0
    const reader = response.body.getReader()
    for (let step = await reader.read(); !step.done; step = await reader.read()) {
      parts.push(step.value)
      onProgress((received += step.value.length), total)
    }
    if (!total || received === total) return new Blob(parts)
  } catch {
    // no connection, or called off
  }
}

/**
 * Hands a package to the phone's installer once its signature has proved to be that of the installed app. A browser can
 * do neither: there, no package passes.
 */
export const installPackage: (file: Blob) => Promise<boolean> = async () => false
