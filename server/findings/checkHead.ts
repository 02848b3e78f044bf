import type { PersonReference } from '@/components/forms/pick'
import type { CheckHead } from '@/features/checks/records'
import type { Call } from '../lib/api'
import type { Group } from '../lib/organisation'
import { persons, reference } from '../lib/persons'
import { allNodes } from '../lib/trees'
import { projects } from '../projects/projectRecords'
import { checkNatures } from './checkNatures'
import type { Edition } from './dangerSources'

/** Of ids that were sent, each one a member of the group. */
export const readPersons = (group: Group, ids?: string[] | null) =>
  (ids ?? []).map((id) => reference(persons(group).get(id)))

/** Copies a record to the persons who were sent. Gives those who had no copy yet. */
export function addCopies({ group, params }: Call, { CopyTos }: { CopyTos: PersonReference[] }) {
  const known = CopyTos.map(({ PersonnelId }) => PersonnelId)
  const ids = params.PersonnelIds?.split('|').filter((id) => !known.includes(id))
  const added = readPersons(group, ids)
  CopyTos.push(...added)
  return added
}

export const namesOf = (persons: PersonReference[]) => persons.map(({ LocationName }) => LocationName).join('、')

/** What plans and reports have alike, for those who only read it. */
export const headTexts = ({ SecCheckProps, CheckPersons, CheckGroups }: CheckHead) => ({
  SecCheckProps: SecCheckProps.map(({ Name }) => Name).join('、'),
  CheckPersons: namesOf(CheckPersons),
  CheckGroups: CheckGroups.map(({ GroupName }) => GroupName).join('、'),
})

/** The same as it is sent. */
export function readHead(edition: Edition, group: Group, sent: any): CheckHead {
  const natures = allNodes(checkNatures[edition](group))
  const departments = allNodes(group.departments)
  const project = sent.ProjectId && projects(group).get(sent.ProjectId)
  return {
    SecCheckProps: natures
      .filter(({ Id }) => sent.SecCheckPropIds?.includes(Id))
      .map(({ Id, Name }) => ({ SecCheckPropId: Id, Name })),
    StartDate: sent.StartDate,
    EndDate: sent.EndDate,
    CheckPersons: readPersons(group, sent.CheckPersonIds),
    // the picker of departments offers persons as well
    CheckGroups: (sent.CheckGroupIds ?? []).map((id: string) => ({
      GroupId: id,
      GroupName: departments.find(({ Id }) => Id === id)?.Name ?? persons(group).get(id).LocationName,
    })),
    Project: project && { AffairId: project.AffairId, AffName: project.AffName },
    EntrustName: sent.EntrustName,
  }
}
