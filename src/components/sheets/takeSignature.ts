import { cover } from '@/core/http/loading'
import type { Page } from '@/platform/page'

/** Lets the user sign with a finger. The pad is fetched when somebody first needs it. */
export async function takeSignature(page: Page, props: Record<string, unknown>) {
  const { default: SignaturePad } = await cover(import('./SignaturePad.vue'))
  return page.ask(SignaturePad, props)
}
