/*
 * Keeps the register of pollution sources and answers the requests about them: lists, details,
 * surroundings, flows, products and map overlays. A table for each group starts with sources made
 * up for its companies, and data such as the credit code is looked up in the company at each
 * request. Saving a source or its surroundings passes whoMayChange first, while sourcesOf decides
 * what the lists contain. Added sources have to stand before the samples, because some code finds
 * a sample by counting from the end.
 */
import type { Paging } from '@/components/lists/usePagedList'
import { FileInModule } from '@/core/enums'
import type { Flow, FlowPoint } from '@/features/pollution/flow'
import type {
  SensitiveTarget,
  SideName,
  SourceDetail,
  SourceEntry,
  SourceRow,
  Surroundings,
} from '@/features/pollution/records'
import { companies } from '../account/companies'
import { pollutionLabels } from '../customPages/trees'
import { endpoints, refuse, type Call } from '../lib/api'
import { sampleFiles, saveFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, isManager } from '../lib/persons'
import { contains, dice, idOf, inDays, paged, table } from '../lib/store'
import { allNodes, idsBelow } from '../lib/trees'
import { flowTo, partsOf, sampleFlow, type Medium } from './pollutionFlows'

const sides = ['EastTo', 'SouthTo', 'WestTo', 'NorthTo'] as const

type StoredTarget = SensitiveTarget & { Files: FileRecord[] }
type StoredSide = { Orientation: string; Files: FileRecord[] }

interface Source extends Omit<SourceEntry, 'GroupCompanyId'> {
  GroupCompanyId: string
  PollutionSrcName: string
  Labels: ReturnType<typeof labelled>
  IsTop: boolean
  Files: FileRecord[]
  flows: Record<Medium, Flow>
  surroundings: Record<SideName, StoredSide> & { Items: StoredTarget[] }
}

/** The colours of the labels in their tree: of the text and behind it. */
const labelColors: Record<string, [fontColor: string, backGround: string]> = {
  重点管理: ['#c9261a', '#fdeceb'],
  重点排污单位: ['#b04a08', '#fdf0e6'],
  简化管理: ['#1668dc', '#eaf2fe'],
  登记管理: ['#0b7a3b', '#e7f6ed'],
}
/**
 * Labels come in the order of the tree, not of the names, and a name the tree lacks is dropped.
 * Each name found needs an entry in labelColors, or taking its colours apart throws.
 */
const labelled = (...names: string[]) =>
  allNodes(pollutionLabels)
    .filter(({ Name }) => names.includes(Name))
    .map(({ Id, Name }) => {
      const [fontColor, backGround] = labelColors[Name]!
      return { Id, Name, fontColor, backGround }
    })

/**
 * One object shared by both flows of every added source, so its lists must never be changed in
 * place.
 */
const noFlow: Flow = { Points1: [], Points2: [], Points3: [] }
/**
 * A function and not a constant like noFlow, because saveSurroundings writes into these objects
 * and lists, and each source needs its own.
 */
const nowhere = (): Source['surroundings'] => {
  const side = () => ({ Orientation: '', Files: [] })
  return { EastTo: side(), SouthTo: side(), WestTo: side(), NorthTo: side(), Items: [] }
}

/** How many parts the flows of the first sources have; the third one has just been added. */
const sizes: Record<Medium, number[]>[] = [
  { gas: [8, 5, 3], water: [5, 3, 2] },
  { gas: [36, 18, 6], water: [7, 5, 2] },
  { gas: [0, 0, 0], water: [0, 0, 0] },
]

const targets: [name: string, type: number, side: string, distance: number][] = [
  ['滨江花园小区', 17001, '东北', 860],
  ['泰兴市滨江实验学校', 17002, '北', 1240],
  ['园区职工医院', 17003, '西北', 1530],
  ['长江泰兴段', 17006, '西', 620],
]

