type Frequency = 'Day' | 'Week' | 'Month' | 'Quarter'

/** How many of the checks that are due were made. */
export interface Checked {
  Checked: number
  Count: number
}

/** Hazards that were found, and how many of them are done; the server spells it so. */
export interface Reported {
  Name: string
  Report: number
  Complated: number
}

/** What `GeHidTroAnalysis` tells. Its levels go from A, the gravest, to D. */
export interface HazardAnalysis extends Record<`ReportLevel${0 | 1 | 2 | 3}`, number> {
  Report: number
  UnComplate: number
  Complated: number
  ComplatedPercent: number
  /** By post; one without checks may have no counts. */
  StationChecks: ({ Name: string } & Partial<Record<`${Frequency}Check`, Checked>>)[]
  StationReports: (Reported & { ComplatedPercent: number })[]
  /** By unit of the plant. */
  GroupAreaReports: Reported[]
  /** By department. */
  GroupReports: Reported[]
}

/** How many hazards there are of a level, "A" to "D". */
interface LevelCount {
  Classify: string
  Count: number
}

/** What `GeHidTroStatistics` tells the older page; any of its lists may be missing. */
export interface OldStatistics {
  YearCount: number
  MonthCount: number
  UnRectCount: number
  RectPercent: number
  StationCheckStatistics?: ({ StationName: string } & Partial<Record<`${'' | 'Complate'}${Frequency}Count`, number>>)[]
  ClassifyCount?: LevelCount[]
  StationStatistics?: { StationName: string; Count: number; ClassifyCount?: (LevelCount & { Percent: number })[] }[]
  ClassifyRectCount?: (LevelCount & { Percent: number })[]
  RectStationStatistics?: { StationName: string; Percent: number }[]
}
