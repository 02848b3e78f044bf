import { sendOnce } from '@/core/http/saves'
import type { Parameters, RequestOptions } from '@/core/http/types'
import { succeeded } from '@/platform/notice'
import type { Page } from '@/platform/page'
import { finishSave } from './useSave'

/** Deletes the draft that a page edits, whose id has this name in the page's address, and tells the opener. */
export async function deleteDraft(
  page: Page,
  question: string,
  name: string,
  send: (id: Parameters, options: RequestOptions) => Promise<unknown>,
) {
  if (!(await page.confirm(question)) || !(await finishSave(page))) return
  const id = page.query[name]
  if (!id) return page.back()
  // one of which only the answer got lost is gone already
  await sendOnce(page, (named) => send({ [name]: id }, named))
  succeeded('删除成功！')
  page.answer('deleted', id)
}
