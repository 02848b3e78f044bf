import type { Tag } from '@/components/display/facts'
import type { PersonReference } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'
import { removedFrom } from '@/core/removals'

/** A sum that somebody is granted, or has to pay, for what a check found. */
interface AwardOrPenalty {
  RewardAndPunishId: string
  IsReward: boolean
  /** The check item that it cites. */
  AffairName: string
  GroupInCharge: string
  DateOf: string
}

export interface AwardRow extends AwardOrPenalty {
  RewardAndPunishNo: string
  /** With all fines that were added. */
  TotalAmount?: number
  Signer: PersonReference
  /** It is a draft of the user. */
  CanEdit: boolean
}

export interface AddedFine {
  Reason: string
  Amount?: number
  CreateDate: string
  Files?: FileRecord[] | null
}

export interface Award extends AwardOrPenalty {
  RewardAndPunishNo: string
  /** Of the cited result. */
  CheckStatus?: number
  Reason: string
  PersonInCharge: string
  Amount?: number
  AddTos?: AddedFine[] | null
  Files?: FileRecord[] | null
  Signer?: PersonReference | null
  /** Names. */
  CopyTos?: string | null
  CreatePerson?: PersonReference | null
  /** The user may send copies and, for a penalty, add fines. */
  CanAddTo: boolean
}

/** As its editor has it; a new one cites nothing yet. */
export interface AwardDraft extends Omit<AwardOrPenalty, 'RewardAndPunishId'> {
  AffairId?: string
  Reason: string
  PersonInCharge: string
  /** A text once somebody has typed in it. */
  Amount: number | string
  Files: (FileRecord & { ClientId?: string })[]
  /** So many photos have a name to be sent under; those of an unanswered save may be on the server. */
  named?: number
  Signer?: PersonReference | null
  CopyTos?: PersonReference[] | null
  CreatePerson?: Partial<PersonReference> | null
}

export interface SavedAward {
  ListItem: AwardRow
  /** The ids of the photos that came along, by the names under which they were sent. */
  ClientIds: { ClientId: string; Id: string }[]
}

/** A result of a check, as whoever writes an award chooses it. */
export interface CheckedResult {
  SecCheckItemId: string
  SecCheckItemName: string
  /** Who was checked. */
  ByCheck: string
  PlanName: string
  CheckStatus: number
  Result: string
  CheckPersons: string
  CreateDate: string
}

type Kind = Pick<AwardOrPenalty, 'IsReward'>

const toneOf = ({ IsReward }: Kind) => (IsReward ? 'success' : 'danger')
export const kindTag = (award: Kind): Tag => ({ text: award.IsReward ? '奖' : '罚', tone: toneOf(award) })

/** An amount as a page writes it, in the colour of its kind; nothing where it is not known. */
export const amountFact = (award: Kind, amount: number | undefined, write = (amount: number) => `${amount}元`) =>
  amount === undefined ? undefined : { text: write(amount), strong: true, tone: toneOf(award) }

/** The sum of an award or penalty and all fines that were added to it, to the cent, where all of them are known. */
export function totalOf({ Amount, AddTos }: Pick<Award, 'Amount' | 'AddTos'>) {
  const sum = [{ Amount }, ...(AddTos ?? [])].reduce((sum, { Amount = NaN }) => sum + Amount, 0)
  return Number.isNaN(sum) ? undefined : Number(sum.toFixed(2))
}

/** An amount as it is sent; nothing where it is none. */
export const amountText = (typed: number | string) =>
  /^\d+(\.\d*)?$/.test(`${typed}`.trim()) ? Number(typed).toFixed(2) : undefined

export const wrongAmount = (typed: number | string) => (amountText(typed) ? undefined : '请输入金额！')

/** The photos that are still on this phone, each under a name by which the server tells the id that it gave it. */
export function namePhotos(draft: AwardDraft) {
  const photos = draft.Files.filter(({ IsNew, FileId }) => IsNew && !FileId)
  for (const photo of photos) photo.ClientId ??= `C${(draft.named = (draft.named ?? 0) + 1)}`
  return photos.map(({ uri, ClientId }) => ({ uri: uri!, name: ClientId! }))
}

/**
 * The photos once a save has stored those that it names. After an `earlier` attempt the next one takes away what the user has
 * removed since.
 */
export function takePhotos(files: AwardDraft['Files'], ClientIds: SavedAward['ClientIds'] | null, earlier: boolean) {
  const ids = new Map((ClientIds ?? []).map(({ ClientId, Id }) => [ClientId, Id]))
  const stored = files.map((file) => {
    const FileId = ids.get(file.ClientId!)
    ids.delete(file.ClientId!)
    return FileId ? { ...file, FileId, IsNew: false, ClientId: undefined } : file
  })
  if (earlier) removedFrom(stored).push(...removedFrom(files), ...ids.values())
  return stored
}
