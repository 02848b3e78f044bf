import { kx } from '@/core/api/kx'
import { usePage } from '@/platform/page'

type Edition = Omit<typeof kx.Security, 'RandomSnap'>

/**
 * What a page's address stands for: the compliance applications have an environmental and a safety edition, whose pages
 * are the same and whose functions have the same names.
 */
export function useEdition() {
  const { path } = usePage().route
  const safety = path.includes('/FUN_Sec')
  return {
    safety,
    name: safety ? '安全' : '环境',
    /** The families of the edition's own server functions. */
    api: (safety ? kx.Security : kx) as Edition,
    /** The folder below that of the application, such as "MyRecheck": it says which list or step the page is. */
    part: /^\/pages\/(?:APPS|index\/simple_click\/environment_check)\/\w+\/(\w+)\//.exec(path)?.[1] ?? '',
    /** Where the edition has its pages for checks. */
    checks: safety ? '/pages/APPS/FUN_SecCheck/' : '/pages/APPS/safetyCheck/',
  }
}
