/*
 * Describes each risk register as one object of server calls, search hint, colours, tags and
 * facts, so that pages can work with any of them alike. `useRegister` picks the safety or the
 * environmental one by the page's edition; `older` has to be imported by name. The level codes
 * differ between registers, so counts must go through `barsOf` with the register they came from.
 */
import { levelColors } from '@/components/charts/levelColors'
import type { Facts, Tag, Tone } from '@/components/display/facts'
import { useEdition } from '@/components/findings/useEdition'
import { kx } from '@/core/api/kx'
import type { LevelCount, Risk } from './records'

/** One of the registers of risks that the server keeps, and how its pages tell of it. */
interface Register {
  /**
   * Typed by the older calls, so the calls of the other registers must stay assignable to them.
   */
  statistics: typeof kx.HidTrouble.GetDangerSrcItemStatistics
  risks: typeof kx.HidTrouble.GetDangerSrcItems
  /** What its list can be searched by. */
  search: string
  colorOf(RiskLevel: number): string | undefined
  tagOf(risk: Pick<Risk, 'RiskLevel' | 'RiskLevelStr'>): Tag | undefined
  factsOf(risk: Risk): Facts
}

/**
 * Taken by position: reordering `levelColors` would swap the colours here without a type error.
 */
const [red, orange, yellow, blue] = levelColors

const safetyLevels: Record<number, { color: string; tone: Tone }> = {
  170: { color: blue, tone: 'accent' },
  171: { color: yellow, tone: 'caution' },
  172: { color: orange, tone: 'warning' },
  173: { color: red, tone: 'danger' },
}
/**
 * Undefined for a level outside 170 to 173, which `barsOf` then draws as transparent.
 */
const safetyColor = (RiskLevel: number) => safetyLevels[RiskLevel]?.color

const measuresOf = ({ Measure1, Measure2, Manager }: Risk) => ({
  物态措施: Measure1,
  行为措施: Measure2,
  责任人: Manager?.LocationName,
})

const environmental: Register = {
  statistics: kx.EnvHidTrouble.GetEnvDangerSrcItemStatistics,
  risks: kx.EnvHidTrouble.GetEnvDangerSrcItems,
  search: '按单元搜索',
  // No level goes without a colour here: 1 is red, and 0 like the rest is yellow.
  colorOf: (RiskLevel) => (RiskLevel === 1 ? red : yellow),
  tagOf: ({ RiskLevel }) =>
    RiskLevel === 0 ? { text: '一般因素', tone: 'caution' } : { text: '重要因素', tone: 'danger' },
  factsOf: (risk) => ({
    单元: risk.AreaName,
    所在部门: risk.DangerSrcGroup?.Name,
    '活动、产品和服务': risk.CustomType1?.Name,
    类别: risk.CustomType3?.Name,
    '排放量/平均值使用量/平均值': risk.CustomData1,
    排放去向: risk.CustomType8?.Name,
    环境因素描述: risk.ItemName,
    环境因素类型: risk.RiskType?.Name,
    环境影响: risk.Effect?.Name,
    ...measuresOf(risk),
  }),
}

/** Some servers send the name alone. */
const injuryOf = ({ InjuryLevel }: Risk) => (typeof InjuryLevel === 'string' ? InjuryLevel : InjuryLevel?.Name)

const safety: Register = {
  statistics: kx.Security.HidTrouble.GetDangerSrcItemStatistics,
  risks: kx.Security.HidTrouble.GetDangerSrcItems,
  search: '按单元搜索',
  colorOf: safetyColor,
  tagOf({ RiskLevel }) {
    const level = safetyLevels[RiskLevel]
    // An unknown level gets no tag. 173 reads 重要因素 in the danger tone, while 170 reads 一般因素 in the
    // accent tone.
    return level && { text: RiskLevel === 173 ? '重要因素' : '一般因素', tone: level.tone }
  },
  factsOf: (risk) => ({
    单元: risk.AreaName,
    能量特性: risk.EnergyType?.Name,
    风险描述: risk.ItemName,
    事故类型: risk.AccidentType?.Name,
    伤害程度: injuryOf(risk),
    ...measuresOf(risk),
  }),
}

/** From before there were two editions. */
export const older: Register = {
  statistics: kx.HidTrouble.GetDangerSrcItemStatistics,
  risks: kx.HidTrouble.GetDangerSrcItems,
  search: '按风险源或区域搜索',
  colorOf: safetyColor,
  // The server's name decides whether there is a tag, and the level gives only its tone; a named
  // level that the table lacks falls back to danger.
  tagOf: ({ RiskLevel, RiskLevelStr }) =>
    RiskLevelStr ? { text: RiskLevelStr, tone: safetyLevels[RiskLevel]?.tone ?? 'danger' } : undefined,
  factsOf: (risk) => ({
    区域: risk.AreaName,
    风险描述: risk.ItemName,
    伤害程度: injuryOf(risk),
    ...measuresOf(risk),
  }),
}

/** The register of the page's edition. */
export const useRegister = () => (useEdition().safety ? safety : environmental)

/** The counts of a register's levels as parts of a chart. */
export const barsOf = ({ colorOf }: Register, levels: LevelCount[]) =>
  levels.map(({ RiskLevel, RiskLevelStr, Count }) => ({
    RiskLevel,
    title: RiskLevelStr ?? '',
    count: Count,
    color: colorOf(RiskLevel) ?? 'transparent',
  }))

/**
 * Starts from 0, so an empty list sums to 0.
 */
export const sumOf = (levels: LevelCount[]) => levels.reduce((sum, { Count }) => sum + Count, 0)
