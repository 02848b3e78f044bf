const { userAgent, maxTouchPoints } = navigator

/** An iPad may call itself a Mac, which has no touch screen. */
export const isIos = /iPhone|iPad|iPod/.test(userAgent) || (/Macintosh/.test(userAgent) && maxTouchPoints > 1)

/** The app's version, and the whole number that versions are compared by: 10203 for 1.2.3. */
export const appVersion = {
  name: __APP_VERSION__,
  code: __APP_VERSION__.split('.').reduce((code, part) => code * 100 + Number(part), 0),
}

interface ClientHints {
  platform: string
  platformVersion: string
  model: string
}

/** The phone's system with its version, and its model. */
export async function describeDevice() {
  // Chromium tells them only when asked; its user agent names the same made-up phone everywhere
  const { userAgentData } = navigator as {
    userAgentData?: { getHighEntropyValues(names: string[]): Promise<ClientHints> }
  }
  if (userAgentData) {
    const { platform, platformVersion, model } = await userAgentData.getHighEntropyValues(['platformVersion', 'model'])
    return { system: `${platform} ${platformVersion}`, model }
  }
  return {
    system: userAgent.match(/(Android|iPhone OS|CPU OS) [\d._]+/)?.[0] ?? '',
    model: userAgent.match(/iPhone|iPad|[^;]+(?= Build)/)?.[0].trim() ?? '',
  }
}
