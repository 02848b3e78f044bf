import type { Page } from '@/platform/page'
import type { Nature } from './records'

const picker = 'SafetyCheck_common/selectPlanNature/selectPlanNature'

/** What a patrol is for; the pages of `checks` know the natures of their edition. */
export const pickNature = (page: Page, checks: string, current?: Nature | null) =>
  page.pick<Nature>(checks + picker, { send: { params: { single: true, select: current?.Id } } })

/** For what narrows a list: whoever confirms with none marked takes the condition away. */
export const pickNatureOrNone = (page: Page, checks: string) =>
  page.pick<Nature | null>(checks + picker, { send: { params: { single: true, canEmpty: true } } })
