import type { FindingDetail, Step } from '@/components/findings/finding'
import type { PersonReference } from '@/components/forms/pick'
import { FileInModule } from '@/core/enums'
import { refuse, type Call } from '../lib/api'
import { areasBelow } from '../lib/areas'
import { saveFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { persons, reference, type Person } from '../lib/persons'
import { remindAll, sampleReminders } from '../lib/reminders'
import { contains, dateTime, inPeriod, paged } from '../lib/store'
import { stepIn, type Edition } from './dangerSources'

/*
 * The road from a finding to its recheck, for all who have one: hazards, results of checks, patrols and snapshots.
 *
 *   0 draft, or not assigned   start         1
 *   1 to be rectified          AddRect       2   by its `RectManager`
 *   2 to be rechecked          ReCheckRect   3 where it passes, else 4   by its `ReChecker`
 *   4 failed                   AddRect       2
 *
 * The administrator may take every step, so that one login can try them all.
 */

/** What the road keeps with a record. */
export interface Finding {
  RectStatus: number
  CreatePerson: PersonReference
  CreateDate: string
  GroupAreaId?: string
  RectManager?: PersonReference
  ReChecker?: PersonReference
  RectEndDate?: string
  RectOrCheckItems: (Step & { Files: FileRecord[] })[]
}

/** Nobody has to put anything right, or not yet. */
export const noRoad = () => ({ RectStatus: 0, RectOrCheckItems: [] })

/** Who puts it right until when, and who rechecks it, as the app sends them. */
interface SentAssignment {
  RectManager?: string
  ReChecker?: string
  RectEndDate?: string
}

/** Of a draft some may be missing. */
export const readAssignment = ({ group }: Call, { RectManager, ReChecker, RectEndDate }: SentAssignment) => ({
  RectManager: RectManager ? reference(persons(group).get(RectManager)) : undefined,
  ReChecker: ReChecker ? reference(persons(group).get(ReChecker)) : undefined,
  RectEndDate,
})

/** Refuses what cannot be sent on its way yet. */
export function requireAssignment({ RectManager, ReChecker, RectEndDate }: Partial<Finding>) {
  if (!RectEndDate) throw refuse('请选择要求整改日期')
  if (!RectManager) throw refuse('请选择整改负责人')
  if (!ReChecker) throw refuse('请选择复检负责人')
}

const isCaller = ({ person }: Call, other?: PersonReference) =>
  person.Role === 'admin' || person.PersonnelId === other?.PersonnelId

/** Those who have, or had, to rectify or recheck it. */
export const toRectify = (call: Call, { RectStatus, RectManager }: Finding) =>
  RectStatus > 0 && isCaller(call, RectManager)
export const toRecheck = (call: Call, { RectStatus, ReChecker }: Finding) => RectStatus > 0 && isCaller(call, ReChecker)

export const waitsForRect = ({ RectStatus }: Finding) => RectStatus === 1 || RectStatus === 4
export const waitsForRecheck = ({ RectStatus }: Finding) => RectStatus === 2

/** Not done by its date, or done after it: what waits for its recheck only is done. */
export function isOverdue({ RectStatus, RectEndDate, RectOrCheckItems }: Finding) {
  if (!RectStatus || !RectEndDate) return false
  const isDone = RectStatus === 2 || RectStatus === 3
  const last = isDone ? RectOrCheckItems.findLast(({ IsRect }) => IsRect)?.Date : undefined
  return (last ?? dateTime()).slice(0, 10) > RectEndDate.slice(0, 10)
}

interface Settings<Key extends string, Row> {
  key: Key
  records: (group: Group) => { all: Row[]; get(id?: string): Row }
  /** What these records are called in reminders. */
  name: string
  /** Only where the app has pages that reminders lead to. */
  reminding?: {
    RemindType: number
    edition: Edition
    /** What all steps are counted as, where one page is for all. */
    step?: number
  }
  /** In which a search finds words. */
  texts?: (record: Row, group: Group) => (string | undefined)[]
}

/** The new step alone, for apps that know by themselves where it leads. */
export const stepOf =
  <Step extends object>(take: (call: Call) => Step) =>
  (call: Call) => ({ ...take(call), ListItem: undefined })

/** What one family of server functions answers about its findings; `More` is what it tells besides. */
export function findings<Key extends string, Row extends Finding & Record<Key, string>, More extends object = object>({
  key,
  records,
  name,
  reminding,
  texts = () => [],
  more = () => ({}) as More,
}: Settings<Key, Row> & { more?: (call: Call, record: Row) => More }) {
  type Shown = Omit<Row, 'RectOrCheckItems'> & More & { Overdue: boolean }

  /** As lists show it. */
  const row = (call: Call, record: Row): Shown =>
    Object.assign({}, record, more(call, record), { Overdue: isOverdue(record), RectOrCheckItems: undefined })

  /** As its own page shows it. */
  const whole = (call: Call, record: Row) => ({
    ...row(call, record),
    CanRect: waitsForRect(record) && isCaller(call, record.RectManager),
    CanReCheck: waitsForRecheck(record) && isCaller(call, record.ReChecker),
    RectOrCheckItems: record.RectOrCheckItems satisfies FindingDetail['RectOrCheckItems'],
  })

  const find = ({ group, params }: Call) => records(group).get(params[key])

  /** Those that a list is about, as its filters narrow them. */
  const list =
    (belongs: (call: Call, record: Row) => boolean = () => true) =>
    (call: Call) => {
      const { GroupAreaId, RectStatus, Keywords } = call.params
      const areas = GroupAreaId && areasBelow(call.group, GroupAreaId)
      const found = records(call.group).all.filter(
        (record) =>
          belongs(call, record) &&
          (!areas || areas.has(record.GroupAreaId ?? '')) &&
          (!RectStatus || record.RectStatus === Number(RectStatus)) &&
          inPeriod(call.params, record.CreateDate) &&
          (!Keywords || contains(Keywords, ...texts(record, call.group))),
      )
      return paged(found, call.params, (record) => row(call, record))
    }

  /** The steps as reminders count them: 1 to be assigned, 2 to be rectified, 3 to be rechecked, 4 done. */
  function tell(call: Call, record: Row, SubFunc: number, Message: string, whom: PersonReference[]) {
    if (!reminding) return
    remindAll(call, whom, {
      RemindType: reminding.RemindType,
      SubFunc: stepIn(reminding.edition, reminding.step ?? SubFunc),
      RemindId: record[key],
      FromPerson: call.person.PersonnelId,
      Message,
    })
  }

  const messages = [
    '',
    '',
    `您有一条${name}需要整改，请在期限内回复。`,
    `${name}整改已回复，请您复检。`,
    `${name}整改已通过复检，可查看整改档案。`,
  ]

  /** The newest record of each step that a person is concerned with. */
  const samples =
    ({ RemindType, edition, step: only }: NonNullable<typeof reminding>) =>
    (group: Group, person: Person) => {
      const call = { group, person } as Call
      const concerned = [waitsForRect, waitsForRecheck, ({ RectStatus }: Finding) => RectStatus === 3]
      return concerned.flatMap((isAt, place) => {
        const record = records(group).all.find(
          (record) => isAt(record) && isCaller(call, place === 1 ? record.ReChecker : record.RectManager),
        )
        if (!record) return []
        const step = place + 2
        return { RemindType, SubFunc: stepIn(edition, only ?? step), RemindId: record[key], Message: messages[step]! }
      })
    }
  if (reminding) sampleReminders[`findings ${reminding.RemindType} ${reminding.edition}`] = samples(reminding)

  /** Sends a finding on its way, with what is new about it: somebody has to put it right from now on. */
  function start(call: Call, record: Row, news: Partial<Row> = {}) {
    if (record.RectStatus) throw refuse('整改已下发，不能重复下发！')
    requireAssignment({ ...record, ...news })
    Object.assign(record, news, { RectStatus: 1 })
    tell(call, record, 2, messages[2]!, [record.RectManager!])
    return row(call, record)
  }

  /** Keeps a rectification or a recheck. Of two who report at once, the second one reads that it is done. */
  function take(call: Call, Content: string | undefined, passed?: boolean) {
    const record = find(call)
    const { RectManager, ReChecker, CreatePerson } = record
    const IsRect = passed === undefined
    const work = IsRect ? '整改' : '复检'
    if (!(IsRect ? waitsForRect : waitsForRecheck)(record)) throw refuse(`该${name}已${work}，或还不能${work}！`)
    if (!isCaller(call, IsRect ? RectManager : ReChecker)) throw refuse(`您不是该${name}的${work}负责人！`)
    if (!Content) throw refuse(`请输入${work}内容！`)

    const ids = call.params.Files || call.params.FileIds
    const step: Finding['RectOrCheckItems'][number] = {
      IsRect,
      Manager: reference(call.person),
      Content,
      Files: saveFiles(call, [], FileInModule.Affair, { Files: ids }),
      Date: dateTime(),
      DataStatus: IsRect ? 0 : passed ? 1 : 2,
    }
    record.RectOrCheckItems.push(step)
    record.RectStatus = IsRect ? 2 : passed ? 3 : 4
    if (IsRect) tell(call, record, 3, messages[3]!, [ReChecker!])
    else if (passed) tell(call, record, 4, messages[4]!, [RectManager!, CreatePerson])
    else tell(call, record, 2, `${name}整改未通过复检，请重新整改。`, [RectManager!])
    return { ...step, ListItem: row(call, record) }
  }

  return {
    row,
    whole,
    list,
    find,
    start,
    tell,
    detail: (call: Call) => whole(call, find(call)),
    steps: {
      AddRect: (call: Call) => take(call, call.params.RectContent),
      ReCheckRect: (call: Call) => take(call, call.params.ReCheckContent, call.params.IsPass === 'true'),
    },
    /** How much waits for the caller. */
    countWaiting: (call: Call) => ({
      WaitRect: records(call.group).all.filter((record) => waitsForRect(record) && toRectify(call, record)).length,
      WaitReCheck: records(call.group).all.filter((record) => waitsForRecheck(record) && toRecheck(call, record))
        .length,
    }),
  }
}
