import type { GroupPersons } from './useGroupPersons'

/**
 * The persons under their letters. A search leaves those whose name holds its text. `place` is where a letter begins in
 * the list, `missing` counts its persons that are still on their way, `before` the rows above it.
 */
export function letterGroups({ persons, letters }: Pick<GroupPersons, 'persons' | 'letters'>, search = '') {
  let place = 0
  let before = 0
  return letters.map(({ Initial, RecordCount }) => {
    const here = persons.slice(place, place + RecordCount).flat()
    const group = {
      letter: Initial,
      place,
      rows: search ? here.filter(({ LocationName = '' }) => LocationName.includes(search)) : here,
      missing: search ? 0 : RecordCount - here.length,
      before,
    }
    place += RecordCount
    before += group.rows.length
    return group
  })
}
