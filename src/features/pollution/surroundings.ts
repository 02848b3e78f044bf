import { isSame, mergeFiles } from '@/components/forms/changes'
import { getChanges, type FileList, type FileRecord } from '@/components/photos/fileList'
import { removedFrom } from '@/core/removals'
import type { SensitiveTarget, SideName, Surroundings } from './records'

export const sides = [
  { key: 'EastTo', photos: 'EastPhotos', name: '东至' },
  { key: 'SouthTo', photos: 'SouthPhotos', name: '南至' },
  { key: 'WestTo', photos: 'WestPhotos', name: '西至' },
  { key: 'NorthTo', photos: 'NorthPhotos', name: '北至' },
] as const satisfies { key: SideName; photos: string; name: string }[]

/** `said` is what a save has told of a new one, which is known again by that if no answer comes. */
export type EditedTarget = SensitiveTarget & { Files: FileRecord[]; said?: string }

/** As their page has them: of each side the text and the photos. */
export type EditedSurroundings = Record<SideName, string> &
  Record<(typeof sides)[number]['photos'], FileRecord[]> & {
    Items: EditedTarget[]
    /** What is typed on the page of a target, of which the list has a former state, or none yet. */
    typed?: { place?: number; target: EditedTarget }
  }

export const newTarget = (): EditedTarget => ({
  ItemType: '',
  ItemTypeName: '',
  ItemName: '',
  Orientation: '',
  Distance: '',
  Files: [],
})

/** With all that the server may leave out; of a new source it may know nothing. */
export function editable(known: Surroundings | null) {
  const fields = sides.flatMap(({ key, photos }) => [
    [key, known?.[key]?.Orientation ?? ''],
    [photos, known?.[key]?.Files ?? []],
  ])
  const Items = (known?.Items ?? []).map((target) => ({ ...target, Files: target.Files ?? [] }))
  return { ...Object.fromEntries(fields), Items } as EditedSurroundings
}

/** The ids of all targets and photos: what is not among them any more was deleted. */
export function idsIn(known: EditedSurroundings) {
  const photos = [...sides.map(({ photos }) => known[photos]), ...known.Items.map(({ Files }) => Files)].flat()
  return new Set([...known.Items.map(idOf), ...photos.map(({ FileId }) => FileId)])
}

const idOf = ({ SurroundingsItemId }: SensitiveTarget) => SurroundingsItemId

const textOf = ({ ItemType, ItemName, Orientation, Distance }: SensitiveTarget) =>
  [ItemType, ItemName, Orientation, Distance].map((value) => value || '').join('\n')

/** What is new here and there is one if a save without an answer has brought it there, or somebody else by the same name. */
export function recognise(own: EditedTarget[], now: EditedTarget[]) {
  const isTaken = (id?: string) => removedFrom(own).includes(id!) || own.some((target) => idOf(target) === id)
  for (const target of own.filter((target) => !idOf(target))) {
    const { said, ItemName } = target
    const isIt = (other: EditedTarget) => textOf(other) === said || (!!ItemName && other.ItemName === ItemName)
    const stored = now.find((other) => isIt(other) && !isTaken(idOf(other)))
    if (stored) target.SurroundingsItemId = idOf(stored)
  }
}

/** Lays what others have made of the targets under what the user has: the list changes in place. */
export function mergeTargets(own: EditedTarget[], before: EditedTarget[], now: EditedTarget[]) {
  const [had, stored] = [before, now].map((list) => new Map(list.map((target) => [idOf(target), target])))
  const stays = own.filter((target) => !idOf(target) || stored!.has(idOf(target)))
  const isNew = (target: EditedTarget) => ![...had!.keys(), ...own.map(idOf)].includes(idOf(target))
  own.splice(0, own.length, ...stays, ...now.filter(isNew))
  for (const target of stays) {
    const [old, current] = [had, stored].map((list) => list!.get(idOf(target)))
    if (!old || !current) continue
    mergeFiles(target.Files, old.Files, current.Files)
    const names = Object.keys({ ...old, ...current }) as (keyof EditedTarget)[]
    const untouched = names.filter((name) => name !== 'Files' && isSame(target[name], old[name]))
    for (const name of untouched) Object.assign(target, { [name]: current[name] })
  }
  return own
}

/**
 * What a save sends: all texts and targets, of photos only the new ones and the removed ones. Where it is `known` what the
 * server has, nothing goes there twice, nor anything of what others have deleted. Waits for uploads that still run.
 */
export async function toRequest(PollutionSrcId: string, edited: EditedSurroundings, known?: Set<string | undefined>) {
  const isThere = (id?: string) => !known || known.has(id)
  const DeleteFiles: string[] = []
  async function newPhotos(files: FileList) {
    const { Files, Removes } = await getChanges(files)
    DeleteFiles.push(...Removes.filter(isThere))
    return Files.map(({ FileId }) => FileId).filter((id) => !known?.has(id))
  }

  const request: Record<string, unknown> = { PollutionSrcId }
  for (const { key, photos } of sides) {
    const Files = await newPhotos(edited[photos])
    request[key] = { Orientation: edited[key], Files }
  }
  const Items: object[] = []
  for (const target of edited.Items) {
    if (target.SurroundingsItemId && !isThere(target.SurroundingsItemId)) continue
    const Files = await newPhotos(target.Files)
    if (!idOf(target)) target.said = textOf(target)
    Items.push({ ...Object.fromEntries(sent.map((name) => [name, target[name]])), Files })
  }
  return { ...request, DeleteItems: removedFrom(edited.Items).filter(isThere), DeleteFiles, Items }
}

/** What only the server enters goes back as it came. */
const sent = [
  'SurroundingsItemId',
  'SensitivityType',
  'ItemType',
  'ItemName',
  'Orientation',
  'Distance',
  'Scale',
  'Lng',
  'Lat',
  'EmergencyContactPerson',
  'EmergencyContactPersonTel',
] as const
