/*
 * Builds two registers from indented sample texts, one of safety risks and one of environmental
 * factors, and serves a paged list and statistics of each. The texts are first turned into records
 * for the units of a group and kept in a table; register then puts the two queries on top. Both
 * queries share the tests for year, month and responsible person, and the same names of levels.
 */
import type { Paging } from '@/components/lists/usePagedList'
import type { LevelCount, Risk, RiskStatistics } from '@/features/risk/records'
import { endpoints, type Call } from '../lib/api'
import { areas } from '../lib/areas'
import { groups, type Group } from '../lib/organisation'
import { holder, reference } from '../lib/persons'
import { contains, dateTime, inDays, paged, table } from '../lib/store'
import { allNodes } from '../lib/trees'
import { safetyLevels } from './dangerSources'
import { environmentalFactors, safetyRisks } from './riskSamples'

interface StoredRisk extends Risk {
  GroupAreaId: string
  CreateDate: string
}

/** The lines of a text below each unit's name, once for every unit of that name. */
function read(group: Group, text: string, toRisk: (cells: string[]) => Omit<Risk, 'AreaName'>): StoredRisk[] {
  // A line without indentation opens a unit, and the indented ones after it belong to that unit,
  // the last in the map. The trim leaves the first line unindented, so there is always a unit to
  // add to. A unit's name may stand only once in a text, since set would empty its list.
  const units = new Map<string, string[][]>()
  for (const line of text.trim().split('\n'))
    if (line.startsWith(' ')) [...units.values()].at(-1)!.push(line.trim().split(/ ?\| ?/))
    else units.set(line, [])

  // With companies at the top level, their units are searched and AreaName has the company in
  // front. Without any, one nameless branch holds all areas and AreaName is the bare unit name.
  const branches = areas(group).filter(({ Name }) => Name.endsWith('公司'))
  const found = (branches.length ? branches : [{ Name: '', Childs: areas(group) }]).flatMap((branch) =>
    allNodes(branch.Childs).flatMap(({ Id, Name }) =>
      (units.get(Name) ?? []).map((cells) => ({ ...toRisk(cells), GroupAreaId: Id, AreaName: branch.Name + Name })),
    ),
  )
  const accounts = ['worker', 'manager', 'checker', 'admin'] as const
  // Every seventh risk, from the first on, has no manager. The dates go back up to 899 days: place
  // 17 gives 901 % 900, so yesterday, and place 18 gives 54 days ago.
  return found.map((risk, place) => ({
    ...risk,
    Manager: place % 7 ? reference(holder(group, accounts[place % 4]!)) : null,
    CreateDate: inDays(-((place * 53) % 900), '09:30:00'),
  }))
}

const named = (Name?: string) => (Name ? { Name } : null)

const safety = table('RiskId', (group) =>
  read(group, safetyRisks, ([SrcName = '', level, energy, ItemName = '', accident, injury, Measure1, Measure2]) => ({
    SrcName,
    RiskLevel: Number(level),
    ItemName,
    Measure1,
    Measure2,
    EnergyType: named(energy),
    AccidentType: named(accident),
    InjuryLevel: named(injury),
  })),
)

const environmental = table('FactorId', (group) =>
  // the larger group has no environmental applications
  read(group, group === groups[0] ? environmentalFactors : '', (cells) => {
    // The order of the cells is the format of the text: eight up to ItemName, then four more from
    // index 8.
    const [SrcName = '', level, department, activity, category, CustomData1, destination, ItemName = ''] = cells
    const [type, effect, Measure1, Measure2] = cells.slice(8)
    return {
      SrcName,
      RiskLevel: Number(level),
      ItemName,
      Measure1,
      Measure2,
      DangerSrcGroup: named(department),
      CustomType1: named(activity),
      CustomType3: named(category),
      CustomData1,
      CustomType8: named(destination),
      RiskType: named(type),
      Effect: named(effect),
    }
  }),
)

const environmentalLevels = { 0: '一般因素', 1: '重要因素' }

/** A list of risks and what it comes to: both narrow it alike, so that a figure opens as many as it says. */
function register(records: (group: Group) => { all: StoredRisk[] }, levels: Record<number, string>) {
  const isOwn = ({ person }: Call, { Manager }: Risk) => Manager?.PersonnelId === person.PersonnelId
  // Compares the start of the date text, so this means the calendar year or month and not the last
  // 365 or 30 days.
  const isNew = ({ CreateDate }: StoredRisk, since: 'year' | 'month') =>
    CreateDate.startsWith(dateTime().slice(0, since === 'year' ? 4 : 7))

  const ranges: Record<string, (call: Call, risk: StoredRisk) => boolean> = {
    1: (_, risk) => isNew(risk, 'year'),
    2: (_, risk) => isNew(risk, 'month'),
    3: isOwn,
  }

  // Goes through the levels, not the risks, so a level without risks is still listed with Count 0.
  const count = (risks: StoredRisk[]) =>
    Object.entries(levels).map(([level, RiskLevelStr]): LevelCount => {
      const RiskLevel = Number(level)
      return { RiskLevel, RiskLevelStr, Count: risks.filter((risk) => risk.RiskLevel === RiskLevel).length }
    })

  return {
    list(call: Call): Paging<Risk> {
      const { Range, RiskLevel, GroupAreaId, Keywords } = call.params
      // An empty parameter doesn't narrow. A RiskLevel of "0" is a non-empty text and does, which
      // the environmental level 0 needs; an unknown Range finds nothing.
      const found = records(call.group).all.filter(
        (risk) =>
          (!Range || ranges[Range]?.(call, risk)) &&
          (!RiskLevel || risk.RiskLevel === Number(RiskLevel)) &&
          (!GroupAreaId || risk.GroupAreaId === GroupAreaId) &&
          contains(Keywords, risk.AreaName, risk.SrcName),
      )
      return paged(found, call.params, (risk) => ({ ...risk, RiskLevelStr: levels[risk.RiskLevel] }))
    },
    statistics(call: Call): RiskStatistics {
      const { all } = records(call.group)
      // The units come from the risks themselves, so each has at least one and risks[0] below
      // exists.
      const units = new Set(all.map((risk) => risk.GroupAreaId))
      return {
        TotalCount: all.length,
        RiskStatistics: count(all),
        YeaNewCount: all.filter((risk) => isNew(risk, 'year')).length,
        MonthNewCount: all.filter((risk) => isNew(risk, 'month')).length,
        MyRiskStatistics: count(all.filter((risk) => isOwn(call, risk))),
        AreaStatistics: [...units].map((GroupAreaId) => {
          const risks = all.filter((risk) => risk.GroupAreaId === GroupAreaId)
          return { GroupAreaId, AreaName: risks[0]!.AreaName, RiskStatistics: count(risks) }
        }),
      }
    },
  }
}

const risks = register(safety, safetyLevels)
const factors = register(environmental, environmentalLevels)

export default [
  endpoints('/and/EnvHidTrouble/', {
    GetEnvDangerSrcItems: factors.list,
    GetEnvDangerSrcItemStatistics: factors.statistics,
  }),
  // the older pages read the same register
  ...(['/and/Security/HidTrouble/', '/and/HidTrouble/'] as const).map((prefix) =>
    endpoints(prefix, { GetDangerSrcItems: risks.list, GetDangerSrcItemStatistics: risks.statistics }),
  ),
]
