import type { CustomForm, PageInput } from './customForm'
import type { Item, Row } from './definition'

/** The models that have each page. A table that names another one means the first. */
const models = { addInfoPage: [1, 2, 3], editInfoPage: [1, 2, 3], detail: [1, 3], apps: [1] }

const pathOf = (name: keyof typeof models, { page }: Item) =>
  `/pages/custom/model${models[name].find((model) => model === page) ?? 1}/${name}`

export const keyOf = ({ idname }: Item, row: Row): string | undefined => (idname ? row[idname] : undefined)

/** Lets the user add a record, which its page saves; a table hears of each, without it where the answer lacks its key. */
export const addRecord = ({ page, keys }: CustomForm, table: Item, added: (row?: Row) => unknown) =>
  page.open(pathOf('addInfoPage', table), {
    query: { pageCode: table.addpage },
    send: { params: { extends: keys } satisfies PageInput },
    on: { added: (row?: Row) => added(row && keyOf(table, row) ? row : undefined) },
  })

export interface Changes {
  updated(row: Row): unknown
  removed(): unknown
}

/** Lets the user change or delete a record, which its page saves. */
export function editRecord({ page, keys }: CustomForm, table: Item, row: Row, { updated, removed }: Changes) {
  const id = keyOf(table, row)
  // without a key a save would add another record
  if (!id) return
  const key = { [table.idname]: id }
  page.open(pathOf('editInfoPage', table), {
    query: { pageCode: table.editpage },
    send: { params: { extends: { ...keys, ...key }, id } satisfies PageInput },
    // the server's answer may lack the key
    on: { updated: (answer: Row) => updated({ ...answer, ...key }), removed },
  })
}

/** Shows a record on the first page that its table names. */
export function showRecord({ page, keys }: CustomForm, table: Item, row: Row) {
  const id = keyOf(table, row)
  const send = { params: { extends: keys, id } satisfies PageInput }
  if (!id) return
  if (table.detailpage) page.open(pathOf('detail', table), { query: { pageCode: table.detailpage }, send })
  else if (table.appspage) page.open(pathOf('apps', table), { query: { pageCode: table.appspage }, send })
  else if (table.link) page.open(table.link.replaceAll('{0}', encodeURIComponent(id)))
}
