import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import { keepFiles } from '@/platform/device/keptFiles'
import { isIos } from '@/platform/device/system'
import { restart, topPage } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { forgetLogin, hooks } from './http/client'
import { quiet } from './http/loading'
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
    person.leave()
  },

  logout() {
    // they leave with the token, and nobody waits for the answers: the line may be dead
    for (const { Login } of [kx, qorvel]) Login.Logout({}, quiet).catch(() => {})
    storage.remove('Token')
    // what others wrote to this user
    storage.remove('index_NearestMessage')
    // and what the user has not sent
    storage.remove('openForms')
    keepFiles('')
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

const isOutdated = () => person.isReplaced() || group.isReplaced()
hooks.isOutdated = () => {
  const outdated = isOutdated()
  if (outdated) startAnew()
  return outdated
}

let telling = false

/** All windows of a phone share one login. After a change in another one, this one begins again with what holds now. */
async function startAnew() {
  if (telling) return
  telling = true
  await topPage.value?.alert('已在其他窗口切换账号或群组，本窗口将重新打开。', '提示')
  telling = false
  if (isOutdated()) location.reload()
}

// a sign-in takes several steps
addEventListener('storage', () => setTimeout(hooks.isOutdated, 1000))
