import { endpoints } from '../lib/api'
import { isManager } from '../lib/persons'

export default endpoints('/uni/Affair/AffApply/', {
  GetApplyNewCount: ({ person }) => ({
    UnComplete: 1,
    Approving: isManager(person) ? 3 : 0,
    HasNewCopy: isManager(person),
  }),
})
