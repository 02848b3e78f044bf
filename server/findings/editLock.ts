import type { LockAnswer } from '@/features/checks/useEditLock'
import { endpoints } from '../lib/api'
import { reference, type Person } from '../lib/persons'

/** A phone renews its lock every minute; two that did not arrive end it. */
const HELD_FOR = 120_000

/** Who is changing which record, and until when. */
const locks = new Map<string, { person: Person; until: number }>()

export default endpoints('/uni/EditLock/', {
  Lock({ group, person, params }): LockAnswer {
    const key = `${group.GroupId} ${params.Id}`
    const lock = locks.get(key)
    if (lock && lock.until > Date.now() && lock.person !== person)
      return { Locked: true, LockPerson: reference(lock.person) }
    locks.set(key, { person, until: Date.now() + HELD_FOR })
    return { Locked: false }
  },

  UnLock({ group, person, params }) {
    const key = `${group.GroupId} ${params.Id}`
    if (locks.get(key)?.person === person) locks.delete(key)
  },
})
