/*
 * Answers requests about who takes part in projects and which projects a person has. Projects are
 * stored with their people, so projectsOf turns that round for each request, and counts and lists
 * follow every change at once. The two changing calls first get the project through ownProject,
 * which throws before anything is altered, then replace the list of participants and answer with
 * the new one.
 */
import type { Member, PersonOnProjects, PersonProject } from '@/features/projects/records'
import { endpoints, type Call } from '../lib/api'
import type { Group } from '../lib/organisation'
import { persons } from '../lib/persons'
import { contains, paged } from '../lib/store'
import { ownProject, projects, type Project } from './projectRecords'
import { join } from './projects'
import { readWork } from './projectWork'

/** The projects of each person, by id: those that the person manages, sells or works on. */
function projectsOf(group: Group) {
  const found = new Map<string, Project[]>()
  for (const project of projects(group).all) {
    const people = [project.Manager, project.SalesManager, ...project.Participants]
    // The set counts a project once for somebody who both manages it and takes part in it. An
    // unset manager or sales manager adds no id.
    for (const id of new Set(people.flatMap((person) => person?.PersonnelId ?? [])))
      found.set(id, [...(found.get(id) ?? []), project])
  }
  return found
}

function card(group: Group, id: string, count = 0): PersonOnProjects {
  const { PersonnelId, LocationName, Phone, Email, Job } = persons(group).get(id)
  return { PersonnelId, LocationName, Phone, Email, Job, ProjectCount: count }
}

function members({ group, params }: Call): Member[] {
  // The counts cover all projects of the group, not just the one asked for.
  const counts = projectsOf(group)
  return projects(group)
    .get(params.AffairId)
    .Participants.map(({ PersonnelId }) => card(group, PersonnelId, counts.get(PersonnelId)?.length))
}

export default endpoints('/uni/Affair/AffProject/', {
  GetParticipants: members,
  AddParticipants(call) {
    const project = ownProject(call, call.params.AffairId)
    project.Participants = join(call, project.Participants)
    return members(call)
  },
  DeleteParticipants(call) {
    const project = ownProject(call, call.params.AffairId)
    // The ids come joined, as in 'a|b'. When none are sent, gone is undefined and everybody stays.
    const gone = call.params.PersonnelIds?.split('|')
    project.Participants = project.Participants.filter(({ PersonnelId }) => !gone?.includes(PersonnelId))
    return members(call)
  },

  GetProjectPersons: ({ group }): PersonOnProjects[] =>
    [...projectsOf(group)]
      .map(([id, { length }]) => card(group, id, length))
      .sort((one, other) => other.ProjectCount - one.ProjectCount),
  GetPersonProjects({ group, params }) {
    const { projectState } = readWork(group)
    // An unknown or absent person gets an empty page, not an error.
    const own = projectsOf(group).get(params.PersonnelId ?? '') ?? []
    return paged(
      own.filter(({ AffName }) => contains(params.Keywords, AffName)),
      params,
      (project): PersonProject => {
        const { DataStatus, WaitCheck } = projectState(project)
        return { AffName: project.AffName, DataStatus, WaitCheck }
      },
    )
  },
})
