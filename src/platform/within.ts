/** What the work gives, or something else where that takes too long. */
export const within = <T>(time: number, work: Promise<T>, late: NoInfer<T>) =>
  Promise.race([work, new Promise<T>((end) => setTimeout(end, time, late))])
