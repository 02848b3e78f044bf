import { qorvel } from '@/core/api/qorvel'
import { isUnanswered } from '@/core/http/failure'
import { storage } from '@/platform/storage'
import { cached, keyed } from './cached'

/** Those of the last run do without a connection, or a half-written form could not be opened again. */
async function readSettings(PageCode: string) {
  const key = `page ${PageCode}`
  try {
    const { result } = await qorvel.CustomPage.GetPage({ PageCode })
    storage.set(key, result)
    return result
  } catch (failure) {
    const former = isUnanswered(failure) && storage.get<string>(key)
    if (former) return former
    throw failure
  }
}

const pages = keyed((PageCode: string) =>
  cached(async () => ({ result: JSON.parse(await readSettings(PageCode)) as unknown })),
)

/** The settings of the pages that the server configures. Every caller gets its own copy. */
export const customPage = {
  getPage: async <T>(code: string) => structuredClone((await pages(code).get()) as T),
  /** The settings as far as they are held, without asking the server. */
  heldPage: <T>(code: string) => structuredClone((pages(code).held ?? {}) as Partial<T>),
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/CustomPage/GetPage': string
  }
}
