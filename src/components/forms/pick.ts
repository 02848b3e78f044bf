import type { Page } from '@/platform/page'

/*
 * The pickers that forms, filters and menus open, each with what it takes and gives. A user who goes back keeps what was
 * there: then what waits for the answer does not go on.
 */

/** A person, as the records of both servers name one. */
export interface PersonReference {
  PersonnelId: string
  LocationName: string
}

/** A person as the answers of the person pages name one. */
export interface PersonChoice {
  id: string
  name: string
}

const toReference = ({ id, name }: PersonChoice): PersonReference => ({ PersonnelId: id, LocationName: name })

const personPicker = '/pages/common/person/select'

export async function pickPerson(page: Page, current?: Partial<PersonReference> | null) {
  const person_select_params = { radio: true, selects: current?.PersonnelId ? [current.PersonnelId] : [] }
  return toReference(await page.pick<PersonChoice>(personPicker, { send: { person_select_params } }))
}

export async function pickPersons(page: Page, current?: Partial<PersonReference>[] | null) {
  const person_select_params = { radio: false, selects: (current ?? []).map(({ PersonnelId }) => PersonnelId) }
  return (await page.pick<PersonChoice[]>(personPicker, { send: { person_select_params } })).map(toReference)
}

export const pickText = (
  page: Page,
  input: { title: string; value?: string; placeholder?: string; maxlength?: number },
) => page.pick<string>('/pages/common/input_page/input_page', { send: { input } })

export interface Project {
  AffairId: string
  AffName: string
}

export const pickProject = (page: Page, query?: { Range?: number }, status?: number[]) =>
  page.pick<Project>('/pages/common/select_project/select_project', { query, send: { params: { status } } })

/** At least one; taking all away keeps what was there. */
export const pickProjects = (page: Page, current?: Project[] | null, query?: { Range?: number }) =>
  page.pick<Project[]>('/pages/common/select_project/select_multi_project', { query, send: { params: current ?? [] } })

export interface Company {
  GroupCompanyId: string
  CompanyName: string
}

export const pickCompany = (page: Page, title?: string) =>
  page.pick<Company>('/pages/common/select_unit/select_unit', { send: { params: { title } } })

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

export interface Place {
  Location: string
  Lat?: number
  Lng?: number
}

export const pickPlace = (page: Page, current?: Place | null) =>
  page.pick<Place>('/pages/common/selectMap/selectMap', { send: { params: current ?? {} } })

export const pickWorkloadUnit = (page: Page) => page.pick<string>('/pages/common/select_workload/select_workload')
