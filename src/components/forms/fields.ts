import type { Named, Period } from '@/core/records'
import type { Choice, DateQuestion } from '@/platform/dialogs'
import { AffStatus } from '@/core/enums'
import { formatDate } from '@/core/format'
import { utility } from '@/core/utility'
import type { Page } from '@/platform/page'
import { orderDates } from './orderDates'
import {
  pickArea,
  pickCompany,
  pickDepartment,
  pickDepartments,
  pickLabel,
  pickLabels,
  pickPerson,
  pickPersons,
  pickPlace,
  pickProcess,
  pickProject,
  pickProjects,
  pickText,
  pickWorkloadUnit,
  type Company,
  type Department,
  type Label,
  type PersonReference,
  type Place,
  type Process,
  type Project,
  type TextInput,
} from './pick'

/** One line of a form over a record. */
export interface Field {
  /** Stands over the line, where a new part of the form begins; an empty one is only a gap. */
  heading?: string
  label: string
  /**
   * Where the value lies in the record: a field, or a path such as "PlanDate.StartDate". Where the record has only some
   * parts of it, side by side, the place of each: { AffairId: 'ProjectId', AffName: 'ProjectName' }.
   */
  key: string | Record<string, string>
  /** One of the kinds below, a control in the line itself, or what only this form has. An amount is never below zero. */
  kind: KindName | 'typed' | 'number' | 'amount' | 'switch' | 'chips' | Kind<any>
  placeholder?: string
  /** Marked with an asterisk; a chosen chip stays chosen. While it is missing, the form isn't sent. */
  required?: boolean
  /** Nor is a draft. */
  always?: boolean
  /** An asterisk that asks for nothing. */
  marked?: boolean
  /** What the line says while its value is missing, if not the placeholder. */
  missing?: string
  /** What is wrong with a value. */
  wrong?: (value: any, record: any) => string | undefined
  fixed?: boolean
  /** The id of a text of the server that explains the label. Only a line without an editor of its own has room for it. */
  explain?: string
  /** Left out of the form while it gives false. */
  shown?: () => boolean
  /** Told of a new value once it stands in the record. */
  changed?: (value: any, record: any) => void
  /** Of a text. */
  maxlength?: number
  /** Of a text or a choice: what stands over it where it is typed or chosen. A text has its label there if there is none. */
  title?: string
  /** Of what is typed: the keys that the phone offers for it, where those aren't letters. */
  keyboard?: TextInput['keyboard']
  /** Of a text that may run over many lines: it stands below the label, with how much of its room it takes. */
  long?: boolean
  /** Of a date. Its `value` is where the user begins while there is none. */
  date?: DateQuestion
  /** Of a choice or of chips: the record keeps the `value` of the chosen one. */
  options?: readonly { title: string; value: unknown }[]
  /** Of chips: any number of them can be chosen; the record keeps a list. */
  several?: boolean
  /** Of chips: a tap on the chosen one does not take it back, although the line may be left empty. */
  stays?: boolean
  /** The unit behind a number. */
  unit?: string
  /** Of projects: which ones there are to choose from, by the server's number. */
  range?: number
}

/** A line that shows its value as text and is edited on a tap. */
export interface Kind<Value = unknown> {
  /** How the value reads. */
  text(value: Value, field: Field): string | undefined
  /** Lets the user change it, or only leads somewhere: without an answer the value stays. */
  edit(page: Page, value: Value | undefined, field: Field): Promise<Value | void> | void
}

const kind = <Value>(text: Kind<Value>['text'], edit: Kind<Value>['edit']): Kind<Value> => ({ text, edit })

/** How a list of items reads, by the name of each. */
export const names =
  <Item>(name: (item: Item) => string) =>
  (items: Item[]) =>
    items.map(name).join('、')

type KindName = keyof typeof kinds

const kinds = {
  text: kind<string>(
    (text) => text,
    (page, value, { label, title = label, placeholder, maxlength, keyboard, long }) =>
      pickText(page, { title, value, placeholder, maxlength, keyboard, long }),
  ),
  date: kind<string>(
    // servers write midnight behind a day
    (text, { date }) => utility.dateMinutes(text).slice(0, date?.type === 'minute' ? 16 : 10),
    async (page, value, { date }) => (await page.pickDate({ ...date, value: value || date?.value })).result,
  ),
  choice: kind<unknown>(
    (value, { options }) => options?.find((option) => option.value === value)?.title,
    async (page, _, { options = [], title }) =>
      (await page.choose(options as (Choice & { value: unknown })[], { title })).value,
  ),
  person: kind<PersonReference>((person) => person.LocationName, pickPerson),
  persons: kind<PersonReference[]>(
    names((person) => person.LocationName),
    pickPersons,
  ),
  department: kind<Department>((department) => department.GroupName, pickDepartment),
  departments: kind<Department[]>(
    names((department) => department.GroupName),
    (page) => pickDepartments(page),
  ),
  project: kind<Project>(
    (project) => project.AffName,
    (page, _, { range }) => pickProject(page, { Range: range }),
  ),
  openProject: kind<Project>(
    (project) => project.AffName,
    (page, _, { range = 0 }) =>
      pickProject(page, { Range: range }, [AffStatus.Underway, AffStatus.NotStart, AffStatus.Deferred]),
  ),
  projects: kind<Project[]>(
    names((project) => project.AffName),
    (page, value, { range }) => pickProjects(page, value, { Range: range }),
  ),
  company: kind<Company>(
    (company) => company.CompanyName,
    (page) => pickCompany(page),
  ),
  label: kind<Label>((label) => label.LabelName, pickLabel),
  labels: kind<Label[]>(
    names((label) => label.LabelName),
    pickLabels,
  ),
  area: kind<Named | null>(
    (area) => area?.Name,
    // who needs one keeps it: the picker's "重置" takes it away
    async (page, area, { required, always }) => (await pickArea(page, area)) ?? (required || always ? undefined : null),
  ),
  process: kind<Process>(
    (process) => process.TemplateName,
    (page) => pickProcess(page),
  ),
  place: kind<Place>((place) => place.Location, pickPlace),
  workloadUnit: kind<string>((unit) => unit, pickWorkloadUnit),
}

