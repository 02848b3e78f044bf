// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { faultOf } from '@/components/forms/fields'
import { editable, propertyNames, toRequest, type Company } from './company'
import { companyFields } from './companyFields'

/**
 * Fills the required fields, so a case below shows only the faults that its own change brings in.
 * Lng and EnterpriseProperty are 0 here, and the first case, which changes nothing, expects no
 * fault: zero counts as filled in.
 */
const company: Company = {
  GroupCompanyId: 'company',
  CompanyName: '沐澜精细化工有限公司',
  Industry: { Id: '9001', Name: '化学原料和化学制品制造业' },
  Industrys: [],
  Classify: { Id: 'class', Name: '一般企业' },
  AdministrativeRegion: { Id: 'region', Name: '泰兴市' },
  EnterpriseProperty: 0,
  EnterpriseScale: { Id: '35001', Name: '大型' },
  RegisterDate: '1987-03-12 00:00:00',
  Incorporator: '张伟',
  UnifiedSocialCreditCode: '91321283MA12345678',
  Location: { Location: '滨江路1号', Lng: 0, Lat: 51.48 },
  RegisteredAddress: '滨江路1号',
  BusinessScope: '化工产品生产',
  Persons: [{ PersonnelId: 'person', LocationName: '王建国', GroupId: 'group' }],
  DataStatus: 0,
  CanEdit: true,
}

/**
 * A field without a fault turns into an empty list, which flatMap drops, so the first element is
 * the fault of the earliest field, or undefined.
 */
const firstFault = (company: Partial<Company>) =>
  companyFields.flatMap((field) => faultOf(field, company, false) ?? [])[0]

// The second row breaks two fields and expects only the name's message, because the name stands
// first in the list. A region with a Name but no Id still counts as not chosen.
it.each<[Partial<Company>, string | undefined]>([
  [{}, undefined],
  [{ CompanyName: ' ', Industry: undefined }, '请输入单位名称'],
  [{ AdministrativeRegion: { Name: '泰兴市' } }, '请选择行政区名称'],
  [{ EnterpriseProperty: undefined }, '请选择性质'],
  [{ TelNo: '0523-87654321', ContactTelNo: '13900000001' }, undefined],
  [{ TelNo: '87654321' }, '请输入正确的固定电话'],
  [{ ContactTelNo: '139' }, '请输入正确联系人电话'],
  [{ Location: { Location: '', Lng: 0, Lat: 0 } }, '请输入单位地址'],
  [{ Location: null }, '请输入单位地址'],
])('finds the first fault of a company with %o', (change, fault) => {
  expect(firstFault({ ...company, ...change })).toBe(fault)
})

it('begins a new company with its name', () => expect(firstFault(editable())).toBe('请输入单位名称'))

// The mask is 49: bits 0, 4 and 5.
it('names the properties in a mask', () => expect(propertyNames(1 | 16 | 32)).toBe('国有企业、上市公司、发债企业'))

it('sends what the server keeps, and of the files only new ones', () => {
  // One file of each sort: saved already, new with a FileId, and new with only a local uri.
  const Files = [
    { FileId: 'saved', FileInModule: 0, FileName: '营业执照.pdf' },
    { FileId: 'document', FileInModule: 2, FileName: '许可证.pdf', IsNew: true },
    { uri: 'blob:photo', FileName: '大门.jpg', IsNew: true },
  ]
  const [{ Json }, photos] = toRequest(editable({ ...company, Files }))

  expect(photos).toEqual([{ uri: 'blob:photo', name: '大门.jpg' }])
  // toEqual treats an undefined property like a missing one, so these two lines demand that the
  // key is absent from the JSON.
  expect(JSON.parse(Json)).toEqual({
    ...company,
    DataStatus: undefined,
    CanEdit: undefined,
    EnterpriseScale: '35001',
    RegisterDate: '1987-03-12',
    Files: { Files: [{ FileId: 'document', FileInModule: 2 }], Removes: [] },
    Persons: [{ PersonnelId: 'person', GroupId: 'group' }],
  })
})
