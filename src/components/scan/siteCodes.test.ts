// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { common } from '@/core/common'
import { startFakeServer } from '@/core/http/fakeServer'
import { succeeded } from '@/platform/notice'
import type { Page } from '@/platform/page'
import { followSiteCode } from './siteCodes'

// All else in the module stays real. `follow` gives the spy its behaviour anew in each case.
vi.mock('@/platform/notice', async (real) => ({ ...(await real<object>()), succeeded: vi.fn() }))

/**
 * 32 characters, the length that `followSiteCode` cuts ids to. `other` is equally long but has Z
 * for each 0, so the two can be told apart in an outlet's code, and the fake server lets only `id`
 * be checked in the environmental edition.
 */
const id = '0123456789ABCDEF0123456789ABCDEF'
const other = id.replaceAll('0', 'Z')

beforeEach(() => {
  vi.useFakeTimers()
  // Cases differ in the apps their group has, so an earlier case's answer must not serve a later
  // one.
  common.group.groupApps.resetApps()
})
afterEach(() => vi.useRealTimers())

/** What the user sees, and what the servers are told, when a code is scanned. */
async function follow(code: string, settings: Case = {}) {
  const { edition, isNormal = true, place = true, apps = ['APFK0002'] } = settings
  // Counted down by `heard`, hence not a constant.
  let { lost = 0 } = settings
  // With `lost` at 3, the first three calls give undefined and the fourth the answer. The two
  // environmental requests share the count.
  const heard = <Answer>(answer: Answer) => (lost-- > 0 ? undefined : answer)
  const item = (CanProcess: boolean) => ({ result: { HidTroubleId: id, CanProcess } })
  const asked = startFakeServer({
    '/and/AffCheckHitTro/GetHidTrouble': ({ params }) => heard(item(params.HidTroubleId === id)),
    '/and/AffCheckHitTro/CheckNormal': () => heard({}),
    '/and/Security/AffCheckHitTro/GetHidTrouble': item(true),
    '/and/PollutionSrc/GetPollutionSrcItem': ({ params }) => ({ result: params.PollutionSrcId }),
    '/uni/Home/GetUniQorvelApps': { result: { Classifys: [{ Apps: apps.map((ItemCode) => ({ ItemCode })) }] } },
  })
  // Answers at once, either with a fixed position or through the failure callback.
  const getCurrentPosition = (found: PositionCallback, failed: () => void) =>
    place ? found({ coords: { longitude: 120, latitude: 32 } } as GeolocationPosition) : failed()
  vi.stubGlobal('navigator', { ...navigator, geolocation: { getCurrentPosition } })

  // Everything shown or opened goes in here in the order it happens, and the tables compare that
  // order too.
  const seen: unknown[] = []
  vi.mocked(succeeded).mockImplementation((text) => void seen.push(text))
  const page = {
    alert: async (message: string) => void seen.push(message),
    // Agrees to retry only when an answer is missing. Agreeing after a failed position as well
    // would never end, since `setNormal` calls itself again and `place` stays false.
    confirm: async (question: string) => (seen.push(question), question === noAnswer),
    // Stands in for the popup in which the user says whether the item is normal.
    ask: async () => isNormal,
    onBackPress: () => () => {},
    // Picks the second entry, which is the safety edition when the group has both.
    choose: async (entries: { text: string }[]) => (seen.push(entries.map(({ text }) => text)), entries[1]),
    // Adds two entries: the path without its leading `/pages/APPS/`, and the parameters, whether
    // they travel in the query or are sent to the page.
    open: (path: string, { query, send }: { query?: object; send?: { params: object } }) =>
      seen.push(path.split('/').slice(3).join('/'), query ?? send!.params),
  }
  // Not awaited yet: the clock is fake, so whatever waits for a timer goes on only once the timers
  // are run below.
  const followed = followSiteCode(page as unknown as Page, code, edition)
  await vi.runAllTimersAsync()
  await followed
  const told = asked.filter(({ path }) => path.endsWith('CheckNormal'))
  // The last report of a normal item comes after all that was seen, as one text of path, longitude
  // and latitude. Where none was sent, nothing is added.
  return [...seen, ...told.slice(-1).map(({ path, params: { Lng, Lat } }) => [path, Lng, Lat].join(' '))]
}

