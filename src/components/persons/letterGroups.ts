import type { GroupPersons } from './useGroupPersons'

/**
 * The persons under their letters. A search leaves those whose name holds its text. `missing` counts the persons of a
 * letter that are still on their way, `before` the rows above it.
 */
export function letterGroups({ persons, letters }: GroupPersons, search = '') {
  let place = 0
  let before = 0
  return letters.map(({ Initial, RecordCount }) => {
    const here = persons.slice(place, (place += RecordCount))
    const group = {
      letter: Initial,
      rows: search ? here.filter(({ LocationName }) => LocationName.includes(search)) : here,
      missing: search ? 0 : RecordCount - here.length,
      before,
    }
    before += group.rows.length
    return group
  })
}
