/**
 * Gives the milliseconds since this call. The phone's clock can be set back, and the browser's other one may stand still
 * while the phone sleeps: what has passed is the greater of both.
 */
export function stopwatch() {
  const [date, tick] = [Date.now(), performance.now()]
  return () => Math.max(Date.now() - date, performance.now() - tick)
}
