/*
 * Answers the approval counts with fixed numbers that depend only on whether the caller is a
 * manager.
 */
import { endpoints } from './api'
import { isManager } from './persons'

export default endpoints('/uni/Affair/AffApply/', {
  GetApplyNewCount: ({ person }) => ({
    UnComplete: 1,
    Approving: isManager(person) ? 3 : 0,
    HasNewCopy: isManager(person),
  }),
})
