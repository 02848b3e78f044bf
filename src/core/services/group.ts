import { kx } from '@/core/api/kx'
import { client } from '@/core/http/client'
import { requestGate } from '@/core/http/gate'
import { quiet } from '@/core/http/loading'
import { bus } from '@/platform/events'
import { storage } from '@/platform/storage'
import { cached } from './cached'
import { groupApps } from './groupApps'
import { groupPerson } from './groupPerson'
import { person } from './person'

const groupArea = cached(() => kx.GroupArea.HasGroupArea<boolean>(quiet))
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

  /** Takes the app over to another group as soon as no request of the former one is in flight. */
  async setCurrentGroup(id: string) {
    groupId = id
    storage.set('CurrentGroup', id)
    // a reload of the person list counts as in flight until its last page
    groupPerson.stop()
    await requestGate.stop(() => {
      groupArea.clear()
      person.clear()
      groupPerson.clear()
      groupApps.resetApps()
      bus.emit('CurrentGroupChanged', id)
    })
  },

  /** Forgets the group; the next successful answer names it anew. */
  clear() {
    groupId = ''
    storage.remove('CurrentGroup')
  },
}
