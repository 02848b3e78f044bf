import type { Call } from './api'
import { persons } from './persons'
import { dateTime } from './store'

/** When each person last looked at a record, by id; the latest stand last. */
export type Views = Map<string, string>

export function noteView(views: Views, { person: { PersonnelId } }: Call) {
  views.delete(PersonnelId)
  views.set(PersonnelId, dateTime())
}

/** Those who have looked, the latest first, and after them those of the `expected` who have not yet. */
export function browsingHistory(views: Views, { group }: Call, expected: string[]) {
  const members = new Map(persons(group).all.map((person) => [person.PersonnelId, person]))
  return [...new Set([...[...views.keys()].reverse(), ...expected])].map((id) => {
    const { PersonnelId, LocationName, AvatarUrl, GroupName, Phone } = members.get(id)!
    return { PersonnelId, LocationName, AvatarUrl, GroupName, Phone, BrowsingDate: views.get(id) }
  })
}
