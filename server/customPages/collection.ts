import { utility } from '@/core/utility'
import { readDefinition, type Item, type PageSettings, type Row } from '@/features/customPages/definition'
import { FileInModule } from '@/core/enums'
import { companies } from '../account/companies'
import { refuse, type Call } from '../lib/api'
import { codeNameOf } from '../lib/basicCodes'
import { saveFiles } from '../lib/files'
import type { Group } from '../lib/organisation'
import { idOf } from '../lib/store'
import { definedPages, listOf, type Request } from './definedPages'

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
  pages: Record<string, PageSettings>
}

/** Defines the pages of records of one kind. What a save sends is kept by what the page's definition says of it. */
export function collection({ key, only, records, matches = () => true, pages }: Collection) {
  const find = (group: Group, id: string) => (only ? records(group).all[0]! : records(group).get(id))

  for (const [code, definition] of Object.entries(pages)) {
    const { fields } = readDefinition(definition)
    definedPages[code] = {
      definition,
      query: ({ group }, request) =>
        listOf(
          records(group).all.filter((row) => matches(row, request)),
          request,
        ),
      record: ({ group }, id) => find(group, id),
      save(call, request) {
        if (only || request[key]) return keep(call, find(call.group, request[key]), request, fields)
        return records(call.group).add(keep(call, {}, request, fields))
      },
      remove: ({ group }, id) => void records(group).remove(id),
    }
  }
}

let made = 0

/** How what a save sends becomes what a record holds, where it is not the same. */
const stored: Record<string, (call: Call, sent: any, old: any, item: Item) => unknown> = {
  basiccode: (_, sent) => (typeof sent === 'string' ? { Id: sent, Name: sent && codeNameOf(sent) } : sent),
  company({ group }, sent) {
    const id = typeof sent === 'string' ? sent : sent.Id
    return id ? companies(group).get(id) : { GroupCompanyId: '', CompanyName: sent.Name ?? '' }
  },
  files: (call, sent, old) => saveFiles(call, old ?? [], FileInModule.None, sent),
  imgs: (call, sent, old) => saveFiles(call, old ?? [], FileInModule.None, sent),
  table(call, { Adds, Updates, Removes }, old: Row[] = [], { name, idname: key, rows: pages }) {
    const idname = key || 'Id'
    const rows = old.filter((row) => !Removes.includes(row[idname]))
    const { fields = [] } = pages?.edit ?? {}
    for (const sent of Updates) {
      const row = rows.find((row) => row[idname] === sent[idname])
      if (!row) throw refuse('记录已被他人删除，请刷新后重试！')
      keep(call, row, sent, fields, true)
    }
    for (const sent of Adds) rows.push(keep(call, { [idname]: idOf(name, ++made) }, sent, fields, true))
    return rows
  },
}

function keep(call: Call, row: Row, sent: Request, fields: readonly Item[], isRow = false): Row {
  const changed: Row = isRow ? { ...sent } : {}
  for (const item of fields) {
    const { name, ctrtype, yearname, monthname } = item
    if (ctrtype === 'month' && !isRow) {
      changed[name] = sent[yearname] ? `${sent[yearname]}-${sent[monthname]}` : ''
      continue
    }
    let value = utility.getObjValue<any>(sent, name)
    if (value === undefined) continue
    // a company that was typed in comes beside an empty id
    if (ctrtype === 'company' && !value) {
      const isTaken = fields.some((other) => other.name === `${name}Name`)
      value = { Id: '', Name: sent[isTaken ? `${name}.Name` : `${name}Name`] }
    }
    const toStored = stored[ctrtype]
    changed[name] = toStored ? toStored(call, value, utility.getObjValue(row, name), item) : value
  }
  for (const [name, value] of Object.entries(changed)) utility.setObjValue(row, name, value, true)
  return row
}
