import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import { client } from '@/core/http/client'
import { isUnanswered } from '@/core/http/failure'
import { requestGate } from '@/core/http/gate'
import { bus } from '@/platform/events'
import { storage } from '@/platform/storage'
import { cached } from './cached'
import { groupApps } from './groupApps'
import { groupPerson } from './groupPerson'
import { person } from './person'

/** The group of the last sign-out, to which the phone's list of persons belongs. */
const FORMER = 'FormerGroup'

const groupArea = cached(() => kx.GroupArea.HasGroupArea())
let groupId = `${storage.get('CurrentGroup') ?? ''}`

/** The group that the user works in. The servers decide which: every successful answer names it. */
export const group = {
  groupApps,
  getCurrentGroup: () => groupId,
  /** Whether the group has areas. */
  getHasGroupArea: groupArea.get,

  watchResponseGroup(named?: string | number) {
    const id = `${named ?? ''}`
    if (!id || id === groupId) return
    if (groupId) client.log(`${id} - ${groupId}`)
    group.setCurrentGroup(id)
  },

  /**
   * Begins to work after a sign-in, for which the server chose a group; with `back` in the former one, to which the open
   * pages belong. Gives back whether it is that.
   */
  async enter(named?: string | number, back = false) {
    const GroupId = storage.get<string>(FORMER)
    if (back && GroupId && `${named}` !== GroupId) {
      try {
        await qorvel.Group.SetCurrentBaseGroup({ GroupId })
      } catch (failure) {
        // the user may no longer be let in, and then stays where the server said
        if (isUnanswered(failure)) throw failure
      }
    }
    if (!groupId) group.watchResponseGroup(named)
    return groupId === GroupId
  },

  /** Whether another window of this phone has gone over to another group. */
  isReplaced() {
    const shared = storage.get('CurrentGroup')
    return !!groupId && !!shared && `${shared}` !== groupId
  },

  /** Takes the app over to another group as soon as no request of the former one is in flight. */
  async setCurrentGroup(id: string) {
    const isBack = !groupId && id === storage.get(FORMER)
    groupId = id
    storage.set('CurrentGroup', id)
    // a reload of the person list counts as in flight until its last page
    groupPerson.stop()
    await requestGate.stop(() => {
      groupArea.clear()
      person.clear()
      if (!isBack) groupPerson.clear()
      groupApps.resetApps()
      bus.emit('CurrentGroupChanged', id)
    })
  },

  /** Forgets the group; the next successful answer names it anew. */
  clear() {
    if (groupId) storage.set(FORMER, groupId)
    groupId = ''
    storage.remove('CurrentGroup')
  },
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/GroupArea/HasGroupArea': boolean
  }
}
