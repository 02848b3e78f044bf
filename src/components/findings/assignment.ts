import type { Field, Kind } from '@/components/forms/fields'
import type { PersonReference } from '@/components/forms/pick'
import { dueFact, stateOf, urgencyOf, type Finding } from './finding'

/** Who puts a finding right until when, and who rechecks it. */
export interface Assignment {
  RectEndDate?: string | null
  RectManager?: Partial<PersonReference> | null
  ReChecker?: Partial<PersonReference> | null
}

/** The lines of a form over an assignment. */
export const assignmentFields = (heading?: string): Field[] => [
  { heading, label: '要求整改日期', key: 'RectEndDate', kind: 'date', required: true },
  { label: '整改负责人', key: 'RectManager', kind: 'person', required: true },
  { label: '复检负责人', key: 'ReChecker', kind: 'person', required: true },
]

const urgency: Kind<number> = {
  text: (degree) => urgencyOf(degree).text,
  edit: async (page) =>
    (await page.choose(['普通', '紧急', '特急'].map((title, degree) => ({ title, degree })))).degree,
}
export const urgencyField: Field = { label: '紧急度', key: 'DegreeOfEmerg', kind: urgency }

/** As the servers take it; a draft may lack any of it. */
export const assignmentJson = ({ RectManager, ReChecker, RectEndDate }: Assignment) => ({
  RectManager: RectManager?.PersonnelId,
  ReChecker: ReChecker?.PersonnelId,
  RectEndDate: RectEndDate ? `${RectEndDate.slice(0, 10)} 00:00:00` : undefined,
})

/** How a finding's page tells of it. */
export const assignmentFacts = (finding: Finding & Assignment) => ({
  整改状态: stateOf(finding),
  要求整改日期: dueFact(finding),
  整改负责人: finding.RectManager?.LocationName,
  复检负责人: finding.ReChecker?.LocationName,
})
