import type { Choice, DateQuestion } from '@/platform/dialogs'
import type { Page } from '@/platform/page'
import {
  pickDepartment,
  pickLabel,
  pickLabels,
  pickPerson,
  pickPersons,
  pickPlace,
  pickProject,
  pickText,
  pickWorkloadUnit,
  type Department,
  type Label,
  type PersonReference,
  type Place,
  type Project,
} from './pick'

/** One line of a form over a record. */
export interface Field {
  label: string
  /** Where the value lies in the record: a field, or a path such as "PlanDate.StartDate". */
  key: string
  kind: keyof typeof kinds | 'number' | 'switch' | 'chips'
  placeholder?: string
  required?: boolean
  fixed?: boolean
  /** Left out of the form while it gives false. */
  shown?: () => boolean
  /** Told of a new value once it stands in the record. */
  changed?: (value: any) => void
  /** Of a text. */
  maxlength?: number
  /** Of a date. */
  date?: DateQuestion
  /** Of a choice or of chips: the record keeps the `value` of the chosen one. */
  options?: readonly { title: string; value: unknown }[]
  /** The unit behind a number. */
  unit?: string
}

interface Kind<Value> {
  /** How the value reads. */
  text(value: Value, field: Field): string | undefined
  /** Lets the user change it. */
  edit(page: Page, value: Value | undefined, field: Field): Promise<Value>
}

const kind = <Value>(text: Kind<Value>['text'], edit: Kind<Value>['edit']): Kind<Value> => ({ text, edit })
const names =
  <Item>(name: (item: Item) => string) =>
  (items: Item[]) =>
    items.map(name).join('、')

/** The kinds that show their value as text and are edited on a tap. */
export const kinds = {
  text: kind<string>(
    (text) => text,
    (page, value, { label, placeholder, maxlength }) => pickText(page, { title: label, value, placeholder, maxlength }),
  ),
  date: kind<string>(
    (date) => date,
    async (page, value, { date }) => (await page.pickDate({ ...date, value })).result,
  ),
  choice: kind<unknown>(
    (value, { options }) => options?.find((option) => option.value === value)?.title,
    async (page, _, { options = [] }) => (await page.choose(options as (Choice & { value: unknown })[])).value,
  ),
  person: kind<PersonReference>((person) => person.LocationName, pickPerson),
  persons: kind<PersonReference[]>(
    names((person) => person.LocationName),
    pickPersons,
  ),
  department: kind<Department>((department) => department.GroupName, pickDepartment),
  project: kind<Project>(
    (project) => project.AffName,
    (page) => pickProject(page),
  ),
  label: kind<Label>((label) => label.LabelName, pickLabel),
  labels: kind<Label[]>(
    names((label) => label.LabelName),
    pickLabels,
  ),
  place: kind<Place>((place) => place.Location, pickPlace),
  workloadUnit: kind<string>((unit) => unit, pickWorkloadUnit),
}

export const fields = (list: Field[]) => list
