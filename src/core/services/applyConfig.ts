import { qorvel } from '@/core/api/qorvel'
import { SYSTEM_TEMPLATE } from '@/core/enums'
import { Problem } from '@/core/http/failure'
import { bus } from '@/platform/events'
import { cached } from './cached'

export interface Template {
  TemplateConfigId: string
  /** The form, as JSON text. */
  Config: string
  CanProject: boolean
  TemplateName: string
  Remark: string
}

interface Options {
  Field: string
  MultiSelect?: boolean
  ValuesText: { Value: string; Text: string }[]
}

interface Suggestions {
  Field: string
  Texts: string[]
}

export interface TemplateField {
  Field: string
  Title: string
  DataType: string
  Input?: string
  NotNull?: boolean
  MinFromField?: string
  MaxFromField?: string
  ValuesText?: Options
  Texts?: Suggestions
  /** What is sent, and what is shown. */
  value: string
  text: string
}

export interface TemplateConfig extends Pick<Template, 'CanProject' | 'TemplateName' | 'Remark'> {
  Fields: TemplateField[]
}

export interface StoredConfig {
  Fields: (Omit<TemplateField, 'ValuesText' | 'Texts' | 'value' | 'text'> & { DateType?: string })[]
  FieldValuesText?: Options[]
  FieldTexts?: Suggestions[]
}

const templates = cached(() => qorvel.Affair.AffApply.GetTemplateConfigs())
bus.on('CurrentGroupChanged', templates.clear)

/** The forms of the approval applications, and a colour for each kind. */
export const applyConfig = {
  /** A copy of the caller's own. The group may have no such form any more. */
  async getConfig(id: string) {
    const find = (list: Template[]) => list.find(({ TemplateConfigId }) => TemplateConfigId === id)
    // it may be younger than what is held
    const template = find(await templates.get()) ?? find(await templates.renew())
    if (!template) throw new Problem('该类申请已停用！')
    return readTemplate(template)
  },
  /** Reads the forms anew. Where that fails, the former ones are held. */
  renew: templates.renew,
  /** What the group calls its kinds, by their ids. */
  getNames: async () =>
    Object.fromEntries(
      (await templates.get()).map(({ TemplateConfigId, TemplateName }) => [TemplateConfigId, TemplateName]),
    ),
  getTemplateColor: (id: string) => colors[id.replace(SYSTEM_TEMPLATE, '')] ?? '#71A4F8',
}

export function readTemplate({ Config, CanProject, TemplateName, Remark }: Template): TemplateConfig {
  const config = JSON.parse(Config) as StoredConfig
  const Fields = config.Fields.map((field) => ({
    ...field,
    DataType: field.DateType || field.DataType,
    ValuesText: config.FieldValuesText?.find(({ Field }) => Field === field.Field),
    Texts: config.FieldTexts?.find(({ Field }) => Field === field.Field),
    value: '',
    text: '',
  }))
  return { ...config, CanProject, TemplateName, Remark, Fields }
}

const colors: Record<string, string> = {
  '01': '#71A4F8', // 通用
  '03': '#1890FF', // 招聘
  '05': '#73D13D', // 录用
  '07': '#36CFC9', // 转正
  '09': '#9254DE', // 离职
  '0B': '#1890FF', // 请假
  '0D': '#73D13D', // 外出
  '0F': '#36CFC9', // 出差
  '0H': '#9254DE', // 加班
  '0K': '#FA541C', // 报销
  '0M': '#13C2C2', // 付款
  '0P': '#FADB14', // 开票
  '0R': '#FF4D4F', // 用印
  '0T': '#73D13D', // 证照使用
  '0V': '#40A9FF', // 物品领用
  '0X': '#13C2C2', // 采购
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Affair/AffApply/GetTemplateConfigs': Template[]
  }
}
