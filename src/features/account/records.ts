/** A group that the user belongs to. */
export interface MemberGroup {
  GroupId: string
  GroupName: string
  /** The one that the login works in. */
  IsCurrent: boolean
}
