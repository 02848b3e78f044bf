import { utility } from '@/core/utility'
import {
  itemsOf,
  type FormatterSetting,
  type Item,
  type PageDefinition,
  type Row,
} from '@/features/customPages/definition'
import { FileInModule } from '@/core/enums'
import { companies } from '../account/companies'
import { refuse, type Call } from '../lib/api'
import { codeNameOf } from '../lib/basicCodes'
import { saveFiles } from '../lib/files'
import type { Group } from '../lib/organisation'
import { idOf } from '../lib/store'
import { definedPages, listOf, type Request } from './definedPages'

type Definition = PageDefinition<FormatterSetting>

interface Records {
  all: Row[]
  get(id?: string): Row
  add(row: Row): Row
  remove(id?: string): Row
}

interface Collection {
  /** The member that holds a record's id. */
  key: string
  records(group: Group): Records
  /** There is one such record, which pages mean without naming it. */
  only?: boolean
  /** Whether a list that sends this has the record. */
  matches?(row: Row, request: Request): boolean
  /** By code: all pages that show or change these records. */
  pages: Record<string, Definition>
}

/** Defines the pages of records of one kind. What a save sends is kept by what the page's definition says of it. */
export function collection({ key, only, records, matches = () => true, pages }: Collection) {
  const find = (group: Group, id: string) => (only ? records(group).all[0]! : records(group).get(id))

  for (const [code, definition] of Object.entries(pages)) {
    definedPages[code] = {
      definition,
      query: ({ group }, request) =>
        listOf(
          records(group).all.filter((row) => matches(row, request)),
          request,
        ),
      record: ({ group }, id) => find(group, id),
      save(call, request) {
        if (only || request[key]) return keep(call, find(call.group, request[key]), request, definition)
        return records(call.group).add(keep(call, {}, request, definition))
      },
      remove: ({ group }, id) => void records(group).remove(id),
    }
  }
}

let made = 0

/** How what a save sends becomes what a record holds, where it is not the same. */
const stored: Record<string, (call: Call, sent: any, old: any, item: Item<any>, definition: Definition) => unknown> = {
  basiccode: (_, sent) => (typeof sent === 'string' ? { Id: sent, Name: sent && codeNameOf(sent) } : sent),
  company({ group }, sent) {
    const id = typeof sent === 'string' ? sent : sent.Id
    return id ? companies(group).get(id) : { GroupCompanyId: '', CompanyName: sent.Name ?? '' }
  },
  files: (call, sent, old) => saveFiles(call, old ?? [], FileInModule.None, sent),
  imgs: (call, sent, old) => saveFiles(call, old ?? [], FileInModule.None, sent),
  table(call, { Adds, Updates, Removes }, old: Row[] = [], { name = '', idname = 'Id' }, { listdetail }) {
    const rows = old.filter((row) => !Removes.includes(row[idname]))
    const page = listdetail?.[name] ?? {}
    for (const sent of Updates) {
      const row = rows.find((row) => row[idname] === sent[idname])
      if (!row) throw refuse('记录已被他人删除，请刷新后重试！')
      keep(call, row, sent, page, true)
    }
    for (const sent of Adds) rows.push(keep(call, { [idname]: idOf(name, ++made) }, sent, page, true))
    return rows
  },
}

function keep(call: Call, row: Row, sent: Request, definition: Definition, isRow = false): Row {
  const changed: Row = isRow ? { ...sent } : {}
  for (const item of itemsOf(definition)) {
    const { name, shadow, ctrtype = '', yearname = 'Year', monthname = 'Month' } = item
    if (!name || shadow) continue
    if (ctrtype === 'month' && !isRow) {
      changed[name] = sent[yearname] ? `${sent[yearname]}-${sent[monthname]}` : ''
      continue
    }
    let value = utility.getObjValue<any>(sent, name)
    if (value === undefined) continue
    // a company that was typed in comes beside an empty id
    if (ctrtype === 'company' && !value) value = { Id: '', Name: sent[`${name}Name`] }
    const toStored = stored[ctrtype]
    changed[name] = toStored ? toStored(call, value, utility.getObjValue(row, name), item, definition) : value
  }
  for (const [name, value] of Object.entries(changed)) utility.setObjValue(row, name, value, true)
  return row
}
