import { qorvel } from '@/core/api/qorvel'
import { silently } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { cached, keyed } from './cached'

export interface BasicCode {
  BasicCodeId: string
  CodeName: string
  CodeType: number
}

const names = keyed((BasicCodeId: string) => cached(() => qorvel.BasicCode.GetBasicCodeName({ BasicCodeId })))
const lists = keyed((CodeType: number) =>
  cached(() => qorvel.BasicCode.GetTypeBasicCodes({ CodeType }).then(holdNames)),
)

function holdNames(reply: Reply<BasicCode[]>) {
  for (const { BasicCodeId, CodeName } of reply.result) names(BasicCodeId).hold(CodeName)
  return reply
}

/** The server's code lists and the names of single codes. Lists are handed out as copies. */
export const basicCode = {
  async getCodeType(type: number) {
    const codes = await lists(type).get()
    if (!codes.length) lists(type).clear() // may be filled by the next time
    return [...codes]
  },
  getCodeName: (id: string) => names(id).get(),

  /** Makes sure that several lists are held, with one request for all that are missing. */
  async preLoadTypesData(types: number[]) {
    const missing = types.filter((type) => !lists(type).held)
    if (missing.length < 2) return void (await Promise.all(missing.map(basicCode.getCodeType)))
    const CodeTypes = missing.join('|')
    const { result } = holdNames(await silently(qorvel.BasicCode.GetTypesBasicCodes({ CodeTypes })))
    for (const type of missing) {
      const codes = result.filter((code) => code.CodeType === type)
      if (codes.length) lists(type).hold(codes)
    }
  },

  /** The list as far as it is held, without asking the server. */
  heldCodeType: (type: number) => [...(lists(type).held ?? [])],
  /** The name if it is held, or an empty text. */
  heldCodeName: (id: string) => names(id).held ?? '',
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/BasicCode/GetBasicCodeName': string
    '/uni/BasicCode/GetTypeBasicCodes': BasicCode[]
    '/uni/BasicCode/GetTypesBasicCodes': BasicCode[]
  }
}
