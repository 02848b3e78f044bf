import type { Flow } from './flow'
import type { SourceOverlays } from './maps'
import type { Paging } from '@/components/lists/usePagedList'
import type { Named } from '@/core/records'
import type { FileRecord } from '@/components/photos/fileList'
import type { Place } from '@/components/forms/pick'

export interface SourceLabel {
  Name: string
  fontColor?: string
  backGround?: string
}

/** What names a pollution source. */
export interface SourceReference {
  PollutionSrcId: string
  PollutionSrcName: string
}

export interface SourceRow extends SourceReference {
  RegistrationNo?: string
  CompanyName?: string
  UnifiedSocialCreditCode?: string
  Labels?: SourceLabel[] | null
  /** It comes first from the next load on. */
  IsTop: boolean
}

/** What comes with the company that runs a source. */
export interface SourceCompany {
  CompanyName?: string
  UnifiedSocialCreditCode?: string
  Incorporator?: string
  Industry?: Partial<Named> | null
  Classify?: Partial<Named> | null
  Contact?: string
  ContactTelNo?: string
  Location?: Partial<Place> | null
}

/** What users enter of a source. */
export interface SourceEntry {
  GroupCompanyId?: string
  RegistrationNo?: string
  LicenseNo?: string
  ProduceStatus: boolean
  RegisterDate?: string | null
  ProduceDate?: string | null
  /** In units of 10,000 yuan, as is `EnvironmentInvestment`. */
  TotalInvestment?: number | string | null
  EnvironmentInvestment?: number | string | null
  FloorSpace?: number | string | null
  CoveredArea?: number | string | null
  LandUseFor?: string
  /** The most tap water in one of the last three years. */
  WaterUsed?: number | string | null
  IsLeaseFactory: boolean
  LeaseFactoryName?: string
  IndustrialParkId?: string
  IndustrialParkName?: string
}

export interface SourceDetail extends SourceReference, SourceCompany, SourceEntry {
  Company?: { CompanyName?: string }
  Labels?: SourceLabel[] | null
  Files?: FileRecord[] | null
}

/** What is on one side of an enterprise. */
export interface Side {
  Orientation?: string
  Files?: FileRecord[] | null
}

/** What has to be protected near a source, such as a school. */
export interface SensitiveTarget {
  /** The server gives it. */
  SurroundingsItemId?: string
  SensitivityType?: string
  ItemType?: string
  /** The names of both codes, which only the phone puts here. */
  SensitivityTypeName?: string
  ItemTypeName?: string
  ItemName?: string
  Orientation?: string
  /** In metres. */
  Distance?: number | string
  Scale?: string
  Lng?: number
  Lat?: number
  EmergencyContactPerson?: string
  EmergencyContactPersonTel?: string
  Files?: FileRecord[] | null
}

export type SideName = 'EastTo' | 'SouthTo' | 'WestTo' | 'NorthTo'

export interface Surroundings extends Partial<Record<SideName, Side | null>> {
  Items?: SensitiveTarget[] | null
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/PollutionSrc/GetCompanyPollutionSrc': { Item?: SourceReference | null } | null
    '/and/PollutionSrc/GetGroupOverlays': SourceOverlays[]
    '/and/PollutionSrc/GetOverlays': SourceOverlays | null
    '/and/PollutionSrc/GetPollutionSrcDetail': SourceDetail
    '/and/PollutionSrc/GetPollutionSrcItem': object
    '/and/PollutionSrc/GetPollutionSrcTo': { To: number; Item?: SourceReference }
    '/and/PollutionSrc/GetPollutionSrcs': Paging<SourceRow>
    '/and/PollutionSrc/GetProductCapacitys': Record<string, string | number>[]
    '/and/PollutionSrc/GetProductionFlow': { Wastewater?: Flow; Wastegas?: Flow } | null
    '/and/PollutionSrc/GetSurroundingsDetail': Surroundings | null
    '/and/PollutionSrc/GetWastegasEmissionsFormPCDPoints': Flow | null
    '/and/PollutionSrc/GetWastewaterEmissionsFormPCDPoints': Flow | null
  }
}
