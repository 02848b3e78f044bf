/** The levels of danger from the worst to the least, as the boards on site show them: red, orange, yellow and blue. */
export const levelColors = ['#E42A2A', '#F88608', '#FFC531', '#1E9BE0'] as const

const [red, orange, , blue] = levelColors

/** Where a unit has a great many dangers, its count warns. */
export function colorOfTotal(total: number) {
  if (total > 2000) return red
  return total > 800 ? orange : blue
}
