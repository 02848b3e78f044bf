import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import { cover } from '@/core/http/loading'
import { toast } from '@/platform/notice'
import { openPage } from '@/platform/pageStack'
import { within } from '@/platform/within'
import { cached } from './cached'

/** An application's tile. */
export interface AppTile {
  ItemCode: string
  Name: string
  Iconfont: string
  Color: string
  /** The address of the page that opens it. */
  Href: string
}

export interface AppLists {
  /** The user's favourites. */
  TopApps: Pick<AppTile, 'ItemCode'>[]
  Classifys: { Name: string; Apps: AppTile[] }[]
}

const apps = cached(() => qorvel.Home.GetApps())
const homeApps = cached(() => qorvel.Home.GetHomeApps())

const pollutionSources = '/pages/APPS/FUN_PollutionSources/PollutionSources'

/** The applications that the server configures for the group. */
export const groupApps = {
  /** Opens an application by its tile's address. */
  async toApp(href: string) {
    if (href === pollutionSources) await groupApps.toPollutionSrc()
    else openPage(href)
  },

  /** The server says whether the user looks after many pollution sources, one, or none yet. */
  async toPollutionSrc() {
    // on a poor line the page of all finds out by itself
    const asked = kx.PollutionSrc.GetPollutionSrcTo().then(({ result }) => result)
    const { To, Item } = await cover(within(3000, asked, { To: 1 }))
    if (To === 1) openPage(pollutionSources)
    if (To === 2)
      openPage('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/PollutionSourceManage?op=0', {
        send: { params: { PollutionSrc: Item } },
      })
    if (To === 3) toast('需要从web端添加污染源才能进入应用！', 3000)
    if (To === 4) toast('需要负责人先从web端添加污染源才能进入应用！', 3000)
  },

  getHomeApps: homeApps.get,
  getApps: apps.get,

  /** For each of the codes whether the group has that application. */
  async hasApps(codes: string[]): Promise<Record<string, boolean>> {
    const { Classifys } = await apps.get()
    const owned = new Set(Classifys.flatMap(({ Apps }) => Apps.map(({ ItemCode }) => ItemCode)))
    return Object.fromEntries(codes.map((code) => [code, owned.has(code)]))
  },

  resetApps() {
    apps.clear()
    homeApps.clear()
  },
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Home/GetHomeApps': AppTile[]
    '/uni/Home/GetUniQorvelApps': AppLists
  }
}
