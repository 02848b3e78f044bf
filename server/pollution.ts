import { endpoints } from './api'

export default endpoints('/and/PollutionSrc/', {
  /** 1: the user looks after several sources. */
  GetPollutionSrcTo: () => ({ To: 1 }),
})