function sampleSurroundings(group: Group, name: string): Source['surroundings'] {
  const files = { group, author: holder(group, 'checker'), module: FileInModule.None, date: inDays(-40) }
  const side = (Orientation: string, ...photos: string[]) => ({
    Orientation,
    Files: sampleFiles(files, ...photos.map((photo) => name + photo)),
  })
  // Only the first target gets a photo. The second one, place 1, has Scale 约1200人, Lng 119.96 and
  // Lat 32.165; toFixed cuts off the noise of floating point and Number turns the text back.
  return {
    EastTo: side('澄源路，隔路为园区污水处理厂', '东侧澄源路', '东侧污水处理厂'),
    SouthTo: side('滨江路，隔路为预留工业用地', '南侧滨江路'),
    WestTo: side('园区消防站'),
    NorthTo: side('公用码头及长江岸线', '北侧公用码头'),
    Items: targets.map(([ItemName, type, Orientation, Distance], place) => ({
      SurroundingsItemId: idOf('target' + name, place),
      SensitivityType: String(place === 3 ? 62002 : 62001),
      ItemType: String(type),
      ItemName,
      Orientation,
      Distance,
      Scale: place === 3 ? '' : `约${(place + 1) * 600}人`,
      Lng: Number((119.95 + place / 100).toFixed(2)),
      Lat: Number((32.16 + place / 200).toFixed(3)),
      EmergencyContactPerson: '吴敏',
      EmergencyContactPersonTel: `1390000${1200 + place}`,
      Files: place ? [] : sampleFiles(files, name + ItemName),
    })),
  }
}

const sampleCount = 12

/**
 * Only companies with an Industry get a source, twelve at most. The place spreads the variants: 3,
 * 7 and 11 have no label and a leased factory, and 5 does not produce.
 */
export const sources = table('PollutionSrcId', (group): Source[] =>
  companies(group)
    .all.filter(({ Industry }) => Industry)
    .slice(0, sampleCount)
    .map(({ GroupCompanyId, CompanyName }, place) => {
      const luck = dice('source' + GroupCompanyId)
      // The first three sources have fixed sizes, among them one with empty flows; from the fourth
      // on they are drawn.
      const size = sizes[place] ?? {
        gas: [luck.number(3, 12), luck.number(2, 5), luck.number(1, 3)],
        water: [luck.number(2, 5), luck.number(1, 3), 1],
      }
      const code = String(luck.number(10_000_000, 99_999_999))
      return {
        GroupCompanyId,
        PollutionSrcName: CompanyName.replace(/有限公司$/, '') + luck.pick(['滨江厂区', '一厂', '生产基地']),
        RegistrationNo: `91321283MA${code}001X`,
        LicenseNo: `91321283MA${code}001V`,
        Labels: labelled(...['重点管理 重点排污单位', '简化管理', '登记管理', ''][place % 4]!.split(' ')),
        IsTop: place === 0,
        ProduceStatus: place !== 5,
        RegisterDate: inDays(-luck.number(3000, 7000)),
        ProduceDate: inDays(-luck.number(1000, 2900)),
        TotalInvestment: luck.number(8, 90) * 100,
        EnvironmentInvestment: luck.number(20, 400),
        FloorSpace: luck.number(20, 120) * 1000,
        CoveredArea: luck.number(8, 19) * 1000,
        LandUseFor: '工业用地',
        WaterUsed: luck.number(2, 60) * 1000,
        IsLeaseFactory: place % 4 === 3,
        LeaseFactoryName: place % 4 === 3 ? '泰兴市示例化工园区开发有限公司' : '',
        IndustrialParkName: '泰兴市示例化工园区',
        Files: sampleFiles(
          { group, author: holder(group, 'checker'), module: FileInModule.None, date: inDays(-90) },
          '排污许可证正本.pdf',
        ),
        flows: {
          gas: sampleFlow('gas' + GroupCompanyId, 'gas', size.gas),
          water: sampleFlow('water' + GroupCompanyId, 'water', size.water),
        },
        surroundings: place === 2 ? nowhere() : sampleSurroundings(group, CompanyName),
      }
    }),
)

