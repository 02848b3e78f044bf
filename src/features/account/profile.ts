/** The signed-in person as the server keeps them. */
export interface Profile {
  LocationName?: string
  Job?: string
  RegistCategory?: string
  ProfCertifNo?: string
  RegistCertifNo?: string
  Gender?: number
  BirthDate?: string
  TelNum?: string
  Email?: string
  GroupNames?: string[]
}

/** In the order of their codes. */
export const genders = ['女', '男', '保密']

export const genderText = ({ Gender = 2 }: Profile) => genders[Gender] ?? '保密'
export const birthText = ({ BirthDate }: Profile) => BirthDate?.slice(0, 10) || '-'
