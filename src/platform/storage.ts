/**
 * Values kept on the device, read and written at once. A phone whose storage is full or blocked keeps them for this
 * run, so that the app works on; what another program left there reads as empty.
 */
const unsaved = new Map<string, string>()

export const storage = {
  get<T>(key: string): T | undefined {
    try {
      const text = unsaved.get(key) ?? localStorage.getItem(key)
      return text === null ? undefined : (JSON.parse(text) as T)
    } catch {
      return undefined
    }
  },

  set(key: string, value: unknown) {
    const text = JSON.stringify(value)
    if (text === undefined) return storage.remove(key)
    try {
      localStorage.setItem(key, text)
      unsaved.delete(key)
    } catch {
      storage.remove(key)
      unsaved.set(key, text)
    }
  },

  /** False where the value ends with this run. */
  isKept: (key: string) => !unsaved.has(key),

  remove(key: string) {
    unsaved.delete(key)
    try {
      localStorage.removeItem(key)
    } catch {
      // blocked storage holds nothing
    }
  },

  /** Removes what is stored under any other key. */
  keepOnly(kept: string[]) {
    const keys = [...unsaved.keys()]
    try {
      keys.push(...Object.keys(localStorage))
    } catch {
      // blocked storage holds nothing
    }
    for (const key of keys) if (!kept.includes(key)) storage.remove(key)
  },
}