interface Case {
  /**
   * Limits the accepted codes to this edition's items and areas; left out, every kind is accepted.
   */
  edition?: 'environmental' | 'safety'
  isNormal?: boolean
  /**
   * Whether the device finds its position.
   */
  place?: boolean
  /** How many requests find no connection. */
  lost?: number
  /**
   * The codes of the apps that the group has, which decide the editions offered for an area.
   */
  apps?: string[]
}

/**
 * Must match the question in `insist` to the letter, because `confirm` above compares with it.
 */
const noAnswer = '网络请求失败！'
const invalid = '无效的隐患二维码！'
const report = 'MyInvestigation/InvestigationDetail/HiddenDangerReport/HiddenDangerReport'
const sources = 'FUN_PollutionSources/PollutionSourceManage'
const water = 'WasteWaterEmissionFile/WasteWaterEmissionFileDetailFile/WasteWaterEmissionFileDetailFile'

// Each row holds a name, the code, the settings and what must be seen. The shortest accepted code
// has 4 + 32 = 36 characters, so the first row with 35 does nothing at all. An area keeps
// everything after its kind, even 40 characters, whereas an outlet's code is cut into two ids of
// 32 and the rest is dropped.
test.each<[string, string, Case, unknown[]]>([
  ['too short', 'HIDT' + id.slice(1), {}, []],
  ['of an unknown kind', 'hidt' + id, {}, [invalid]],
  ['of a check item that is done', 'HIDT' + other, {}, ['无法重复排查']],
  ['of an item that is normal', 'HIDT' + id, {}, ['设置成功！', '/and/AffCheckHitTro/CheckNormal 120 32']],
  [
    'of an item that is normal, where reception is poor',
    'HIDT' + id,
    { lost: 3 },
    [noAnswer, noAnswer, noAnswer, '设置成功！', '/and/AffCheckHitTro/CheckNormal 120 32'],
  ],
  ['of a safety item', 'SCHT' + id, {}, ['设置成功！', '/and/Security/AffCheckHitTro/CheckNormal 120 32']],
  ['of an item without a position', 'HIDT' + id, { place: false }, ['定位失败，设置失败！']],
  [
    'of an item that is not normal',
    'SCHT' + id,
    { isNormal: false },
    [`FUN_SecHiddenDangersCheck/${report}`, { HidTroubleId: id }],
  ],
  [
    'of an area, in the only edition',
    `AREA${id}12345678`,
    {},
    ['FUN_HiddenDangersCheck/MyInvestigation/MyInvestigation', { areaid: `${id}12345678` }],
  ],
  [
    'of an area, in one of two editions',
    'AREA' + id,
    { apps: ['APFK0002', 'APFK0004'] },
    [['环境隐患排查', '安全隐患排查'], 'FUN_SecHiddenDangersCheck/MyInvestigation/MyInvestigation', { areaid: id }],
  ],
  ['of an area, where the group has neither edition', 'AREA' + id, { apps: [] }, []],
  ['of a pollution source', 'PS01' + id, {}, [`${sources}/PollutionSourceManage?op=0`, { PollutionSrc: id }]],
  [
    'of an outlet',
    `PWF0${id}${other}more`,
    {},
    [
      `${sources}/${water}`,
      { PollutionSrc: id, extends: { WastewaterEmissionsFormId: other, PollustionSrcId: id }, id: other },
    ],
  ],
  ['of the other edition', 'SCHT' + id, { edition: 'environmental' }, [invalid]],
  ['of an outlet, where check items are scanned', `PWF0${id}${id}`, { edition: 'safety' }, [invalid]],
])('a code %s', async (_, code, settings, seen) => {
  expect(await follow(code, settings)).toEqual(seen)
})
