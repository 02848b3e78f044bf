import type { Page } from '@/platform/page'
import type { Nature } from './records'

/** The pages of `checks` know the natures of their edition. */
const pick = <Answer>(page: Page, checks: string, params: { select?: string; canEmpty?: boolean }) =>
  page.pick<Answer>(`${checks}SafetyCheck_common/selectPlanNature/selectPlanNature`, {
    send: { params: { single: true, ...params } },
  })

export const pickNature = (page: Page, checks: string, current?: Nature | null) =>
  pick<Nature>(page, checks, { select: current?.Id })

/** For what narrows a list: whoever confirms with none marked takes the condition away. */
export const pickNatureOrNone = (page: Page, checks: string) => pick<Nature | null>(page, checks, { canEmpty: true })
