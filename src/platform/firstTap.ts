/** For a button that stays under the finger: the second tap of a double tap does not do the same again. */
export function firstTap(act: () => unknown) {
  let isSecond = false
  return async () => {
    if (isSecond) return
    isSecond = true
    setTimeout(() => (isSecond = false), 400)
    await act()
  }
}