type StoredSource = Source & { PollutionSrcId: string }

/** Managers look after all sources, others after the first sample, and whoever has nothing to do has none. */
function sourcesOf({ group, person }: Call) {
  // The samples are the last twelve records, so counting from the end finds the first sample even
  // after sources were added in front.
  const { all } = sources(group)
  if (isManager(person)) return all
  return person.Account === 'demo' ? [] : all.slice(-sampleCount).slice(0, 1)
}

const companyOf = (group: Group, { GroupCompanyId }: StoredSource) => companies(group).find(GroupCompanyId)

const rowOf = (group: Group, source: StoredSource): SourceRow => {
  const { PollutionSrcId, PollutionSrcName, RegistrationNo, Labels, IsTop } = source
  // A company that isn't found leaves its fields undefined instead of failing the whole list.
  const { CompanyName, UnifiedSocialCreditCode } = companyOf(group, source) ?? {}
  return { PollutionSrcId, PollutionSrcName, RegistrationNo, CompanyName, UnifiedSocialCreditCode, Labels, IsTop }
}

/**
 * The company's fields come after the source's and win where names are equal. The spread makes a
 * copy, so blanking flows and surroundings doesn't touch the record, and JSON leaves out what is
 * undefined.
 */
export function detailOf(group: Group, source: StoredSource): SourceDetail {
  const { CompanyName, UnifiedSocialCreditCode, Incorporator, Industry, Classify, Contact, ContactTelNo, Location } =
    companyOf(group, source) ?? {}
  const company = {
    CompanyName,
    UnifiedSocialCreditCode,
    Incorporator,
    Industry,
    Classify,
    Contact,
    ContactTelNo,
    Location,
  }
  // what has requests of its own stays away
  const detail = { ...source, ...company, Company: { CompanyName }, flows: undefined, surroundings: undefined }
  return detail
}

/** The source whose flow has an outlet or another part. */
export function sourceWith(group: Group, id: string) {
  // A request for an outlet names no source, so all sources of the group are searched, with both
  // media of each.
  const source = sources(group).all.find(({ flows }) =>
    Object.values(flows).some((flow) => partsOf(flow).some(({ Id }) => Id === id)),
  )
  if (!source) throw refuse('记录不存在，或不属于当前群组！')
  return source
}

const products = '环氧树脂 固化剂 稀释剂 阻燃剂 表面活性剂 增塑剂'.split(' ')

/** What a source produces. */
export function productsOf({ PollutionSrcId, flows }: StoredSource) {
  const luck = dice('products' + PollutionSrcId)
  // Two products for each entry of Points1, so none for a source just added. The letter changes
  // after six names: place 7 is 固化剂B型, from 7 % 6 and 65 + 1.
  return Array.from({ length: flows.gas.Points1.length * 2 }, (_, place) => ({
    Name: `${products[place % products.length]}${String.fromCodePoint(65 + Math.floor(place / products.length))}型`,
    Capacity: luck.number(2, 90) * 100,
    Unit: 't/a',
    Date: inDays(-luck.number(400, 2400)).slice(0, 10),
  }))
}

/**
 * Returns the call so that it can be wrapped around an argument: the refusal then comes before the
 * body is read.
 */
function whoMayChange(call: Call) {
  if (!isManager(call.person)) throw refuse('无权限修改污染源！')
  return call
}

/** What a save sends of a source, as it is kept. */
function entryOf(call: Call) {
  const { PollutionSrcId, Files, ...entry } = call.json('Json')
  if (entry.IndustrialParkId) companies(call.group).get(entry.IndustrialParkId)
  const { CompanyName } = companies(call.group).get(entry.GroupCompanyId)
  // a park that was typed in has no id
  const fields = { IndustrialParkId: undefined, ...entry } as SourceEntry & { GroupCompanyId: string }
  return { PollutionSrcId, Files, CompanyName, fields }
}

