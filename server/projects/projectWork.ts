import type { Period } from '@/core/records'
import { AffStatus } from '@/core/enums'
import type { ChangedItem, ProjectRow, WorkItem } from '@/features/projects/records'
import { percentOf } from '../affairs/affairLists'
import { projectWork } from '../affairs/affairProgress'
import { affairs, isOpen, rightsOf, type Affair } from '../affairs/affairRecords'
import { days, daysLate, statusOf } from '../affairs/affairTiming'
import type { Call } from '../lib/api'
import type { Group } from '../lib/organisation'
import type { Person } from '../lib/persons'
import type { TreeNode } from '../lib/trees'
import { countDays } from './daysOff'
import { manages, projects, workItems, type Project, type Work } from './projectRecords'

interface WorkNode extends TreeNode<WorkItem> {
  /** The project. */
  BaseId: string
  Childs: WorkNode[]
}

/** How a piece of work stands. */
interface Standing {
  PlanDate: Period
  ActDate: Period
  /** In percent, not rounded. */
  done: number
  /** Its planned days: what takes longer counts for more. */
  weight: number
}

const latest = (dates: string[]) => dates.reduce((one, other) => (other > one ? other : one))
const earliest = (dates: string[]) => dates.reduce((one, other) => (other && (!one || other < one) ? other : one))

/** What several pieces of work come to. They have ended when each of them has. */
function sum(parts: Standing[]): Standing {
  const weight = parts.reduce((total, part) => total + part.weight, 0)
  const ends = parts.map(({ ActDate }) => ActDate.EndDate)
  return {
    PlanDate: {
      StartDate: earliest(parts.map(({ PlanDate }) => PlanDate.StartDate)),
      EndDate: latest(parts.map(({ PlanDate }) => PlanDate.EndDate)),
    },
    ActDate: {
      StartDate: earliest(parts.map(({ ActDate }) => ActDate.StartDate)),
      EndDate: ends.every(Boolean) ? latest(ends) : '',
    },
    done: parts.reduce((total, part) => total + part.done * part.weight, 0) / weight,
    weight,
  }
}

/** An affair that was assigned to a project as a whole: it is a piece of the project's work, too. */
const toWork = ({ AffairId, AffName, ProjectId, ParentId, ...affair }: Affair): Work => ({
  AffProjectProgressId: AffairId,
  ProjectId,
  ParentId: ParentId || ProjectId,
  ProgressName: AffName,
  IsMilestone: false,
  Remark: affair.Remark,
  PlanDate: affair.PlanDate,
  ActDate: affair.ActDate,
  Duration: 1 + days(affair.PlanDate.StartDate, affair.PlanDate.EndDate),
  Workload: affair.Workload,
  Files: [],
})

/**
 * The work of a group's projects as it stands now, read once for an answer. A piece of it stands as its affair does, else
 * as the pieces below it do together, else as was reported on itself.
 */
