/*
 * Describes the form of each kind of application in a short notation and expands it once, at load,
 * into the configuration the app reads. The expanded list serves three uses: the endpoint sends it
 * with the form as JSON, templateOf looks up one entry by id, and readValues turns submitted
 * values into readable lines. Choices are stored as codes counted from 1, and form and readValues
 * both rely on that numbering.
 */
import { SYSTEM_TEMPLATE } from '@/core/enums'
import type { StoredConfig, Template } from '@/core/services/applyConfig'
import { endpoints, refuse } from '../lib/api'

interface Field {
  /** What the form shows; with a star where a value is required. */
  title: string
  /**
   * Left out, it becomes 'nvarchar64' in `form`, also for fields with options or texts.
   */
  type?: string
  /** Codes to choose from; their place is the value. */
  options?: string
  /**
   * Matters only beside `options`; `form` doesn't look at it otherwise.
   */
  multiple?: boolean
  /** Texts to choose from, besides one's own. */
  texts?: string
  /** The date that may not be later, or not earlier, than this one. */
  min?: string
  max?: string
}

const short = (title: string): Field => ({ title, type: 'nvarchar64' })
const long = (title: string): Field => ({ title, type: 'nvarchar512' })
const amount = (title: string): Field => ({ title, type: 'decimal' })
const day = (title: string): Field => ({ title, type: 'date' })
/**
 * The keys are fixed and each names the other as its limit, so a form can hold one period only:
 * spreading in a second would overwrite the first. period('date', '出差') gives the titles '出差开始时间*'
 * and '出差结束时间*', both required.
 */
const period = (type: 'date' | 'datetime', name: string) => ({
  StartDate: { title: `${name}开始时间*`, type, max: 'EndDate' },
  EndDate: { title: `${name}结束时间*`, type, min: 'StartDate' },
})

/** The kinds of application by the end of their id, each with its form. */
const kinds: Record<string, { name: string; project?: boolean; remark?: string; fields: Record<string, Field> }> = {
  '01': { name: '通用申请', fields: { Content: long('申请内容*'), NeedDate: day('期望完成日期') } },
  '03': {
    name: '招聘申请',
    fields: { Post: short('招聘岗位*'), Number: { title: '招聘人数*', type: 'int' }, Reason: long('招聘原因*') },
  },
  '05': {
    name: '录用申请',
    fields: { Candidate: short('拟录用人员*'), Post: short('录用岗位*'), EntryDate: day('入职日期*') },
  },
  '07': {
    name: '转正申请',
    fields: { EntryDate: day('入职日期*'), FullDate: day('转正日期*'), Summary: long('试用期总结*') },
  },
  '09': { name: '离职申请', fields: { LeaveDate: day('离职日期*'), Reason: long('离职原因*') } },
  '0B': {
    name: '请假申请',
    remark: '三天以内由部门审批，三天以上须先与班组确认顶岗人员。病假请上传医院证明。',
    fields: {
      LeaveType: { title: '请假类型*', options: '年假 事假 病假 婚假 产假 调休' },
      ...period('datetime', '请假'),
      Days: amount('请假天数*'),
      Reason: long('请假事由*'),
    },
  },
  '0D': {
    name: '外出申请',
    fields: {
      ...period('datetime', '外出'),
      Place: { title: '外出地点*', type: 'location' },
      Reason: long('外出事由*'),
    },
  },
  '0F': {
    name: '出差申请',
    project: true,
    fields: {
      Place: { title: '出差地点*', type: 'location' },
      ...period('date', '出差'),
      Departure: { title: '集合时间', type: 'datetime' },
      Companion: short('同行人员'),
      Lodging: { title: '住宿标准*', options: '自理 经济型 商务型' },
      Vehicle: { title: '交通工具', options: '飞机 火车 汽车 轮船', multiple: true },
      Purpose: { title: '出差目的*', texts: '客户拜访 供应商考察 设备验收 培训学习' },
      Budget: amount('预计费用'),
      Remark: long('行程安排'),
    },
  },
  '0H': {
    name: '加班申请',
    fields: { ...period('datetime', '加班'), Hours: amount('加班时长*'), Reason: long('加班事由*') },
  },
  '0K': {
    name: '报销申请',
    project: true,
    fields: {
      CostType: { title: '费用类型*', options: '差旅费 办公费 招待费 培训费 运输费' },
      Amount: amount('报销金额*'),
      CostDate: day('发生日期*'),
      Detail: long('费用明细*'),
    },
  },
  '0M': {
    name: '付款申请',
    project: true,
    remark: '请上传发票和合同，收款账号须与合同一致。',
    fields: {
      Payee: short('收款单位*'),
      BankAccount: short('收款账号*'),
      Amount: amount('付款金额*'),
      Reason: long('付款事由*'),
    },
  },
  '0P': {
    name: '开票申请',
    fields: { Customer: short('开票单位*'), TaxNo: short('税号*'), Amount: amount('开票金额*') },
  },
  '0R': {
    name: '用印申请',
    fields: {
      SealType: { title: '印章类型*', options: '公章 合同专用章 财务专用章 法人章', multiple: true },
      FileTitle: short('文件名称*'),
      Copies: { title: '份数*', type: 'int' },
    },
  },
  '0T': {
    name: '证照使用申请',
    fields: { Licence: short('证照名称*'), ...period('date', '使用'), Reason: long('用途*') },
  },
  '0V': {
    name: '物品领用申请',
    fields: { Goods: short('物品名称*'), Number: { title: '数量*', type: 'int' }, Reason: long('用途') },
  },
  '0X': {
    name: '采购申请',
    project: true,
    fields: {
      Goods: short('采购物品*'),
      Model: short('规格型号'),
      Number: amount('数量*'),
      Amount: amount('预算金额*'),
      NeedDate: day('需用日期*'),
    },
  },
}

