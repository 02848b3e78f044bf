import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import { isIos } from '@/platform/device/system'
import { restart } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { forgetLogin, hooks } from './http/client'
import { basicCode } from './services/basicCode'
import { customPage } from './services/customPage'
import { group } from './services/group'
import { groupPerson } from './services/groupPerson'
import { imgCache } from './services/imgCache'
import { person } from './services/person'

/** What the signed-in app shares: its services, each with what it has read from the servers already. */
export const common = {
  /** Tells the servers what the app runs on: 5 for an iPhone or iPad, 4 for any other phone. */
  platform: isIos ? 5 : 4,
  logined: !!storage.get('Token'),
  group,
  person,
  groupPerson,
  basicCode,
  customPage,
  imgCache,

  /** Forgets who is signed in and where; the caches of the group go with the next group that an answer names. */
  clear() {
    forgetLogin()
    group.clear()
    person.clear()
  },

  async logout() {
    // both requests need the token, so it goes only when they have been answered
    await Promise.allSettled([kx.Login.Logout(), qorvel.Login.Logout()])
    storage.remove('Token')
    common.clear()
    // whoever takes the phone next must not get back to this user's pages
    restart('/pages/login/login')
  },

  createNewGroupPerson: groupPerson.clear,

  /** The approval forms; loaded with the first page that needs them. */
  getApplyConfig: async () => (await import('./services/applyConfig')).applyConfig,

  isDemo: async () => (await person.getInfos()).Person.LocationName === 'demo',
}

hooks.platform = () => common.platform
hooks.onGroupNamed = group.watchResponseGroup