function saveSurroundings(call: Call) {
  const { PollutionSrcId, DeleteItems, DeleteFiles, Items, ...sent } = call.json('Json')
  const { surroundings } = sources(call.group).get(PollutionSrcId)
  // A new list, so the stored Items keep their members until the end. Deletions come first: a
  // target that is both deleted and changed is refused below.
  const known = surroundings.Items.filter(({ SurroundingsItemId }) => !DeleteItems.includes(SurroundingsItemId))
  // All changed targets are matched before anything is written, so one that has gone refuses the
  // whole save and leaves the surroundings untouched.
  const changed = (Items as (StoredTarget & { Files: string[] })[]).map(({ Files, ...fields }) => {
    const id = fields.SurroundingsItemId
    const target = id ? known.find(({ SurroundingsItemId }) => SurroundingsItemId === id) : undefined
    if (id && !target) throw refuse('记录已被他人删除，请刷新后重试！')
    return { target, fields, Files }
  })

  const save = (list: FileRecord[], Files: string[]) =>
    saveFiles(call, list, FileInModule.None, { Files, Removes: DeleteFiles })
  for (const side of sides) {
    surroundings[side].Orientation = sent[side].Orientation
    save(surroundings[side].Files, sent[side].Files)
  }
  // Known rows are changed in place and keep their position, new ones go to the end. Files was
  // split off above, so that assigning the fields doesn't replace the row's list of records.
  for (const { target, fields, Files } of changed) {
    const row = target ?? { SurroundingsItemId: idOf('new target', ++addedTargets), Files: [] }
    Object.assign(row, fields)
    save(row.Files, Files)
    if (!target) known.push(row)
  }
  surroundings.Items = known
}
/**
 * Counts over all groups and is never set back, so no number is used twice while the server runs.
 */
let addedTargets = 0

/** What the map pages are told. One sample, and what is new, has not been put on the map yet. */
function overlaysOf(group: Group, { PollutionSrcId, PollutionSrcName, flows }: StoredSource) {
  const { all } = sources(group)
  // Counted from the end, so a sample keeps its number when sources are added in front of it: of
  // twelve, the first has 12 and the last 1, and the next one added gets 13.
  const place = all.length - all.findIndex((source) => source.PollutionSrcId === PollutionSrcId)
  // The samples form a grid of four columns and three rows around one point. Place 12 gives column
  // 0 and row 2, so Lng 119.94625 and Lat 32.162; place 11 and those above 12 get null.
  const isPlaced = place <= sampleCount && place !== 11
  const outlets = (medium: Medium, key: string) =>
    flows[medium].Points3.map(({ Id, Name }: FlowPoint) => ({ [key]: Id, Name }))
  return {
    PollutionSrcId,
    PollutionSrcName,
    SignOverlays: place % 3 ? '' : JSON.stringify({ overlays: [{ type: 'circle', radius: 60 }] }),
    SvgOverlays: '',
    Forms: [...outlets('gas', 'WastegasEmissionsFormId'), ...outlets('water', 'WastewaterEmissionsFormId')],
    Facilitys: [],
    SecCheck: { Count: place },
    Lng: isPlaced ? 119.95 + ((place % 4) - 1.5) / 400 : null,
    Lat: isPlaced ? 32.16 + (Math.floor((place - 1) / 4) - 1) / 500 : null,
  }
}

