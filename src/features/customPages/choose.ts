import type { Page } from '@/platform/page'
import { codesOf } from '@/pickers/optionPickers'
import type { Option } from './definition'

/** As many as a sheet has room for. */
const ON_A_SHEET = 8

/** One of a field's options: from a sheet, or from a page where there are many. */
export const chooseOption = (page: Page, label: string, options: readonly Option[] = []): Promise<Option> =>
  options.length > ON_A_SHEET
    ? page.pick('/pages/common/select_options/select_options', {
        send: { params: { title: `请选择${label}`, datas: options } },
      })
    : page.choose(options, { title: label })

/** The codes of one of the server's lists as options. */
export const readCodes = async (type: number): Promise<Option[]> =>
  (await codesOf(type)).map(({ BasicCodeId, CodeName }) => ({ text: CodeName, value: BasicCodeId }))
