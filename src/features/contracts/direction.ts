/** Money comes in on a receivable contract and goes out on a payable one. */
export type Direction = 'get' | 'pay'

const outgoing: Record<string, string> = { 收: '付', 甲: '乙', 销: '进' }

/** The texts of all pages speak of money that comes in; these are the words for where it goes out. */
export const wordsOf = (direction?: string) => (text: string) =>
  direction === 'pay' ? text.replace(/[收甲销]/g, (word) => outgoing[word]!) : text

/** How the fields of a record begin that only one of the two has. */
export const sideOf = (direction?: string) => (direction === 'pay' ? 'Pay' : 'Get')

/** In charts. */
export const directionColors: Record<Direction, string> = { get: '#B37FEB', pay: '#FA8C16' }
