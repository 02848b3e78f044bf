/* What records of all kinds have in them. */

/** How a record names another one: an area, a post, an entry of a code list. */
export interface Named {
  Id: string
  Name: string
}

export interface Period {
  StartDate: string
  EndDate: string
}