export function readWork(group: Group) {
  const assigned = new Map<string, Affair>()
  for (const affair of affairs(group).all) if (affair.ProjectId) assigned.set(affair.AffairId, affair)
  const items = new Map(workItems(group).all.map((item) => [item.AffProjectProgressId, item]))
  for (const [id, affair] of assigned) if (!items.has(id)) items.set(id, toWork(affair))

  /** The item above. What an affair was split into may belong to another project than the whole. */
  function parentOf({ ParentId, ProjectId }: Work) {
    const parent = items.get(ParentId)
    return parent?.ProjectId === ProjectId ? parent : undefined
  }

  const below = new Map<string, Work[]>()
  for (const item of items.values()) {
    const id = parentOf(item)?.AffProjectProgressId ?? item.ProjectId
    const others = below.get(id)
    if (others) others.push(item)
    else below.set(id, [item])
  }
  const partsOf = (id: string) => below.get(id) ?? []

  /** What the work below comes to; nobody waits for what was cancelled. */
  function sumBelow(id: string) {
    const parts = partsOf(id).filter((part) => assigned.get(part.AffProjectProgressId)?.Halt !== AffStatus.Canceled)
    return parts.length ? sum(parts.map(standingOf)) : undefined
  }

  function standingOf(item: Work): Standing {
    const affair = assigned.get(item.AffProjectProgressId)
    const whole = affair ? undefined : sumBelow(item.AffProjectProgressId)
    if (whole) return whole
    const { PlanDate, ActDate } = affair ?? item
    // what still waits to be accepted has not ended
    const EndDate = affair?.WaitCheck ? '' : ActDate.EndDate
    return {
      PlanDate,
      ActDate: { ...ActDate, EndDate },
      done: percentOf(affair ?? item),
      weight: Math.max(1, item.Duration),
    }
  }

  /** A project as it stands. Dates that somebody entered hold over those of its work. */
  function projectState(project: Project) {
    const work = sumBelow(project.AffairId)
    const ActDate = {
      StartDate: project.ActDate.StartDate || work?.ActDate.StartDate || '',
      EndDate: project.ActDate.EndDate || work?.ActDate.EndDate || '',
    }
    const WaitCheck = project.WaitCheck && !!ActDate.EndDate
    const { PlanDate, Halt } = project
    const DataStatus = statusOf({ PlanDate, ActDate, WaitCheck, Halt })
    return { ActDate, WaitCheck, DataStatus, AffPercent: Math.floor(work?.done ?? 0) }
  }

  function toItem(person: Person, project: Project, item: Work): WorkItem {
    const affair = assigned.get(item.AffProjectProgressId)
    const hasParts = partsOf(item.AffProjectProgressId).length > 0
    const { PlanDate, ActDate, done } = standingOf(item)
    const { StartDate, EndDate } = PlanDate
    return {
      AffProjectProgressId: item.AffProjectProgressId,
      ProgressName: affair?.AffName ?? item.ProgressName,
      PlanDate,
      ActDate,
      Progress: Math.floor(done),
      Delay: daysLate({ PlanDate, ActDate: affair?.ActDate ?? ActDate }),
      Duration: hasParts || affair ? countDays(project.DurationFormulaMode, StartDate, EndDate) : item.Duration,
      IsMilestone: item.IsMilestone,
      IsAssigned: !!affair,
      WaitCheck: !!affair?.WaitCheck,
      Workload: affair?.Workload ?? item.Workload,
      OptionPerm: rightsIn(manages(person, project), item, hasParts, affair && { affair, ...rightsOf(person, affair) }),
    }
  }

  return {
    projectState,
    toItem,
    parentOf,
    find: (id?: string) => items.get(id ?? ''),

    toRow(person: Person, project: Project): ProjectRow {
      const { AffairId, AffName, Manager, PlanDate, DurationFormulaMode } = project
      const { DataStatus, WaitCheck, AffPercent } = projectState(project)
      const OptionPerm = { Edit: manages(person, project) }
      // in lists a project's name has another field than elsewhere
      const ProjectName = AffName
      return {
        AffairId,
        ProjectName,
        DataStatus,
        WaitCheck,
        Manager,
        AffPercent,
        PlanDate,
        DurationFormulaMode,
        OptionPerm,
      }
    },

    /** The work below a project, or below an item. */
    toTree(person: Person, project: Project, ParentId = project.AffairId): WorkNode[] {
      return partsOf(ParentId).map((item) => {
        const Childs = this.toTree(person, project, item.AffProjectProgressId)
        const ItemData = toItem(person, project, item)
        const { AffProjectProgressId: Id, ProgressName: Name } = ItemData
        return { Id, Name, HasChild: Childs.length > 0, Childs, ItemData, BaseId: project.AffairId, ParentId }
      })
    },
  }
}

type Rights = WorkItem['OptionPerm']

/** What a person may do with a work item: with an affair what that allows, else what the plan still leaves open. */
function rightsIn(
  mayPlan: boolean,
  { ActDate }: Work,
  hasParts: boolean,
  assigned?: { affair: Affair } & Required<Pick<Rights, 'Feedback' | 'Complate' | 'Check'>>,
): Rights {
  if (assigned) {
    const { affair, Feedback, Complate, Check } = assigned
    return { Feedback, Complate, Check, Change: mayPlan && isOpen(affair) }
  }
  if (hasParts) return { AddChild: mayPlan, Edit: mayPlan }
  const open = mayPlan && !ActDate.EndDate
  return {
    AddChild: open,
    Edit: mayPlan,
    Assign: open,
    Feedback: open,
    Complate: open,
    Delete: mayPlan,
    Date: open,
    Workload: open,
  }
}

/** Periods as the app's lists of changes name them. */
const flat = ({ PlanDate, ActDate, ...fields }: { PlanDate: Period; ActDate?: Period }) => ({
  ...fields,
  StartDate: PlanDate.StartDate,
  EndDate: PlanDate.EndDate,
  ...(ActDate && { ActStartDate: ActDate.StartDate, ActEndDate: ActDate.EndDate }),
})

/** What a change of a work item changes with it: the items above it and the project. None for what is no such work. */
export function changesFrom({ group, person }: Call, id: string): ChangedItem[] {
  const work = readWork(group)
  const project = projects(group).find(work.find(id)?.ProjectId ?? id)
  if (!project) return []
  const changes: ChangedItem[] = []
  for (let item = work.find(id); item; item = work.parentOf(item))
    changes.push({ AffairId: item.AffProjectProgressId, Changeds: flat(work.toItem(person, project, item)) })
  return [...changes, { AffairId: project.AffairId, Changeds: flat(work.toRow(person, project)) }]
}

projectWork.changes = changesFrom
projectWork.find = ({ group, person }, id) => {
  const item = workItems(group).find(id)
  if (!item) return
  const { Feedback } = readWork(group).toItem(person, projects(group).get(item.ProjectId), item).OptionPerm
  return Feedback ? item : undefined
}
