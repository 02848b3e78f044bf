/** A person of the group's list. */
export interface GroupPerson {
  PersonnelId: string
  LocationName: string
  /** The letter under which the list shows the person. */
  Initial: string
  AvatarUrl: string
  Job: string
  Phone: string
  GroupName: string
}

/** Where in the list, by pages of 20, the persons of each initial stand. */
export interface PersonsPageInfo {
  RecordCount: number
  PageCount: number
  Initials: {
    Initial: string
    RecordCount: number
    /** Pages count from 1, positions on them from 0. */
    Pages: { PageIndex: number; StartIndex: number; EndIndex: number }[]
  }[]
}

export const PAGE_SIZE = 20

export function indexPersons(persons: Pick<GroupPerson, 'Initial'>[]): PersonsPageInfo {
  const Initials: PersonsPageInfo['Initials'] = []
  persons.forEach(({ Initial }, place) => {
    let run = Initials.at(-1)
    if (!run || run.Initial !== Initial) Initials.push((run = { Initial, RecordCount: 0, Pages: [] }))
    run.RecordCount++

    const PageIndex = Math.floor(place / PAGE_SIZE) + 1
    const position = place % PAGE_SIZE
    const page = run.Pages.at(-1)
    if (page?.PageIndex === PageIndex) page.EndIndex = position
    else run.Pages.push({ PageIndex, StartIndex: position, EndIndex: position })
  })
  return { RecordCount: persons.length, PageCount: Math.ceil(persons.length / PAGE_SIZE), Initials }
}

/** A page of a list that may still grow to `total` persons; nothing while the page is not complete. */
export const pageOf = <T>(persons: T[], pageIndex: number, total?: number) =>
  persons.length >= pageIndex * PAGE_SIZE || persons.length === total
    ? persons.slice((pageIndex - 1) * PAGE_SIZE, pageIndex * PAGE_SIZE)
    : undefined
