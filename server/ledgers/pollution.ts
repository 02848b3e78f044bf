import { endpoints } from '../lib/api'
import { flows } from './production'

export default endpoints('/and/PollutionSrc/', {
  /** 1: the user looks after several sources. */
  GetPollutionSrcTo: () => ({ To: 1 }),
  /** No source has any yet. */
  GetProductCapacitys: () => [],
  GetProductionFlow: () => flows,
})
