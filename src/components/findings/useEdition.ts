import { kx } from '@/core/api/kx'
import { usePage } from '@/platform/page'

type Edition = Omit<typeof kx.Security, 'RandomSnap'>

/**
 * The compliance applications have an environmental and a safety edition, whose functions have the same names and whose
 * pages are the same: those for safety are the twins of the others.
 */
export function useEdition() {
  const safety = !!usePage().route.twin
  return {
    safety,
    name: safety ? '安全' : '环境',
    /** The families of the edition's own server functions. */
    api: (safety ? kx.Security : kx) as Edition,
    /** Where the edition has its pages for checks. */
    checks: safety ? '/pages/APPS/FUN_SecCheck/' : '/pages/APPS/safetyCheck/',
  }
}
