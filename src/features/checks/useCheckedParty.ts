/*
 * Builds two lines of a form that hang together through `ByCheckId`. The first writes the checked
 * party into the report, and two answers from the server decide whether its name may be typed and
 * whether units are offered instead of companies. The second follows what the first has written: a
 * new company has its source read again, and the line shows only while there is one.
 */
import type { Named } from '@/core/records'
import type { Ref } from 'vue'
import { useEdition } from '@/components/findings/useEdition'
import { fields, type Kind } from '@/components/forms/fields'
import { pickCompany, pickOrTypeCompany, type Company } from '@/components/forms/pick'
import { useAnswer } from '@/components/lists/useAnswer'
import { qorvel } from '@/core/api/qorvel'
import type { Page } from '@/platform/page'
import type { CheckReport } from './records'
import { usePollutionSource } from './usePollutionSource'

/** The lines for who is checked: a company, a unit of the plant or a name, and the source of pollution that a company has. */
export function useCheckedParty(report: Ref<CheckReport | undefined>) {
  const { api } = useEdition()
  // While this is empty or false, `edit` lets the user choose a company only.
  const { answer: mayType } = useAnswer(() => qorvel.Group.Company.CanAutoAdd())
  const { answer: checkType } = useAnswer(() => api.SecCheck.GetByCheckType())
  // who may not type a name chooses among companies everywhere
  const checksUnits = () => mayType.value && checkType.value === 1

  // The user may choose nothing: null turns into two empty strings.
  async function pickUnit(page: Page): Promise<Company> {
    const path = '/pages/common/select_grouparea/grouparea'
    const unit = await page.pick<Named | null>(path, { send: { params: { canEmpty: true } } })
    return { GroupCompanyId: unit?.Id ?? '', CompanyName: unit?.Name ?? '' }
  }
  const title = '受检方'
  const party: Kind<Company> = {
    text: ({ CompanyName }) => CompanyName,
    edit: (page, current) =>
      mayType.value
        ? pickOrTypeCompany(page, { title, pick: checksUnits() ? () => pickUnit(page) : undefined }, current)
        : pickCompany(page, `请选择${title}`),
  }

  // A unit's id lands in `ByCheckId` too, so it is held back here and never asked about as a
  // company.
  const { source, openSource } = usePollutionSource(() => (checksUnits() ? undefined : report.value?.ByCheckId))
  const pollution: Kind = { text: () => source.value?.PollutionSrcName, edit: openSource }

  return fields([
    {
      label: title,
      key: { CompanyName: 'ByCheck', GroupCompanyId: 'ByCheckId' },
      kind: party,
      placeholder: '手动填写时请确保数据规范',
      missing: '请输入受检方！',
      required: true,
    },
    { label: '污染源', key: 'ByCheckId', kind: pollution, shown: () => !!source.value },
  ])
}
