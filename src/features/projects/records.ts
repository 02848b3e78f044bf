import type { Paging } from '@/components/lists/usePagedList'
import type { Period } from '@/core/records'
import type { Department, Label, PersonReference, Place } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'

/* The records of projects and their work as the server sends them. A date that is not set is empty or null. */

/** A project as lists have it. */
export interface ProjectRow {
  AffairId: string
  ProjectName: string
  /** One of `AffStatus`. */
  DataStatus: number
  /** The work is done and waits to be accepted. */
  WaitCheck: boolean
  Manager?: PersonReference | null
  AffPercent: number
  PlanDate: Period
  /** 0 counts planned durations in calendar days, 1 in work days. */
  DurationFormulaMode: number
  OptionPerm?: { Edit?: boolean }
}

/** How many projects the group has, and what they come to in yuan. */
export type ProjectTotals = Record<`${'' | 'Underway' | 'Create' | 'Complate'}${'Count' | 'Amount'}`, number>

interface ProjectFacts {
  AffairId: string
  AffName: string
  SimpleName?: string
  ProjectCode?: string
  Remark?: string
  Customer?: string
  Mandator?: string
  Amount: number | null
  PlanDate: Period
  ActDate: Period
  Duration: number
  DurationFormulaMode: number
  Manager?: PersonReference | null
  SalesManager?: PersonReference | null
  ManageGroup?: Department | null
  Labels?: Label[]
  Location?: Place
}

/** A project with all that its page shows. */
export interface Project extends ProjectFacts {
  DataStatus: number
  WaitCheck: boolean
  AffPercent: number
  CreatePerson: PersonReference
  TemplateName?: string
  ParticipantCount: number
  OptionPerm?: { Edit?: boolean }
}

/** A project as its editor gets it. */
export interface EditedProject extends ProjectFacts {
  Participants?: PersonReference[]
  CopyTos?: PersonReference[]
}

export interface Member extends PersonReference {
  Phone: string
  Job: string
  ProjectCount: number
}

/** Somebody who takes part in projects of the group. */
export interface PersonOnProjects extends Member {
  Email: string
}

export interface PersonProject {
  AffName: string
  DataStatus: number
  WaitCheck: boolean
}

export interface Milestone {
  ProgressName: string
  Progress: number
  PlanDate: Period
  ActDate: Period
  /** Days behind its plan. */
  Delay: number
}

/** A project at a glance. */
export interface ProjectSight {
  /** The first of them. */
  Milestones: Milestone[]
  MilestoneCount: number
  Files: FileRecord[]
  FileCount: number
  MarkGradeCount: Record<'Normal' | 'Urgency' | 'VeryUrgent', number>
  DataStatusCount: Record<'NotStart' | 'Underway' | 'Completed' | 'Deferred', number>
}

export interface Workload {
  /** Null where no amount was planned. */
  Total: number | null
  Unit: string
  Complated?: number
}

/** What the user may do with a work item. */
export type WorkRight =
  'AddChild' | 'Edit' | 'Assign' | 'Feedback' | 'Complate' | 'Delete' | 'Check' | 'Change' | 'Date' | 'Workload'

/** A piece of a project's work. */
export interface WorkItem extends Milestone {
  /** The id of its affair, too, once it is assigned. */
  AffProjectProgressId: string
  Duration: number
  IsMilestone: boolean
  /** Somebody does it as an affair. */
  IsAssigned: boolean
  /** The affair waits to be accepted. */
  WaitCheck: boolean
  Remark?: string
  Workload: Workload
  Files?: FileRecord[]
  OptionPerm: Partial<Record<WorkRight, boolean>>
}

/** A work item's place in the project's tree. */
export interface ProgressNode {
  Id: string
  Name: string
  Childs?: ProgressNode[] | null
  ItemData: WorkItem
  /** The project. */
  BaseId: string
  /** The item above, or the project. */
  ParentId: string
}

/** A record that changed along with another, and its new values. */
export interface ChangedItem {
  AffairId: string
  Changeds: Record<string, unknown>
}

/** What a report says of a work item. */
export interface ProgressReport {
  CreatePerson: PersonReference
  CreateDate: string
  DataStatus: number
  PlanDate: Period
  ActDate: Period
  Progress: number
  Remark: string
}

/** A work item as the form of a report gets it. */
export interface ReportedItem {
  AffProjectProgressId: string
  PlanDate: Period
  ActDate: Period
  Progress: number
  Remark: string
  Affair?: {
    AffairId: string
    AffName: string
    DataStatus: number
    WaitCheck: boolean
    PlanDate: Period
    ActDate: Period
    Workload: Workload
    AffPercent: number
    Manager?: PersonReference | null
    CreateDate: string
  } | null
}

/** What can be changed of a work item's affair from its project. */
export interface AffairChange {
  AffairId: string
  AffName: string
  Workload: Workload
  PlanDate: Period
  Manager?: PersonReference | null
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Affair/AffProject/AddParticipants': Member[]
    '/uni/Affair/AffProject/AddProject': ProjectRow
    '/uni/Affair/AffProject/AssignProgress': ChangedItem[] | null
    '/uni/Affair/AffProject/DeleteParticipants': Member[]
    '/uni/Affair/AffProject/DeleteProgress': ChangedItem[]
    '/uni/Affair/AffProject/GetParticipants': Member[]
    '/uni/Affair/AffProject/GetPersonProjects': Paging<PersonProject>
    '/uni/Affair/AffProject/GetProgressAffairChangeItem': AffairChange
    '/uni/Affair/AffProject/GetProgressFillAddItem': ReportedItem
    '/uni/Affair/AffProject/GetProgressFillItems': Paging<ProgressReport>
    '/uni/Affair/AffProject/GetProjectCount': ProjectTotals
    '/uni/Affair/AffProject/GetProjectDetail': Project
    '/uni/Affair/AffProject/GetProjectEditDetail': EditedProject
    '/uni/Affair/AffProject/GetProjectItem': ProjectRow
    '/uni/Affair/AffProject/GetProjectMilestones': Paging<Milestone>
    '/uni/Affair/AffProject/GetProjectPersons': PersonOnProjects[]
    '/uni/Affair/AffProject/GetProjectProgressDetail': WorkItem
    '/uni/Affair/AffProject/GetProjectProgressTree': ProgressNode[]
    '/uni/Affair/AffProject/GetProjectView': ProjectSight
    '/uni/Affair/AffProject/GetProjects': Paging<ProjectRow>
    '/uni/Affair/AffProject/HasPermAddProject': boolean
    '/uni/Affair/AffProject/UpdateProgress': ChangedItem[]
    '/uni/Group/GetDateSettings': { SetDate: string; DateType: number }[]
    '/uni/Group/GetGroupManagers': PersonReference[]
  }
}
