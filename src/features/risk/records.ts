import type { Paging } from '@/components/lists/usePagedList'
import type { PersonReference } from '@/components/forms/pick'

/** How many risks there are of a level, which the server may name. */
export interface LevelCount {
  RiskLevel: number
  RiskLevelStr?: string
  Count: number
}

export interface RiskStatistics {
  TotalCount: number
  RiskStatistics: LevelCount[]
  /** New this year; the server spells it so. */
  YeaNewCount: number
  MonthNewCount: number
  /** Those that the user is responsible for. */
  MyRiskStatistics: LevelCount[]
  /** By unit of the plant. */
  AreaStatistics: UnitRisks[]
}

export interface UnitRisks {
  GroupAreaId: string
  AreaName: string
  RiskStatistics: LevelCount[]
}

type Named = { Name: string } | null

/** A risk of a danger source, or what the source does to its surroundings. */
export interface Risk {
  SrcName: string
  RiskLevel: number
  RiskLevelStr?: string
  AreaName: string
  /** What can happen. */
  ItemName: string
  /** What is done about it: to things, and by people. */
  Measure1?: string
  Measure2?: string
  Manager?: PersonReference | null

  // of a safety risk
  EnergyType?: Named
  AccidentType?: Named
  InjuryLevel?: Named | string

  // of an environmental factor
  DangerSrcGroup?: Named
  /** Activity, product or service. */
  CustomType1?: Named
  /** Category. */
  CustomType3?: Named
  /** How much of it there is. */
  CustomData1?: string
  /** Where it goes. */
  CustomType8?: Named
  RiskType?: Named
  Effect?: Named
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/EnvHidTrouble/GetEnvDangerSrcItemStatistics': RiskStatistics
    '/and/EnvHidTrouble/GetEnvDangerSrcItems': Paging<Risk>
    '/and/HidTrouble/GetDangerSrcItemStatistics': RiskStatistics
    '/and/HidTrouble/GetDangerSrcItems': Paging<Risk>
  }
}