/** How a line shows and changes its value; nothing for those with a control of their own. */
export const kindOf = ({ kind }: Field) =>
  (typeof kind === 'object' ? kind : kinds[kind as KindName]) as Kind<any> | undefined

export const fields = (list: Field[]) => list

/** Nothing, a text or list without content, or a record that has no name to show. */
function isEmpty(value: unknown, field: Field) {
  if (value === undefined || value === null || value === '') return true
  if (Array.isArray(value)) return !value.length
  // a 0 may read as nothing, such as that of no mark among several
  if (typeof value === 'number') return false
  const kind = kindOf(field)
  return !`${(kind ? kind.text(value, field) : value) ?? ''}`.trim()
}

/** What keeps the form from being sent, or a draft of it from being saved. */
export function faultOf(field: Field, record: object, isDraft: boolean) {
  const { required, always, fixed, missing, wrong, shown } = field
  if (fixed || shown?.() === false) return
  const value = readField(record, field)
  if (!isEmpty(value, field)) return wrong?.(value, record)
  return always || (required && !isDraft) ? (missing ?? placeholderOf(field)) : undefined
}

/** It is typed in the line itself. */
export const isTyped = ({ kind }: Field) => kind === 'typed' || kind === 'number' || kind === 'amount'

export function placeholderOf(field: Field) {
  const { placeholder, label, kind } = field
  return placeholder ?? (kind === 'text' || isTyped(field) ? `请输入${label}` : `请选择${label}`)
}

/**
 * What counts as a number of what was typed: digits, one point, and a minus before them where it may be negative. Chinese
 * keyboards may write them wide, and among letters a Chinese full stop is easily taken for the point.
 */
export function readNumber(typed: string, kind: Field['kind']) {
  const text = typed.replace(/[－．０-９]/g, (wide) => wide.normalize('NFKC'))
  const digits = text
    .replace('。', '.')
    .replace(/[^\d.]/g, '')
    .replace(/(\..*?)\..*/, '$1')
  return kind === 'number' && text.startsWith('-') ? `-${digits}` : digits
}

export const readField = (record: object, { key }: Field): any =>
  typeof key === 'string'
    ? utility.getObjValue(record, key)
    : Object.fromEntries(Object.entries(key).map(([part, place]) => [part, utility.getObjValue(record, place)]))

export function writeField(record: object, { key, changed }: Field, value: any) {
  if (typeof key === 'string') utility.setObjValue(record, key, value, true)
  else
    for (const [part, place] of Object.entries(key)) utility.setObjValue(record, place, value ? value[part] : '', true)
  changed?.(value, record)
}

/** The line of whoever has a role in a record. Only who it is changes there: what else the record has of the person stays. */
export const personField = (role: string, label: string, required = true): Field => ({
  label,
  key: { PersonnelId: `${role}.PersonnelId`, LocationName: `${role}.LocationName` },
  kind: 'person',
  required,
})

/** The line of one end of a planned or actual period. A pick keeps both ends in order, as `orderDates` does. */
export function dateField(
  period: 'PlanDate' | 'ActDate',
  end: keyof Period,
  fill: Parameters<typeof orderDates>[2],
  { changed, ...field }: Pick<Field, 'label' | 'placeholder' | 'required' | 'fixed' | 'changed'>,
): Field {
  return {
    ...field,
    key: `${period}.${end}`,
    kind: 'date',
    date: { type: 'minute', value: formatDate(new Date(), 'yyyy-MM-dd') },
    changed(value, record) {
      orderDates(record[period], end, fill)
      changed?.(value, record)
    },
  }
}

/** The two dates of a filter, kept in order; `fill` as `orderDates` takes it. */
export const dateRange = (
  heading: string,
  labels = ['开始日期', '结束日期'],
  fill?: Parameters<typeof orderDates>[2],
): Field[] => [
  {
    heading,
    label: labels[0]!,
    key: 'StartDate',
    kind: 'date',
    placeholder: '请选择开始时间',
    changed: (_, range) => orderDates(range, 'StartDate', fill),
  },
  {
    label: labels[1]!,
    key: 'EndDate',
    kind: 'date',
    changed: (_, range) => orderDates(range, 'EndDate', fill),
  },
]
