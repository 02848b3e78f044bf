import type { Profile } from './profile'

/** A group that the user belongs to. */
export interface MemberGroup {
  GroupId: string
  GroupName: string
  /** The one that the login works in. */
  IsCurrent: boolean
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Group/GetBaseGroups': MemberGroup[]
    '/uni/Login/CheckLogin': { Token: string }
    '/uni/Login/GetAppQRCodeUrl': string
    '/uni/Login/GetResetPwdValidateCode': string
    '/uni/Login/GetVerificationCode': string
    '/uni/Personnel/GetIsManager': boolean
    '/uni/Personnel/GetMyInfo': Profile
  }
}
