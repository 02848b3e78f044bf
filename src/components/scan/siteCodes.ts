import { stayWhile } from '@/components/forms/useSave'
import { kx } from '@/core/api/kx'
import { aloud, isUnanswered, Silent } from '@/core/http/failure'
import { cover } from '@/core/http/loading'
import { sendOnce } from '@/core/http/saves'
import { groupApps } from '@/core/services/groupApps'
import { scanQr } from '@/platform/device/scan'
import { succeeded } from '@/platform/notice'
import type { Page } from '@/platform/page'
import CheckItemPopup from './CheckItemPopup.vue'
import { whereabouts } from './checkNormal'

/** The editions of hidden-danger investigation. */
export const editions = {
  environmental: {
    text: '环境隐患排查',
    app: 'APFK0002',
    itemCode: 'HIDT',
    folder: '/pages/APPS/FUN_HiddenDangersCheck/MyInvestigation/',
    family: () => kx.AffCheckHitTro,
  },
  safety: {
    text: '安全隐患排查',
    app: 'APFK0004',
    itemCode: 'SCHT',
    folder: '/pages/APPS/FUN_SecHiddenDangersCheck/MyInvestigation/',
    family: () => kx.Security.AffCheckHitTro,
  },
}

type Edition = (typeof editions)[keyof typeof editions]

/** A point that has to be looked at regularly. */
export interface CheckItem {
  HidTroubleId: string
  HidTroubleCode: string
  HidTroubleName: string
  DangerSrcName: string
  /** The department that looks at it. */
  CheckGroupName?: string
  /** It may be checked now. */
  CanProcess: boolean
}

const KIND = 4
const ID = 32
const pollutionSources = '/pages/APPS/FUN_PollutionSources/PollutionSourceManage/'

/** What a code leads to, by its first four characters; ids follow them. */
const kinds: Record<string, (page: Page, ids: string, edition?: Edition) => unknown> = {
  HIDT: (page, id) => checkItem(page, id, editions.environmental),
  SCHT: (page, id) => checkItem(page, id, editions.safety),
  AREA: openArea,
  PS01: openPollutionSource,
  PWF0: (page, ids) => openOutlet(page, ids, 'WasteWater', 'WastewaterEmissionsFormId'),
  PGF0: (page, ids) => openOutlet(page, ids, 'Exhaust', 'WastegasEmissionsFormId'),
}

/**
 * Scans one of the codes that hang on site, and does what it is for. Told an edition, it takes only that edition's check
 * items, and areas.
 */
export async function scanSiteCode(page: Page, edition?: keyof typeof editions) {
  const code = await scanQr()
  if (code) await followSiteCode(page, code, edition)
}

export async function followSiteCode(page: Page, code: string, only?: keyof typeof editions) {
  if (code.length < KIND + ID) return
  const kind = code.slice(0, KIND)
  const edition = only && editions[only]
  const accepted = edition ? ['AREA', edition.itemCode] : Object.keys(kinds)
  if (!accepted.includes(kind)) return page.alert('无效的隐患二维码！')
  await kinds[kind]!(page, code.slice(KIND), edition)
}

/** Asks until an answer comes or the user gives up: a moment without reception must not cost another scan. */
async function insist<T>(page: Page, ask: () => Promise<T>): Promise<T> {
  try {
    return await aloud(ask())
  } catch (failure) {
    if (!isUnanswered(failure)) throw failure
    if (!(await page.confirm('网络请求失败！', '重试'))) throw new Silent(failure)
    return insist(page, ask)
  }
}

/** The user says whether all is well with the item, which is recorded at once; what is not is reported on a page. */
export async function checkItem(page: Page, id: string, edition: Edition, report = openReport) {
  const ask = () => edition.family().GetHidTrouble({ HidTroubleId: id })
  const { result: item } = await insist(page, () => cover(ask()))
  if (!item.CanProcess) return page.alert('无法重复排查')

  const isNormal = await page.ask<boolean>(CheckItemPopup, { item })
  if (isNormal) await setNormal(page, item.HidTroubleId, edition)
  else report(page, item, edition)
}

const openReport = (page: Page, { HidTroubleId }: CheckItem, { folder }: Edition) =>
  page.open(`${folder}InvestigationDetail/HiddenDangerReport/HiddenDangerReport`, { query: { HidTroubleId } })

async function setNormal(page: Page, HidTroubleId: string, edition: Edition): Promise<void> {
  const here = await whereabouts().catch(() => undefined)
  if (here) {
    const check = { HidTroubleId, ...here }
    const send = () => sendOnce(check, (named) => edition.family().CheckNormal(check, named))
    await insist(page, () => stayWhile(page, send))
    succeeded('设置成功！')
  } else if (await page.confirm('定位失败，设置失败！', '重试')) await setNormal(page, HidTroubleId, edition)
}

/** The investigations of an area, in the edition that the group has; of two the user chooses one. */
async function openArea(page: Page, areaid: string, only?: Edition) {
  const owned = only ? [only] : await insist(page, ownedEditions)
  const edition = owned.length > 1 ? await page.choose(owned) : owned[0]
  if (edition) page.open(`${edition.folder}MyInvestigation`, { query: { areaid } })
}

async function ownedEditions() {
  const all = Object.values(editions)
  const owned = await groupApps.hasApps(all.map(({ app }) => app))
  return all.filter(({ app }) => owned[app])
}

async function openPollutionSource(page: Page, id: string) {
  const PollutionSrc = await pollutionSource(page, id)
  page.open(`${pollutionSources}PollutionSourceManage?op=0`, { send: { params: { PollutionSrc } } })
}

async function openOutlet(page: Page, ids: string, kind: string, idName: string) {
  const [sourceId, id] = [ids.slice(0, ID), ids.slice(ID, 2 * ID)]
  const PollutionSrc = await pollutionSource(page, sourceId)
  const detail = `${kind}EmissionFileDetailFile`
  page.open(`${pollutionSources}${kind}EmissionFile/${detail}/${detail}`, {
    // the server spells the second name so
    send: { params: { PollutionSrc, extends: { [idName]: id, PollustionSrcId: sourceId }, id } },
  })
}

const pollutionSource = async (page: Page, PollutionSrcId: string) =>
  (await insist(page, () => kx.PollutionSrc.GetPollutionSrcItem({ PollutionSrcId }))).result

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/AffCheckHitTro/GetHidTrouble': CheckItem
  }
}
