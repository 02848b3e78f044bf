/** A line of a record's history. */
export interface Operation {
  ModifyDate: string
  Operation: string
}

interface Month {
  title: string
  entries: { time: string; text: string }[]
}

/** A history by months, in the order in which it came. */
export function byMonth(operations: Operation[]) {
  const months: Month[] = []
  for (const { ModifyDate, Operation } of operations) {
    const [year, month, dayAndTime = ''] = ModifyDate.split('-')
    const title = `${year}年${month}月`
    if (months.at(-1)?.title !== title) months.push({ title, entries: [] })
    months.at(-1)!.entries.push({ time: dayAndTime.replace(' ', '日 '), text: Operation })
  }
  return months
}
