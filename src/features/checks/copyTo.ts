import type { Ref } from 'vue'
import { pickPersons, type PersonReference } from '@/components/forms/pick'
import type { Reply } from '@/core/http/types'
import { succeeded } from '@/platform/notice'
import type { Page } from '@/platform/page'

/** Lets the user pick who gets a copy of the record on show. The server answers with those who had none yet. */
export async function copyTo(
  page: Page,
  { whole, refresh }: { whole: Ref<{ CopyTos?: string | null } | undefined>; refresh: () => unknown },
  send: (PersonnelIds: string) => Promise<Reply<PersonReference[] | null>>,
) {
  const persons = await pickPersons(page)
  if (!persons.length) return
  const { result: added } = await send(persons.map(({ PersonnelId }) => PersonnelId).join('|'))
  const names = (added ?? []).map(({ LocationName }) => LocationName)
  whole.value!.CopyTos = [whole.value!.CopyTos, ...names].filter(Boolean).join('、')
  // what the page reads since the picker closed may still lack them
  refresh()
  succeeded('转抄成功！')
}
