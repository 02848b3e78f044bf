/*
 * Lists the groups of a person and moves the session from one to another.
 */
import type { MemberGroup } from '@/features/account/records'
import { endpoints, refuse } from '../lib/api'
import type { Group } from '../lib/organisation'
import { groupsOf, persons } from '../lib/persons'

const plain = ({ GroupId, GroupName }: Group) => ({ GroupId, GroupName })

export default endpoints('/uni/Group/', {
  GetBaseGroups: ({ person, group }): MemberGroup[] =>
    groupsOf(person).map((one) => ({ ...plain(one), IsCurrent: one === group })),
  GetCurrentBaseGroup: ({ group }) => plain(group),
  SetCurrentBaseGroup({ params, person, session }) {
    const chosen = groupsOf(person).find(({ GroupId }) => GroupId === params.GroupId)
    if (!chosen) throw refuse('您不是该群组的成员！')
    // Group and person change together: each group has its own record of the person under the same
    // id, and later calls need the matching one.
    session.group = chosen
    session.person = persons(chosen).get(person.PersonnelId)
  },
})
