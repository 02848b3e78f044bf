/*
 * Describes a company record and carries it from the server into a form and back. editable makes
 * the working copy, from a stored company or from a blank one, and toRequest picks out of that
 * copy what a save sends, with new photos split off. The kinds of ownership live in one number as
 * bits, which two helpers turn into options for a picker or into one text. The block at the end
 * ties the company calls to the types of their answers.
 */
import type { Paging } from '@/components/lists/usePagedList'
import type { Named } from '@/core/records'
import type { PersonReference, Place } from '@/components/forms/pick'
import { getNewFiles, type FileRecord } from '@/components/photos/fileList'
import { utility } from '@/core/utility'
import type { CompanyRow } from '@/pickers/records'

/** A company of the group's register. One that was entered with its name alone has nothing else. */
export interface Company extends CompanyRow {
  Industrys?: Named[] | null
  Classify?: Partial<Named> | null
  AdministrativeRegion?: Partial<Named> | null
  /** The bits of its `properties`. */
  EnterpriseProperty?: number | null
  EnterpriseScale?: Partial<Named> | null
  /**
   * May carry a time, as in '1987-03-12 00:00:00'; the form works with the day alone.
   */
  RegisterDate?: string | null
  TelNo?: string
  OrganizationCode?: string
  Contact?: string
  ContactTelNo?: string
  RegisteredAddress?: string
  Postcode?: string
  Fax?: string
  URL?: string
  Email?: string
  BusinessScope?: string
  Remark?: string
  Location?: Place | null
  Files?: FileRecord[] | null
  /** Who may see it; everybody where it names nobody. */
  Persons?: (PersonReference & { GroupId?: string })[] | null
  /** 0 in use, 1 deregistered. */
  DataStatus?: number
  CanEdit?: boolean
}

/**
 * The place in the list decides the bit: 国有企业 is 1, 上市公司 at place 4 is 16. Add new kinds at the
 * end only, since moving one changes what existing masks mean.
 */
const properties = ['国有企业', '民营企业', '外资企业', '集体企业', '上市公司', '发债企业'].map((text, place) => ({
  text,
  value: 1 << place,
}))

/**
 * A missing mask counts as 0 and selects nothing. A mask of 17 selects the options with 1 and 16;
 * bits that belong to no option are passed over.
 */
export const propertyOptions = (mask?: number | null) => ({
  datas: properties,
  selects: properties.filter(({ value }) => (mask ?? 0) & value),
})

export const propertyNames = (mask?: number | null) =>
  propertyOptions(mask)
    .selects.map(({ text }) => text)
    .join('、')

/** A company to be entered, or a copy of one to be changed. Its saved files can be deleted there. */
export function editable(company?: Company): Partial<Company> {
  const OptionPerm = { Detail: true, Classify: true, Delete: true }
  // The order matters: date and files come after the clone and replace what it brought. Each file
  // is spread into a new object, so the permissions don't land on the caller's records.
  return {
    ...utility.clone(company ?? blank),
    RegisterDate: company?.RegisterDate?.slice(0, 10) ?? '',
    Files: (company?.Files ?? []).map((file) => ({ ...file, OptionPerm })),
  }
}

/**
 * The entries have a Name but no Id, which the form takes as not chosen yet. Location and
 * EnterpriseProperty are left out and start undefined.
 */
const blank: Partial<Company> = {
  CompanyName: '',
  Industry: { Name: '' },
  Industrys: [],
  Classify: { Name: '' },
  AdministrativeRegion: { Name: '' },
  EnterpriseScale: { Name: '' },
  Incorporator: '',
  TelNo: '',
  OrganizationCode: '',
  UnifiedSocialCreditCode: '',
  Contact: '',
  ContactTelNo: '',
  RegisteredAddress: '',
  Postcode: '',
  Fax: '',
  URL: '',
  Email: '',
  BusinessScope: '',
  Remark: '',
  Persons: [],
}

/** What a save sends: the company as JSON text, and new photos beside it. */
export function toRequest(company: Partial<Company>) {
  const { Files, UploadFiles } = getNewFiles(company.Files)
  // Without a location all three stay undefined, and the JSON then holds an empty object for it.
  const { Location, Lat, Lng } = company.Location ?? {}
  // Fields are listed by name, so DataStatus, CanEdit and whatever else the record carries stay
  // behind. A field added to Company is not saved until it is added here too. Undefined values
  // vanish from the JSON, null ones remain.
  const Json = JSON.stringify({
    GroupCompanyId: company.GroupCompanyId,
    CompanyName: company.CompanyName,
    Industry: company.Industry,
    Industrys: company.Industrys,
    Classify: company.Classify,
    AdministrativeRegion: company.AdministrativeRegion,
    EnterpriseProperty: company.EnterpriseProperty,
    EnterpriseScale: company.EnterpriseScale?.Id,
    RegisterDate: company.RegisterDate,
    Incorporator: company.Incorporator,
    TelNo: company.TelNo,
    OrganizationCode: company.OrganizationCode,
    UnifiedSocialCreditCode: company.UnifiedSocialCreditCode,
    Contact: company.Contact,
    ContactTelNo: company.ContactTelNo,
    RegisteredAddress: company.RegisteredAddress,
    Postcode: company.Postcode,
    Fax: company.Fax,
    URL: company.URL,
    Email: company.Email,
    BusinessScope: company.BusinessScope,
    Remark: company.Remark,
    Location: { Location, Lat, Lng },
    // saved files that were removed are gone already
    Files: { Files, Removes: [] },
    Persons: company.Persons?.map(({ PersonnelId, GroupId }) => ({ PersonnelId, GroupId })) ?? [],
  })
  return [{ Json }, UploadFiles] as const
}

/**
 * Merges into the catalogue's interface at compile time and leaves nothing at run time.
 */
declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/GroupCompany/AddCompany': Company
    '/uni/GroupCompany/UpdateCompany': null
    '/uni/GroupCompany/CanAutoAdd': boolean
    '/uni/GroupCompany/GetCompanys': Paging<CompanyRow>
    '/uni/GroupCompany/GetGroupCompanyDetail': Company
    '/uni/GroupCompany/HasPerm': boolean
  }
}
