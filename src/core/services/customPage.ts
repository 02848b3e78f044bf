import { qorvel } from '@/core/api/qorvel'
import { cached, keyed } from './cached'

const pages = keyed((PageCode: string) =>
  cached(async () => {
    const { result } = await qorvel.CustomPage.GetPage({ PageCode })
    return { result: JSON.parse(result) as unknown }
  }),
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
