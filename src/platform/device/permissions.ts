import { release } from './audio'

type Permission = 'CAMERA' | 'WRITE_EXTERNAL_STORAGE' | 'ACCESS_FINE_LOCATION' | 'RECORD_AUDIO' | 'CALL_PHONE'

/**
 * What can be asked for ahead of its use. The rest the browser asks for by itself, or not at all, and the camera and
 * the album must open within the tap.
 */
const prompts: { [name in Permission]?: () => Promise<unknown> } = {
  RECORD_AUDIO: async () => release(await navigator.mediaDevices.getUserMedia({ audio: true })),

  ACCESS_FINE_LOCATION: () =>
    new Promise<void>((resolve, reject) =>
      navigator.geolocation.getCurrentPosition(
        () => resolve(),
        (error) => (error.code === error.PERMISSION_DENIED ? reject(error) : resolve()),
        // the time counts from the user's consent on, and that is all that is wanted here
        { timeout: 100, maximumAge: Infinity },
      ),
    ),
}

const held = new Set<Permission>()

/** Runs the action once the permission is held. After a refusal nothing happens. */
export function requestPermissions<T>(permission: Permission, action: () => T) {
  const ask = prompts[permission]
  if (!ask || held.has(permission)) return action()
  const go = () => {
    held.add(permission)
    return action()
  }
  return ask().then(go, () => undefined)
}
