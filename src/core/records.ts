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

/** Fields by their names, and no list, date or file. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  Object.prototype.toString.call(value) === '[object Object]'
