import type { Named } from '@/core/records'
import type { Page } from '@/platform/page'

/** The pages of `checks` know the natures of their edition. */
const pick = <Answer>(page: Page, checks: string, params: { select?: string; canEmpty?: boolean }) =>
  page.pick<Answer>(`${checks}SafetyCheck_common/selectPlanNature/selectPlanNature`, {
    send: { params: { single: true, ...params } },
  })

export const pickNature = (page: Page, checks: string, current?: Named | null) =>
  pick<Named>(page, checks, { select: current?.Id })

/** For what narrows a list: whoever confirms with none marked takes the condition away. */
export const pickNatureOrNone = (page: Page, checks: string) => pick<Named | null>(page, checks, { canEmpty: true })
