/*
 * Defines the company form as one ordered list of fields, each tying a label and a key of the
 * record to the way its value is shown, edited and checked. The kinds at the top open a picker and
 * translate its answer into the value that the record keeps. Small builders below them add what
 * many lines share, such as being required or needing an id. The order of the list is also the
 * order in which faults are looked for.
 */
import type { Named } from '@/core/records'
import { fields, names, type Field, type Kind } from '@/components/forms/fields'
import type { Place } from '@/components/forms/pick'
import { CodeType } from '@/core/enums'
import { cover } from '@/core/http/loading'
import { validation } from '@/core/validation'
import { codeOptions } from '@/pickers/optionPickers'
import { locate } from '@/platform/device/location'
import { toast } from '@/platform/notice'
import type { Page } from '@/platform/page'
import { propertyNames, propertyOptions } from './company'

const nameOf = ({ Name }: Named) => Name

/** The picker for the trees that the server defines; without a mark it answers null. */
const pickNode = <Answer>(page: Page, pageCode: string, params: object) =>
  page.pick<Answer | null>('/pages/custom/model1/selectTree', {
    query: { pageCode },
    send: { params: { extends: {}, ...params } },
  })

const node = (pageCode: string): Kind<Named> => ({
  text: nameOf,
  // The picker's null for no mark is passed on as undefined.
  edit: async (page, select) => (await pickNode<Named>(page, pageCode, { multiple: false, select })) ?? undefined,
})

/**
 * Shared by the main and the other industries, so both choose from the same tree.
 */
const industries = 'PU00057U'

const otherIndustries: Kind<Named[]> = {
  text: names(nameOf),
  // With several marks allowed, no mark at all is a value of its own: null becomes an empty list.
  edit: async (page, selects) => (await pickNode<Named[]>(page, industries, { multiple: true, selects })) ?? [],
}

const classify: Kind<Named> = {
  text: nameOf,
  // This page takes the current entry itself as its params, where pickNode wraps it in an object.
  edit: (page, current) =>
    page.pick('/pages/APPS/UnitManagement/UnitManagement_common/select_unitType/select_unitType', {
      send: { params: current },
    }),
}

const property: Kind<number> = {
  text: propertyNames,
  async edit(page, mask, { label }) {
    // Spreads in all options and those whose bits are set, so the picker opens with the present
    // choice marked.
    const params = { title: label, multiple: true, ...propertyOptions(mask) }
    const chosen = await page.pick<{ value: number }[]>('/pages/common/select_options/select_options', {
      send: { params },
    })
    // Folds the chosen bits back into one mask: 1 and 16 give 17, no choice gives 0. With OR, a
    // value that came twice would still count once.
    return chosen.reduce((sum, { value }) => sum | value, 0)
  },
}

const scale: Kind<Named> = {
  text: nameOf,
  async edit(page, _, { label }) {
    // Renames the option's value and text to Id and Name, the shape that nameOf and the id check
    // of entry read.
    const { text, value } = await page.choose(await codeOptions(CodeType.EnterpriseScale), { title: label })
    return { Id: value, Name: text }
  },
}

/** One half of where the company is. The phone tells both, and the address stays as it was written. */
const coordinate = (half: 'Lng' | 'Lat'): Kind<Pick<Place, 'Lng' | 'Lat'>> => ({
  // Only a missing half gives undefined; a coordinate of 0 shows as "0".
  text: (place) => place[half]?.toString(),
  async edit() {
    // A failed lookup is turned into undefined before cover sees it, so it ends in the notice
    // below and edit answers without a value.
    const here = await cover(locate().catch(() => undefined))
    if (here) return { Lng: here.lng, Lat: here.lat }
    toast('无法获取当前位置')
  },
})
/**
 * Both coordinate lines use this same pair of keys, so one reading of the position serves the two,
 * whichever line was tapped.
 */
const coordinates = { Lng: 'Location.Lng', Lat: 'Location.Lat' }

/**
 * The extras are spread last and can therefore override label, key or kind.
 */
const line = (label: string, key: Field['key'], kind: Field['kind'] = 'text', more?: Partial<Field>): Field => ({
  label,
  key,
  kind,
  ...more,
})
const must = (...[label, key, kind, more]: Parameters<typeof line>) =>
  line(label, key, kind, { required: true, ...more })

/** An entry of a list or tree. One without an id was never chosen there. */
const entry = (label: string, key: string, kind: Kind<Named>, missing: string, placeholder?: string) =>
  must(label, key, kind, { placeholder, missing, wrong: ({ Id }: Named) => (Id ? undefined : missing) })

/**
 * Not required, so a check on the number matters only where one was entered.
 */
const telephone = (label: string, key: string, message: string) =>
  line(label, key, 'text', {
    keyboard: 'tel',
    // Accepts '0523-87654321' as well as the mobile number '13900000001', but not '87654321'
    // without its area code.
    wrong: (number) => (validation.isTelNo(number) ? undefined : message),
  })

/**
 * The address stands before the coordinates, so a company without any location is asked for its
 * address first.
 */
export const companyFields = fields([
  must('单位名称', 'CompanyName'),
  entry('主要行业类型', 'Industry', node(industries), '请选择主要行业类别'),
  line('其它行业类别', 'Industrys', otherIndustries, { placeholder: '请选择其它行业类型' }),
  entry('单位类型', 'Classify', classify, '请选择单位类型'),
  entry('行政区名称', 'AdministrativeRegion', node('PU00057V'), '请选择行政区名称', '请选择行政区'),
  must('性质', 'EnterpriseProperty', property),
  entry('企业规模', 'EnterpriseScale', scale, '请选择企业规模'),
  must('成立日期', 'RegisterDate', 'date'),
  must('企业法人', 'Incorporator'),
  telephone('固定电话', 'TelNo', '请输入正确的固定电话'),
  line('组织机构代码', 'OrganizationCode'),
  must('统一社会信用代码', 'UnifiedSocialCreditCode'),
  line('联系人', 'Contact'),
  telephone('联系人电话', 'ContactTelNo', '请输入正确联系人电话'),
  must('单位地址', 'Location', 'place', { heading: '', placeholder: '请输入单位地址' }),
  must('经度', coordinates, coordinate('Lng'), { placeholder: '请填写经度或通过定位获取', missing: '请输入经度' }),
  must('纬度', coordinates, coordinate('Lat'), { placeholder: '请填写纬度或通过定位获取', missing: '请输入纬度' }),
  must('注册地址', 'RegisteredAddress'),
  line('邮政编码', 'Postcode', 'text', { keyboard: 'numeric' }),
  line('传真', 'Fax', 'text', { keyboard: 'tel' }),
  line('网址', 'URL'),
  line('邮箱', 'Email', 'text', { keyboard: 'email' }),
  must('经营范围', 'BusinessScope', 'text', { heading: '', long: true }),
  line('备注', 'Remark', 'text', { long: true }),
  line('对谁可见', 'Persons', 'persons', { placeholder: '如果未设置将对所有人可见' }),
])