/**
 * A single space parts the entries, so no option or text may contain one, and a doubled space
 * would make an empty entry that shifts the codes after it.
 */
const words = (text: string) => text.split(' ')

/**
 * The star leaves the title and becomes NotNull: '请假类型*' turns into '请假类型', required. Codes follow
 * the place in the list, so 年假 is '1' and 事假 is '2'. Putting a new option anywhere but at the end
 * changes what values already stored mean.
 */
function form(fields: Record<string, Field>): StoredConfig {
  const entries = Object.entries(fields)
  return {
    Fields: entries.map(([Field, { title, type = 'nvarchar64', min, max }]) => ({
      Field,
      Title: title.replace('*', ''),
      NotNull: title.endsWith('*'),
      DataType: type,
      MinFromField: min,
      MaxFromField: max,
    })),
    FieldValuesText: entries.flatMap(([Field, { options, multiple }]) =>
      options
        ? {
            Field,
            MultiSelect: !!multiple,
            ValuesText: words(options).map((Text, place) => ({ Value: String(place + 1), Text })),
          }
        : [],
    ),
    FieldTexts: entries.flatMap(([Field, { texts }]) => (texts ? { Field, Texts: words(texts) } : [])),
  }
}

/**
 * JavaScript moves keys that look like plain integers to the front. The leading zero prevents that
 * here, so the kinds keep the order in which they are written; a key such as '10' would jump ahead
 * of them all.
 */
export const templateConfigs = Object.entries(kinds).map(([end, { name, project, remark = '', fields }]) => ({
  TemplateConfigId: SYSTEM_TEMPLATE + end,
  TemplateName: name,
  CanProject: !!project,
  Remark: remark,
  form: form(fields),
}))

/**
 * A missing id matches no template and is refused like an unknown one, so callers get a template
 * or an exception, never undefined.
 */
export function templateOf(id?: string) {
  const template = templateConfigs.find(({ TemplateConfigId }) => TemplateConfigId === id)
  if (!template) throw refuse('申请类型不存在，或已停用！')
  return template
}

/** The values of a form as they read, by the titles of its fields. */
export const readValues = ({ form }: ReturnType<typeof templateOf>, values: Record<string, string>) =>
  form.Fields.flatMap(({ Field, Title, DataType }) => {
    // Values are strings, so '0' counts as filled in; just a missing or empty one drops its line.
    const value = values[Field]
    if (!value) return []
    const options = form.FieldValuesText?.find((list) => list.Field === Field)?.ValuesText
    // Several choices arrive joined by commas. For Vehicle, '3,1' reads '飞机、汽车': the order is that
    // of the options, not of the choosing. Whole codes are compared, so '1' wouldn't match a '10',
    // and a code without an option is passed over.
    const chosen = value.split(',')
    // Options come first because such fields also carry a DataType. A location must be JSON, or
    // parsing throws. The prefix 'date' covers datetime too: '2024-05-06 09:30:00' reads
    // '2024-05-06 09:30', and a time of exactly midnight is dropped, leaving the day.
    const text = options
      ? options.flatMap(({ Value, Text }) => (chosen.includes(Value) ? Text : [])).join('、')
      : DataType === 'location'
        ? (JSON.parse(value) as { Location: string }).Location
        : DataType.startsWith('date')
          ? value.slice(0, 16).replace(' 00:00', '')
          : value
    // Empty when none of the codes matched an option; the title isn't shown alone then.
    return text ? `${Title}：${text}` : []
  })

/**
 * `form` is taken out of each entry and sent as the string Config instead. Stringifying also drops
 * the MinFromField and MaxFromField that are undefined.
 */
export default endpoints('/uni/Affair/AffApply/', {
  GetTemplateConfigs: () =>
    templateConfigs.map(({ form, ...template }): Template => ({ ...template, Config: JSON.stringify(form) })),
})
