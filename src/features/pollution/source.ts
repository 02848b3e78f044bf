import { copyRecord } from '@/core/removals'
import type { FileRecord } from '@/components/photos/fileList'
import type { SourceCompany, SourceDetail, SourceEntry } from './records'

export type EditedSource = SourceCompany & SourceEntry & { Files: FileRecord[] }

const dayOf = (date?: string | null) => date?.slice(0, 10) ?? ''

/** A source as its form has it, or a new one. */
export const editable = (source?: SourceDetail): EditedSource => ({
  ProduceStatus: true,
  IsLeaseFactory: true,
  ...(source && copyRecord(source)),
  RegisterDate: dayOf(source?.RegisterDate),
  ProduceDate: dayOf(source?.ProduceDate),
  Files: source?.Files ?? [],
})

/** What comes with the company that runs a source, its id included. */
export const ofCompany = [
  'GroupCompanyId',
  'CompanyName',
  'UnifiedSocialCreditCode',
  'Incorporator',
  'Industry',
  'Classify',
  'Contact',
  'ContactTelNo',
  'Location',
] satisfies (keyof EditedSource)[]

export const companyOf = (company: SourceCompany & { GroupCompanyId: string }) =>
  Object.fromEntries(ofCompany.map((name) => [name, company[name]]))

/** The text that a save sends. What comes with the company stays out of it. */
export const toJson = (PollutionSrcId: string | undefined, source: EditedSource, Files: object[]) =>
  JSON.stringify({
    PollutionSrcId: PollutionSrcId || undefined,
    GroupCompanyId: source.GroupCompanyId,
    RegistrationNo: source.RegistrationNo,
    LicenseNo: source.LicenseNo,
    ProduceStatus: source.ProduceStatus,
    RegisterDate: dayOf(source.RegisterDate) || null,
    ProduceDate: dayOf(source.ProduceDate) || null,
    // servers take a 0 that nobody typed for no value
    TotalInvestment: source.TotalInvestment || null,
    FloorSpace: source.FloorSpace || null,
    EnvironmentInvestment: source.EnvironmentInvestment || null,
    LandUseFor: source.LandUseFor ?? '',
    IsLeaseFactory: source.IsLeaseFactory,
    LeaseFactoryName: source.LeaseFactoryName ?? '',
    // a park that was typed in has no id
    IndustrialParkId: source.IndustrialParkId || undefined,
    IndustrialParkName: source.IndustrialParkName ?? '',
    CoveredArea: source.CoveredArea || null,
    WaterUsed: source.WaterUsed || null,
    Files,
  })
