import { onScopeDispose, watch } from 'vue'
import type { PersonReference } from '@/components/forms/pick'
import { qorvel } from '@/core/api/qorvel'
import { silently } from '@/core/http/failure'
import { quiet } from '@/core/http/loading'
import { stopwatch } from '@/platform/stopwatch'
import { usePage } from '@/platform/page'

export interface LockAnswer {
  /** Somebody else has the record. */
  Locked: boolean
  LockPerson?: PersonReference
}

const RENEW_EVERY = 60_000
/** After two renewals that did not arrive the server gives the record to whoever asks. */
const HELD_FOR = 2 * RENEW_EVERY

/**
 * Keeps other users out of a record, from the moment when it has an id until the page closes. `refused` runs when the user
 * has read who is changing it.
 */
export function useEditLock(id: () => string | undefined, refused: () => void) {
  const page = usePage()
  /** How long ago the record was asked for, and given. */
  let asked: (() => number) | undefined
  let held = stopwatch()
  let isRefused = false

  const lock = {
    /** Others may have changed the record since it was read. */
    lapsed: false,

    /** Makes sure of the record. Gives what to tell the user where somebody else has it. */
    async ask() {
      const Id = id()
      if (!Id) return
      const own = (asked = stopwatch())
      // without an answer the user goes on
      const reply = await qorvel.EditLock.Lock({ Id }, quiet).catch(() => undefined)
      if (!reply) return
      const { Locked, LockPerson } = reply.result
      isRefused = Locked
      if (Locked || held() - own() > HELD_FOR) lock.lapsed = true
      if (!Locked) return void (held = own)
      return `您暂时不能编辑，${LockPerson?.LocationName}正在进行编辑操作！`
    },
  }

  async function renew() {
    // what somebody else has is no longer ours to ask for
    if (isRefused) return
    const message = await lock.ask()
    if (!message) return
    await page.alert(message)
    refused()
  }
  watch(id, () => {
    held = stopwatch()
    return renew()
  })
  // in the background the clock stands still
  page.onShow(() => (asked && asked() < RENEW_EVERY ? undefined : renew()))
  const clock = setInterval(renew, RENEW_EVERY)

  onScopeDispose(() => {
    clearInterval(clock)
    if (id() && !isRefused) silently(qorvel.EditLock.UnLock({ Id: id() }, quiet))
  })
  return lock
}
