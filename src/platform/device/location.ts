/** A place in WGS 84 degrees. */
export interface Place {
  lng: number
  lat: number
}

/** Where the phone is now. Rejects when the user or the phone does not tell in time. */
export const locate = () =>
  new Promise<Place>((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      ({ coords }) => resolve({ lng: coords.longitude, lat: coords.latitude }),
      reject,
      { enableHighAccuracy: true, timeout: 15_000, maximumAge: 10_000 },
    )
    // the browser's own time begins with the user's consent, and some leave the question open for ever
    setTimeout(reject, 20_000, new Error('no position in time'))
  })

let asked = false

/** Has the browser ask the user for the position, before something has to wait for the answer. */
export function askForPosition() {
  if (asked) return
  asked = true
  const ignore = () => {}
  // the time counts from the user's consent on, and that is all that is wanted here
  navigator.geolocation.getCurrentPosition(ignore, ignore, { timeout: 100, maximumAge: Infinity })
}