export default endpoints('/and/PollutionSrc/', {
  /** 1: the user looks after several sources, 2: after this one, 4: after none. */
  GetPollutionSrcTo(call) {
    // A manager gets 1 even with a single source, and Item is sent only with 2.
    const [first, ...others] = sourcesOf(call)
    if (!first) return { To: 4 }
    return isManager(call.person) || others.length ? { To: 1 } : { To: 2, Item: rowOf(call.group, first) }
  },
  GetPollutionSrcs(call): Paging<SourceRow> {
    const { KeyWords, LabelId, ...paging } = call.params
    const wanted = LabelId && idsBelow(pollutionLabels, LabelId)
    // The rows are built before filtering, because CompanyName comes from the company and not from
    // the source.
    const rows = sourcesOf(call)
      .map((source) => rowOf(call.group, source))
      .filter(({ PollutionSrcName, CompanyName, RegistrationNo }) =>
        contains(KeyWords, PollutionSrcName, CompanyName, RegistrationNo),
      )
      .filter(({ Labels }) => !wanted || Labels!.some((label) => wanted.has((label as { Id?: string }).Id!)))
    // The sort is stable, so pinned sources move to the front and the order within both parts
    // stays. It has to come before paging, or a pinned source could be left on a later page.
    return paged(
      rows.toSorted((one, other) => Number(other.IsTop) - Number(one.IsTop)),
      paging,
    )
  },
  GetPollutionSrcItem: ({ group, params }): SourceRow => rowOf(group, sources(group).get(params.PollutionSrcId)),
  GetCompanyPollutionSrc({ group, params }): { Item?: SourceRow } {
    const source = sources(group).all.find(({ GroupCompanyId }) => GroupCompanyId === params.GroupCompanyId)
    return { Item: source && rowOf(group, source) }
  },
  GetPollutionSrcDetail({ group, person, params }): SourceDetail {
    const source = sources(group).get(params.PollutionSrcId)
    const mayChange = isManager(person)
    // The rights depend on the caller, so they go onto copies of the file records and not into the
    // table.
    const OptionPerm = { Detail: true, Classify: mayChange, Delete: mayChange }
    return { ...detailOf(group, source), Files: source.Files.map((file) => ({ ...file, OptionPerm })) }
  },
  // Parameters are text: only "true" pins, anything else unpins. The void keeps the assigned value
  // out of the answer.
  SetTop: ({ group, params }) => void (sources(group).get(params.PollutionSrcId).IsTop = params.IsTop === 'true'),

  AddPollutionSrc(call) {
    const { CompanyName, Files, fields } = entryOf(whoMayChange(call))
    sources(call.group).add({
      ...fields,
      PollutionSrcName: CompanyName,
      Labels: [],
      IsTop: false,
      Files: saveFiles(call, [], FileInModule.None, { Files }),
      flows: { gas: noFlow, water: noFlow },
      surroundings: nowhere(),
    })
  },
  UpdatePollutionSrc(call) {
    const { PollutionSrcId, Files, fields } = entryOf(whoMayChange(call))
    const source = sources(call.group).get(PollutionSrcId)
    // Object.assign copies undefined as well, so a typed-in park clears the id of the one chosen
    // before.
    Object.assign(source, fields)
    saveFiles(call, source.Files, FileInModule.None, { Files })
  },

  GetProductionFlow({ group, params }) {
    const { gas, water } = sources(group).get(params.PollutionSrcId).flows
    return { Wastegas: gas, Wastewater: water }
  },
  GetWastegasEmissionsFormPCDPoints: ({ group, params: { WastegasEmissionsFormId: id = '' } }) =>
    flowTo(id, sourceWith(group, id).flows.gas),
  GetWastewaterEmissionsFormPCDPoints: ({ group, params: { WastewaterEmissionsFormId: id = '' } }) =>
    flowTo(id, sourceWith(group, id).flows.water),

  GetSurroundingsDetail: ({ group, params }): Surroundings => sources(group).get(params.PollutionSrcId).surroundings,
  SaveSurroundings: (call) => saveSurroundings(whoMayChange(call)),

  GetGroupOverlays: (call) => sourcesOf(call).map((source) => overlaysOf(call.group, source)),
  GetOverlays: ({ group, params }) => overlaysOf(group, sources(group).get(params.PollutionSrcId)),

  // FacilityCode counts from 1 with four digits: the first product has MF0001.
  GetProductCapacitys: ({ group, params }) =>
    productsOf(sources(group).get(params.PollutionSrcId)).map(({ Name, Capacity, Unit }, place) => ({
      ProductName: Name,
      Capacity,
      Unit,
      YearProjectTime: '7200h',
      FacilityCode: `MF${String(place + 1).padStart(4, '0')}`,
    })),
})
