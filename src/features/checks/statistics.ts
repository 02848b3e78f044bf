/** What `GetSecCheckStastistic` counts, in the server's spelling. */
export interface CheckCounts {
  PlanUnStart: number
  PlanUnderway: number
  PlanComplated: number
  CheckItem: number
  /** Passed at the first check. */
  CheckItemPass: number
  /** With a written rectification. */
  CheckItemRect: number
  /** Rectified more than once. */
  CheckItemRepeatRect: number
  Result: number
  ResultPass: number
  ResultWarn: number
  ResultRect: number
  Rect: number
  RectComplated: number
  RectUnderway: number
  RectOverdu: number
}
