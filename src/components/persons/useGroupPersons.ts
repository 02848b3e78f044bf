import { common } from '@/core/common'
import { isUnanswered } from '@/core/http/failure'
import type { GroupPersons } from '@/core/services/groupPerson'
import { usePage } from '@/platform/page'

export type { GroupPersons }

/** The persons of the group, which tell how their list stands. What has changed follows each time the page shows. */
export function useGroupPersons() {
  const page = usePage()
  const { list, refresh } = common.groupPerson

  async function read() {
    try {
      await refresh()
    } catch (error) {
      if (!isUnanswered(error)) page.fail(error)
    }
  }

  page.onShow(read)
  page.onPullDown(read)
  return list
}
