interface PersonPicker {
  /** One person only, until the opener says otherwise. */
  radio?: boolean
  /** The search field filters the lists instead of opening the search page. */
  filters?: boolean
  wholeDepartments?: boolean
}

/** The pages that pick persons. */
export const personPickers: Record<string, PersonPicker> = {
  '/pages/common/person/select': {},
  '/pages/common/dianjiantoyong/ryxz/ryxz': { radio: true },
  '/pages/common/dianjiantoyong/rydx/rydx': { filters: true, wholeDepartments: true },
}
