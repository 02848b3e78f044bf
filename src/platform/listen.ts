import { onScopeDispose } from 'vue'

/** Hears an event of the window for as long as the component that asks for it is there. */
export function listen<Name extends keyof WindowEventMap>(name: Name, hear: (event: WindowEventMap[Name]) => unknown) {
  addEventListener(name, hear)
  onScopeDispose(() => removeEventListener(name, hear))
}
