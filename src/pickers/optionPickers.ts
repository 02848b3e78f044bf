import { common } from '@/core/common'
import { CodeType } from '@/core/enums'
import { aloud } from '@/core/http/failure'
import type { BasicCode } from '@/core/services/basicCode'

/** What an opener may send. */
export interface OptionInput {
  title?: string
  datas?: any[]
  codeType?: number
  multiple?: boolean
  select?: { value: unknown }
  selects?: { value: unknown }[]
}

export interface Options {
  load(input: OptionInput): unknown[] | Promise<unknown[]>
  text(option: any): string
}

const workloadUnits = '天 小时 米 个 块 座 套 段 项 副 台 公里 件 间 根 处 条 架 次 辆 组 千克 顶 元 其他'.split(' ')

/** The codes of a type. Most readers do without them; here the user has to hear why there are none. */
export const codesOf = (type: number) => aloud(common.basicCode.getCodeType(type))

/** The same as entries of a sheet. */
export const codeOptions = async (type: number) =>
  (await codesOf(type)).map(({ BasicCodeId, CodeName }) => ({ text: CodeName, value: BasicCodeId }))

const changeTypes = '合同变更 设计变更 法令变更 工程签证 洽商 其他'.split(' ')

const toIndustry = ({ BasicCodeId, CodeName }: BasicCode) => ({ Id: BasicCodeId, Name: CodeName })

/** What there is to choose from; the option itself is the answer. */
export const optionPickers = {
  workload: { load: () => workloadUnits, text: (unit: string) => unit },
  codes: {
    load: ({ datas, codeType }) => datas ?? (codeType ? codesOf(codeType) : []),
    text: (code: BasicCode) => code.CodeName,
  },
  industries: {
    load: async () => (await codesOf(CodeType.Industry)).map(toIndustry),
    text: (industry: ReturnType<typeof toIndustry>) => industry.Name,
  },
  changeTypes: {
    load: () => changeTypes.map((type) => ({ title: type, value: type })),
    text: ({ title }: { title: string }) => title,
  },
  given: {
    load: ({ datas = [] }) => datas,
    text: ({ title, text }: { title?: string; text?: string }) => title || text || '',
  },
} satisfies Record<string, Options>
