/** A plan as whoever begins a check chooses it; persons and departments are names. */
export interface PlanChoice {
  SecCheckPlanId: string
  PlanNo: string
  PlanName: string
  SecCheckProp: string
  CheckPersons: string
  CheckGroups: string
  StartDate?: string | null
  EndDate?: string | null
}
