import type { PersonReference } from '@/components/forms/pick'
import type { AffStatus } from '@/core/enums'
import type { EditedProject, WorkItem } from '@/features/projects/records'
import { hosts, type Activity } from '../lib/activity'
import { refuse, type Call } from '../lib/api'
import type { FileRecord } from '../lib/files'
import { isManager, type Person } from '../lib/persons'
import { sampleReminders } from '../lib/reminders'
import { table } from '../lib/store'
import { sampleProjects, sampleWork } from './projectSamples'

/** What is kept of a project; how it stands follows from its work. */
export interface ProjectFields extends Omit<EditedProject, 'AffairId'> {
  Participants: PersonReference[]
  CopyTos: PersonReference[]
  TemplateName: string
  CreatePerson: PersonReference
  CreateDate: string
  Halt?: typeof AffStatus.InThePause
  /** Finished work still waits to be accepted. */
  WaitCheck: boolean
  /** Gives a sample its past. */
  begin?: (activity: Activity) => void
}

export type Project = ProjectFields & { AffairId: string }

/** What is kept of a work item. Its own amount and dates count while nobody is assigned and nothing is below it. */
export interface WorkFields extends Pick<
  WorkItem,
  'ProgressName' | 'IsMilestone' | 'Duration' | 'PlanDate' | 'ActDate'
> {
  ProjectId: string
  /** The item above, or the project. */
  ParentId: string
  Remark: string
  Workload: { Total: number | null; Complated: number; Unit: string }
  Files: FileRecord[]
}

export type Work = WorkFields & { AffProjectProgressId: string }

export const projects = table('AffairId', sampleProjects)
export const workItems = table('AffProjectProgressId', (group) => projects(group).all.flatMap(sampleWork))

/** Who may change a project and the plan of its work. */
export const manages = (person: Person, { Manager, CreatePerson }: Project) =>
  isManager(person) || [Manager, CreatePerson].some((one) => one?.PersonnelId === person.PersonnelId)

/** A project that the caller may change. */
export function ownProject(call: Call, id?: string) {
  const project = projects(call.group).get(id)
  if (!manages(call.person, project)) throw refuse('您无权修改该项目！')
  return project
}

hosts.projects = (group, id) => {
  const project = projects(group).find(id)
  return (
    project && {
      kind: '项目',
      AffName: project.AffName,
      people: [...(project.Manager ? [project.Manager] : []), ...project.Participants].map((one) => one.PersonnelId),
      mayRead: () => true,
      begin: project.begin,
    }
  )
}

sampleReminders.projects = (group, person) =>
  projects(group)
    .all.filter(({ Manager }) => Manager?.PersonnelId === person.PersonnelId)
    .slice(0, 2)
    .map(({ AffairId, AffName }, place) => ({
      RemindType: 3,
      SubFunc: 1 + place,
      RemindId: AffairId,
      Message: (place ? '您负责的项目更新了进度：' : '您负责的项目已立项：') + AffName,
    }))
