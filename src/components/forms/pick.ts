import type { Named } from '@/core/records'
import type { Page } from '@/platform/page'

/*
 * The pickers that forms, filters and menus open, each with what it takes and gives. A user who goes back keeps what was
 * there: then what waits for the answer does not go on. `null` is an answer, too: the user chose to have nothing.
 */

/** A person, as the records of both servers name one. */
export interface PersonReference {
  PersonnelId: string
  LocationName: string
}

/** A role that is still free, as the servers take it. */
export const nobody = () => ({ PersonnelId: '', GroupId: '', LocationName: '' })

/** Persons as the servers take several: by their ids alone. */
export const toIds = (persons: PersonReference[]) => persons.map(({ PersonnelId }) => ({ PersonnelId }))

/** A person as the answers of the person pages name one. */
export interface PersonChoice {
  id: string
  name: string
}

const toReference = ({ id, name }: PersonChoice): PersonReference => ({ PersonnelId: id, LocationName: name })

const personPicker = '/pages/common/person/select'

/** Who is marked at start, by the names that the record has: some may have left the group since. */
const marks = (persons: Partial<PersonReference>[]) => ({
  selects: persons.map(({ PersonnelId }) => PersonnelId),
  named: persons.map(({ PersonnelId, LocationName }) => ({ id: PersonnelId, name: LocationName })),
})

export async function pickPerson(page: Page, current?: Partial<PersonReference> | null) {
  const person_select_params = { radio: true, ...marks(current?.PersonnelId ? [current] : []) }
  return toReference(await page.pick<PersonChoice>(personPicker, { send: { person_select_params } }))
}

/** What narrows a list begins with nobody marked: whoever confirms that takes the condition away, and it is null. */
export async function pickPersonOrNone(page: Page) {
  const send = { person_select_params: { radio: true, canEmpty: true } }
  const choice = await page.pick<PersonChoice | null>(personPicker, { send })
  return choice && toReference(choice)
}

export async function pickPersons(page: Page, current?: Partial<PersonReference>[] | null) {
  const person_select_params = { radio: false, ...marks(current ?? []) }
  return (await page.pick<PersonChoice[]>(personPicker, { send: { person_select_params } })).map(toReference)
}

/** A text that is typed on a page of its own. */
export interface TextInput {
  title: string
  value?: string | null
  placeholder?: string
  maxlength?: number | null
  /** What the phone offers for typing, where it isn't letters. */
  keyboard?: 'numeric' | 'decimal' | 'tel' | 'email'
  /** Enter begins a new line, instead of ending the text. */
  long?: boolean
}

export const pickText = (page: Page, input: TextInput) =>
  page.pick<string>('/pages/common/input_page/input_page', {
    // records may have a number where a text is typed
    send: { input: { ...input, value: `${input.value ?? ''}` } },
  })

export interface Project {
  AffairId: string
  AffName: string
}

export const pickProject = (page: Page, query?: { Range?: number }, status?: number[]) =>
  page.pick<Project>('/pages/common/select_project/select_project', { query, send: { params: { status } } })

export const pickProjects = (page: Page, current?: Project[] | null, query?: { Range?: number }) =>
  page.pick<Project[]>('/pages/common/select_project/select_multi_project', { query, send: { params: current ?? [] } })

/** The companies of the group's records have more fields than these. */
export interface Company {
  GroupCompanyId: string
  CompanyName: string
}

/** With `selectComplated` only companies that have an industry can be chosen. */
export const pickCompany = <Row extends Company>(page: Page, title?: string, selectComplated?: boolean) =>
  page.pick<Row>('/pages/common/select_unit/select_unit', { send: { params: { title, selectComplated } } })

interface CompanyQuestion {
  /** What the company is to the record, such as "受检方". */
  title: string
  /** What stands over both ways to it, if not that. */
  heading?: string
  /** The entry that leads to the group's companies. */
  choice?: string
  /** Of the text page. */
  placeholder?: string
  /** Where it is chosen among something else. */
  pick?: () => Promise<Company>
}

/** A company of the group's records, or a name that is typed and has no id yet. */
export async function pickOrTypeCompany<Row extends Company>(
  page: Page,
  {
    title,
    heading = title,
    choice = `${title}选择`,
    placeholder = `请确保数据规范，手动填写的${title}会直接加入单位库`,
    pick = () => pickCompany<Row>(page, `请选择${title}`),
  }: CompanyQuestion,
  current?: Partial<Company> | null,
): Promise<Row | Company> {
  if ((await page.choose([choice, '手动输入'], { title: heading })) === choice) return pick()
  const CompanyName = await pickText(page, { title, value: current?.CompanyName, placeholder })
  return { GroupCompanyId: '', CompanyName }
}

export interface Label {
  LabelId: string
  LabelName: string
}

export const pickLabel = (page: Page, current?: Partial<Label> | null) =>
  page.pick<Label>('/pages/common/select_label/select_label_single', { send: { params: current ?? {} } })

export const pickLabels = (page: Page, current?: Label[] | null) =>
  page.pick<Label[]>('/pages/common/select_label/select_label', { send: { params: current ?? [] } })

export interface Department {
  GroupId: string
  GroupName: string
}

export const pickDepartment = (page: Page, current?: Partial<Department> | null) =>
  page.pick<Department>('/pages/common/bmxz/bmxz1', { send: { params: { GroupId: current?.GroupId } } })

/** For what narrows a list, as `pickPersonOrNone`. */
export const pickDepartmentOrNone = (page: Page) =>
  page.pick<Department | null>('/pages/common/bmxz/bmxz1', { send: { params: { canEmpty: true } } })

/** Up to five, and single persons among them, whose ids and names stand in the same fields. */
export const pickDepartments = (page: Page) => page.pick<Department[]>('/pages/common/bmxz/bmxz1_multiple')

/** An area of the plant; null after "重置". */
export const pickArea = (page: Page, current?: Partial<Named> | null) =>
  page.pick<Named | null>('/pages/common/dianjiantoyong/qyxz/qyxz', { send: { params: { selected: current?.Id } } })

/** A post, such as those that look at check items; for what narrows a list, as `pickPersonOrNone`. */
export const pickPostOrNone = (page: Page) =>
  page.pick<Named | null>('/pages/common/bmxz/gwxz', { send: { params: { canEmpty: true } } })

export interface Place {
  Location: string
  Lat?: number
  Lng?: number
}

export const pickPlace = (page: Page, current?: Place | null) =>
  page.pick<Place>('/pages/common/selectMap/selectMap', { send: { params: current ?? {} } })

/** The way of an application through its approvers. The free one has no id, and its applicant names the approver. */
export interface Process {
  TemplateId: string
  TemplateName: string
  Approvers: PersonReference[]
}

/** Among the processes of a kind of application, or among those that belong to none. */
export const pickProcess = (page: Page, TemplateConfigId?: string) =>
  page.pick<Process>('/pages/index/approve/general_selectionprocess_page/general_selectionprocess_page', {
    query: { TemplateConfigId },
  })

export const pickWorkloadUnit = (page: Page) => page.pick<string>('/pages/common/select_workload/select_workload')
