/*
 * Counts hazards and checks for the statistics pages, anew from the stored records at each
 * request. Hazards are grouped by level, area, department or post, and every group goes through
 * the same sum, so that totals and percentages mean the same everywhere. The two editions share
 * one analysis; the older page gets the environmental figures under other names.
 */
import type { HazardAnalysis, OldStatistics, Reported } from '@/features/hazards/statistics'
import { endpoints } from '../lib/api'
import { stations } from '../lib/areas'
import type { Group } from '../lib/organisation'
import { dateTime } from '../lib/store'
import { allNodes } from '../lib/trees'
import { items, type Edition } from './dangerSources'
import { hazards, type StoredHazard } from './hazardRecords'

/**
 * Whole percent: 2 of 3 give 67. An empty group gives 0, where the division would give NaN.
 */
const percentOf = (part: number, whole: number) => (whole ? Math.round((100 * part) / whole) : 0)

/**
 * Completed means passed at recheck, status 3. A hazard that is rectified but not yet rechecked
 * still counts as open.
 */
function sum(found: StoredHazard[]) {
  const Complated = found.filter(({ RectStatus }) => RectStatus === 3).length
  return { Report: found.length, Complated, ComplatedPercent: percentOf(Complated, found.length) }
}

const levels = ['A', 'B', 'C', 'D']
/**
 * The level is the first character of the code. A hazard whose code begins with none of the four
 * letters is in the total but in no level, so the levels may add up to less than the total.
 */
const ofLevel = (found: StoredHazard[], level?: string) =>
  found.filter(({ HidTroubleCode }) => HidTroubleCode[0] === level)

/** The hazards by something that they have, most first. */
const sumBy = (found: StoredHazard[], key: 'AreaName' | 'CheckGroupName'): Reported[] =>
  [...new Set(found.map((hazard) => hazard[key]))]
    .map((Name) => ({ Name, ...sum(found.filter((hazard) => hazard[key] === Name)) }))
    .sort((one, other) => other.Report - one.Report)

/** The posts that have something to check: how far they are, and what was found. */
function posts(edition: Edition, group: Group) {
  const all = items[edition](group).all
  return allNodes(stations(group)).flatMap(({ Id, Name }) => {
    const own = all.filter(({ GroupStationId }) => GroupStationId === Id)
    // An item counts as checked once it is no longer due: of three daily items with one still due,
    // `Checked` is 2 and `Count` is 3.
    const checked = (frequency: number) => {
      const wanted = own.filter(({ CheckFreq }) => CheckFreq === frequency)
      return { Checked: wanted.filter(({ due }) => !due).length, Count: wanted.length }
    }
    // Hazards do not name their post here; they belong to it through the item they were reported
    // for. A hazard that matches no item of a post is missing from the figures by post, but not
    // from the overall ones.
    const ids = new Set(own.map(({ HidTroubleId }) => HidTroubleId))
    const post = {
      Name,
      found: hazards[edition](group).all.filter(({ HidTroubleId }) => ids.has(HidTroubleId)),
      checks: { DayCheck: checked(0), WeekCheck: checked(1), MonthCheck: checked(2), QuarterCheck: checked(3) },
    }
    // `flatMap` drops the empty list, and with it the posts that have no items.
    return own.length ? post : []
  })
}

function analyse(edition: Edition, group: Group): HazardAnalysis {
  const { all } = hazards[edition](group)
  const { Report, Complated, ComplatedPercent } = sum(all)
  const ownPosts = posts(edition, group)
  // `UnComplate` is the rest of the total, whatever step those hazards are at: 10 reported and 4
  // completed leave 6.
  return {
    Report,
    UnComplate: Report - Complated,
    Complated,
    ComplatedPercent,
    StationChecks: ownPosts.map(({ Name, checks }) => ({ Name, ...checks })),
    ReportLevel0: ofLevel(all, 'A').length,
    ReportLevel1: ofLevel(all, 'B').length,
    ReportLevel2: ofLevel(all, 'C').length,
    ReportLevel3: ofLevel(all, 'D').length,
    StationReports: ownPosts.map(({ Name, found }) => ({ Name, ...sum(found) })),
    GroupAreaReports: sumBy(all, 'AreaName'),
    GroupReports: sumBy(all, 'CheckGroupName'),
  }
}

/** The same for the page from before there were two editions. */
function summarize(group: Group): OldStatistics {
  const { all } = hazards.environmental(group)
  const { Report, Complated, ComplatedPercent } = sum(all)
  // Dates are text that begins with the year, so the first four characters of now select this year
  // and the first seven this month.
  const reportedIn = (period: string) => all.filter(({ CreateDate }) => CreateDate.startsWith(period)).length
  const ownPosts = posts('environmental', group)
  return {
    YearCount: reportedIn(dateTime().slice(0, 4)),
    MonthCount: reportedIn(dateTime().slice(0, 7)),
    UnRectCount: Report - Complated,
    RectPercent: ComplatedPercent,
    StationCheckStatistics: ownPosts.map(({ Name, checks: { DayCheck, WeekCheck, MonthCheck, QuarterCheck } }) => ({
      StationName: Name,
      ComplateDayCount: DayCheck.Checked,
      DayCount: DayCheck.Count,
      ComplateWeekCount: WeekCheck.Checked,
      WeekCount: WeekCheck.Count,
      ComplateMonthCount: MonthCheck.Checked,
      MonthCount: MonthCheck.Count,
      ComplateQuarterCount: QuarterCheck.Checked,
      QuarterCount: QuarterCheck.Count,
    })),
    ClassifyCount: levels.map((Classify) => ({ Classify, Count: ofLevel(all, Classify).length })),
    StationStatistics: ownPosts.map(({ Name, found }) => ({
      StationName: Name,
      Count: found.length,
      ClassifyCount: levels.map((Classify) => {
        // The share of this level among the hazards of this post, not among all: 1 of the post's 4
        // gives 25.
        const Count = ofLevel(found, Classify).length
        return { Classify, Count, Percent: percentOf(Count, found.length) }
      }),
    })),
    ClassifyRectCount: levels.map((Classify) => {
      // Here the percentage is how much of the level itself is completed, so the four values need
      // not add up to 100.
      const { Complated, ComplatedPercent } = sum(ofLevel(all, Classify))
      return { Classify, Count: Complated, Percent: ComplatedPercent }
    }),
    RectStationStatistics: ownPosts.map(({ Name, found }) => ({
      StationName: Name,
      Percent: sum(found).ComplatedPercent,
    })),
  }
}

export default [
  endpoints('/and/HidTrouble/', { GeHidTroAnalysis: ({ group }) => analyse('environmental', group) }),
  endpoints('/and/Security/HidTrouble/', { GeHidTroAnalysis: ({ group }) => analyse('safety', group) }),
  endpoints('/and/EnvHidTrouble/', { GeHidTroStatistics: ({ group }) => summarize(group) }),
]
