export interface RingItem {
  title: string
  count: number
  color: string
}

/**
 * The sectors of a ring, each with the part of the ring where it ends. The last comes first: drawn one over another, all
 * from the ring's start, they leave no gaps. Without any count there are none.
 */
export function ringSectors(items: readonly RingItem[]) {
  const total = items.reduce((sum, item) => sum + item.count, 0)
  let end = 0
  return items
    .filter(({ count }) => count)
    .map(({ color, count }) => ({ color, end: (end += count / total) }))
    .reverse()
}
