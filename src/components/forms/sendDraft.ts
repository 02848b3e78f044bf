import { isRefused } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'

/**
 * Saves a draft, which gets its id with the answer to the first save. Where an answer got lost, the same is sent again
 * before what was changed since: the server counts it once, and there are no two records. `write` gives what is to be
 * sent, `send` sends it and takes over what the server answers.
 */
export function sendDraft<Way, Text extends object, Result>(
  write: (way: Way) => Promise<Text>,
  send: (text: Text) => Promise<Reply<Result>>,
) {
  let lost: string | undefined

  async function deliver(text: string) {
    lost = text
    try {
      const reply = await send(JSON.parse(text))
      lost = undefined
      return reply
    } catch (failure) {
      if (isRefused(failure)) lost = undefined
      throw failure
    }
  }

  return async (way: Way) => {
    const text = JSON.stringify(await write(way))
    if (!lost || lost === text) return deliver(text)
    await deliver(lost)
    return deliver(JSON.stringify(await write(way)))
  }
}
