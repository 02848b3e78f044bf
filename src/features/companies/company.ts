import type { Paging } from '@/components/lists/usePagedList'
import type { Named } from '@/core/records'
import type { PersonReference, Place } from '@/components/forms/pick'
import { getNewFiles, type FileRecord } from '@/components/photos/fileList'
import { utility } from '@/core/utility'
import { validation, type FieldRule } from '@/core/validation'
import type { CompanyRow } from '@/pickers/records'

/** A company of the group's register. One that was entered with its name alone has nothing else. */
export interface Company extends CompanyRow {
  Industrys?: Named[] | null
  Classify?: Partial<Named> | null
  AdministrativeRegion?: Partial<Named> | null
  /** The bits of its `properties`. */
  EnterpriseProperty?: number | null
  EnterpriseScale?: Partial<Named> | null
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

const properties = ['国有企业', '民营企业', '外资企业', '集体企业', '上市公司', '发债企业'].map((text, place) => ({
  text,
  value: 1 << place,
}))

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
  return {
    ...utility.clone(company ?? blank),
    RegisterDate: company?.RegisterDate?.slice(0, 10) ?? '',
    Files: (company?.Files ?? []).map((file) => ({ ...file, OptionPerm })),
  }
}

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

const needs = (prop: string, requiredMsg: string): FieldRule => ({ prop, requiredMsg })

const rules: FieldRule[] = [
  needs('CompanyName', '请输入单位名称'),
  needs('Industry.Id', '请选择主要行业类别'),
  needs('Classify.Id', '请选择单位类型'),
  needs('AdministrativeRegion.Id', '请选择行政区名称'),
  needs('EnterpriseProperty', '请选择性质'),
  needs('EnterpriseScale.Id', '请选择企业规模'),
  needs('RegisterDate', '请选择成立日期'),
  needs('Incorporator', '请输入企业法人'),
  { prop: 'TelNo', telno: true, telnoMsg: '请输入正确的固定电话', ignoreEmpty: true },
  needs('UnifiedSocialCreditCode', '请输入统一社会信用代码'),
  { prop: 'ContactTelNo', phoneOrTel: true, phoneOrTelMsg: '请输入正确联系人电话', ignoreEmpty: true },
  needs('Location.Location', '请输入单位地址'),
  needs('Location.Lng', '请输入经度'),
  needs('Location.Lat', '请输入纬度'),
  needs('RegisteredAddress', '请输入注册地址'),
  needs('BusinessScope', '请输入经营范围'),
]

/** The message of the first thing that is missing or wrong. */
export const faultOf = (company: Partial<Company>) => validation.checkObject(company, rules)

/** What a save sends: the company as JSON text, and new photos beside it. */
export function toRequest(company: Partial<Company>) {
  const { Files, UploadFiles } = getNewFiles(company.Files)
  const { Location, Lat, Lng } = company.Location ?? {}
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

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/GroupCompany/UpdateCompany': CompanyRow
    '/uni/GroupCompany/AddCompany': CompanyRow
    '/uni/GroupCompany/CanAutoAdd': boolean
    '/uni/GroupCompany/GetCompanys': Paging<CompanyRow>
    '/uni/GroupCompany/GetGroupCompanyDetail': Company
    '/uni/GroupCompany/HasPerm': boolean
  }
}
