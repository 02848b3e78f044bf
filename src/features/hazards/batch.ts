import type { DueItem } from './records'

/** Whether an item may be reported as normal together with others: the graver ones, coded A or B, are looked at singly. */
export const isForBatch = ({ HidTroubleCode }: Pick<DueItem, 'HidTroubleCode'>) => !/^[ab]\d*$/i.test(HidTroubleCode)
