/*
 * Defines the pages of a chemicals register, with sample records per group, and a page for picking
 * the supplier. Nothing is exported: loading the module is what registers the pages, through the
 * two calls of `collection`. The form's supplier field opens the picking page by its code and
 * takes values from the rows listed there, so the two have to agree on member names.
 */
import type { ItemSettings, PageSettings } from '@/features/customPages/definition'
import { companies } from '../account/companies'
import { industries } from '../lib/basicCodes'
import { dice, table } from '../lib/store'
import { collection } from './collection'
import { tableBlock } from './definedPages'

type Field = ItemSettings

/**
 * The place in the list is the stored value: 液体 is 0, 气体 1, 固体 2. The last number of each sample
 * below refers to it, so the order is fixed.
 */
const states = ['液体', '气体', '固体'].map((text, value) => ({ text, value }))

const chemicals = table('ChemicalId', (group) => {
  const luck = dice('chemicals' + group.GroupId)
  const suppliers = companies(group).all.filter(({ Classify }) => Classify.Name === '供应商')
  // Each entry holds name, CAS number and state, parted by single spaces: '氮气 7727-37-9 1' becomes
  // a gas. A name with a space in it would push the other two out of place.
  const names =
    '甲醇 67-56-1 0|丙烯酸丁酯 141-32-2 0|氮气 7727-37-9 1|氢氧化钠 1310-73-2 2|盐酸 7647-01-0 0|过氧化苯甲酰 94-36-0 2|液氨 7664-41-7 1|甲苯 108-88-3 0|苯乙烯 100-42-5 0|硫酸 7664-93-9 0'
  return names.split('|').map((line) => {
    const [Name = '', Cas = '', state] = line.split(' ')
    // Just the id and name are taken over, under the names Id and Name, so renaming the company
    // later doesn't rename it here.
    const { GroupCompanyId, CompanyName } = luck.pick(suppliers)
    return {
      Name,
      Cas,
      State: Number(state),
      Supplier: { Id: GroupCompanyId, Name: CompanyName },
      SupplierTel: '0523-00001234',
      Industry: { Id: industries[0]!.BasicCodeId, Name: industries[0]!.CodeName },
      Registered: `${luck.number(2019, 2024)}`,
    }
  })
})

/**
 * The `selectname` and `selectidname` members are read from rows of PU0H0004, which are company
 * records. The second field called Name stores nothing of its own; it shows the name again as a
 * label, with the CAS number from the same row.
 */
const fields: Field[] = [
  { name: 'Name', text: '品名' },
  { name: 'Cas', text: 'CAS 号' },
  { name: 'State', text: '状态', ctrtype: 'select', options: states, defaultvalue: 0 },
  {
    name: 'Supplier',
    text: '供应商',
    ctrtype: 'customselect',
    pageCode: 'PU0H0004',
    selects: [
      { name: 'Supplier', selectname: 'CompanyName', selectidname: 'GroupCompanyId' },
      { name: 'SupplierTel', selectname: 'TelNo' },
    ],
  },
  { name: 'SupplierTel', text: '供应商电话', edit: 0 },
  { name: 'Industry', text: '所属行业', ctrtype: 'basiccode' },
  { name: 'Registered', text: '登记年份', ctrtype: 'year' },
  {
    name: 'Name',
    text: '标签预览',
    shadow: true,
    value2text: "(name, row) => name ? '【危化品】' + name + ' ' + (row.Cas || '') : ''",
  },
]

/**
 * Adding and editing share this definition, so a change to it reaches both PU0H0002 and PU0H0003.
 */
const record: PageSettings = {
  title: '危化品',
  fixeds: [{ name: 'Source', value: 'app' }],
  datas: [{ items: fields }],
}

/** The plain kind: a list that searches by a field of its own, and forms without rows. */
collection({
  key: 'ChemicalId',
  records: chemicals,
  // A missing or empty State lists everything. `??` lets 0 through, which `||` would take for
  // empty, so 液体 can be searched for. The comparison is strict: the request has to send a number,
  // as '1' equals no record's State.
  matches: ({ State }, request) => (request.State ?? '') === '' || State === request.State,
  pages: {
    PU0H0001: {
      title: '危化品目录',
      method: 'GetChemicals',
      datas: [
        {
          items: [
            {
              name: 'State',
              text: '状态',
              ctrtype: 'select',
              options: [{ text: '全部', value: '' }, ...states],
              disabled: true,
            },
          ],
        },
        tableBlock({
          text: '危化品',
          idname: 'ChemicalId',
          page: 2,
          addpage: 'PU0H0002',
          editpage: 'PU0H0003',
          cols: [
            { text: '品名', name: 'Name' },
            { text: 'CAS 号', name: 'Cas' },
            { text: '供应商', name: 'Supplier.Name' },
          ],
        }),
      ],
    },
    PU0H0002: record,
    PU0H0003: record,
  },
})

// The cast to never switches off type checking for `records`, so the compiler won't report it if
// companies and Records drift apart.
collection({
  key: 'GroupCompanyId',
  records: companies as never,
  // Without a Name the search text is '', which every name includes, so all suppliers are listed,
  // and no other companies.
  matches: ({ CompanyName, Classify }, { Name }) => Classify.Name === '供应商' && CompanyName.includes(Name ?? ''),
  pages: {
    PU0H0004: {
      title: '选择供应商',
      method: 'GetSuppliers',
      paging: true,
      extendDataFields: ['SupplierKind'],
      datas: [
        { items: [{ name: 'Name', text: '供应商名称' }] },
        tableBlock({
          text: '供应商',
          idname: 'GroupCompanyId',
          cols: [
            { text: '单位名称', name: 'CompanyName' },
            { text: '电话', name: 'TelNo' },
          ],
        }),
      ],
    },
  },
})
