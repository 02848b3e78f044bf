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
export const browsingHistory = (views: Views, { group }: Call, expected: string[]) =>
  [...new Set([...[...views.keys()].reverse(), ...expected])].map((id) => {
    const { LocationName, AvatarUrl, GroupName, Phone } = persons(group).get(id)
    return { LocationName, AvatarUrl, GroupName, Phone, BrowsingDate: views.get(id) }
  })
