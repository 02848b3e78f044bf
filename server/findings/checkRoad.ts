import { checkResults } from './checkRecords'
import { both } from './dangerSources'
import { findings } from './findings'

/** What checks found that has to be put right, from the submission of the report on. */
export const resultRoads = both((edition) =>
  findings({ key: 'SecCheckItemResultId', records: checkResults[edition], name: '检查问题' }),
)
