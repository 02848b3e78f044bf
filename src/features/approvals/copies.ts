/*
 * Opens the person picker with the present copy holders, sends only the differences and returns
 * the list that the server answers with.
 */
import { pickPersons } from '@/components/forms/pick'
import { qorvel } from '@/core/api/qorvel'
import { succeeded } from '@/platform/notice'
import type { Page } from '@/platform/page'
import type { Apply } from './records'

/** Lets the user choose who has a copy of an application; gives who has one then. */
export async function changeCopies(page: Page, { AffairId, SharePersonnels }: Apply) {
  const before = SharePersonnels.map(({ PersonnelId }) => PersonnelId)
  const chosen = (await pickPersons(page, SharePersonnels)).map(({ PersonnelId }) => PersonnelId)
  // With A and B before and B and C chosen, C is added and A removed. Added persons go as objects,
  // removed ones as bare ids.
  const RequestData = JSON.stringify({
    AffairId,
    PersonnelType: 1,
    AddPersons: chosen.filter((id) => !before.includes(id)).map((PersonnelId) => ({ PersonnelId })),
    RemovePersons: before.filter((id) => !chosen.includes(id)),
  })
  const { result } = await qorvel.Affair.AffPerson.SaveAffairPersonnels({ RequestData })
  succeeded('保存成功！')
  return result.SharePersonnels
}
