import { changesBetween, mergeEdited } from '@/components/forms/changes'
import { getChanges, type FileList, type FileRecord } from '@/components/photos/fileList'
import { removedFrom } from '@/core/removals'
import type { SensitiveTarget, Side, SideName, Surroundings } from './records'

export const sides: readonly { key: SideName; name: string }[] = [
  { key: 'EastTo', name: '东至' },
  { key: 'SouthTo', name: '南至' },
  { key: 'WestTo', name: '西至' },
  { key: 'NorthTo', name: '北至' },
]

/** With all that the server may leave out; of a new source it may know nothing. */
export function complete(known: Surroundings | null) {
  const { Items, ...bounds } = known ?? {}
  const withFiles = <Part extends Side>(part?: Part | null) =>
    ({ ...part, Files: part?.Files ?? [] }) as Part & WithFiles
  const entries = sides.map(({ key }) => [key, withFiles(bounds[key])])
  return {
    ...(Object.fromEntries(entries) as Record<SideName, Side & WithFiles>),
    Items: (Items ?? []).map(withFiles<SensitiveTarget>),
  }
}
type WithFiles = { Files: FileRecord[] }
type Whole = ReturnType<typeof complete>

const filesOf = ({ Items, ...bounds }: Whole) => [...Object.values(bounds), ...Items].flatMap(({ Files }) => Files)

/**
 * What a save sends: all texts and targets, of photos only the new ones and the removed ones. What the user left as it was
 * `before` goes as the server has it `now`: others may have changed it. Waits for uploads that still run.
 */
export async function toRequest(PollutionSrcId: string, edited: Whole, before: Whole, now: Whole) {
  const saved = new Set(filesOf(before).map(({ FileId }) => FileId))
  const DeleteFiles: string[] = []
  async function newPhotos(files: FileList) {
    const { Files, Removes } = await getChanges(files)
    DeleteFiles.push(...Removes.filter((id) => saved.has(id)))
    return Files.map(({ FileId }) => FileId)
  }

  const request: Record<string, unknown> = { PollutionSrcId }
  for (const { key } of sides) {
    const { Orientation = '' } = mergeEdited(textOf(edited[key]), textOf(before[key]), textOf(now[key]))
    request[key] = { Orientation, Files: await newPhotos(edited[key].Files) }
  }
  const Items: object[] = []
  for (const target of edited.Items) {
    const Files = await newPhotos(target.Files)
    const fields = fieldsOf(target)
    const [old, current] = [before, now].map(({ Items }) => find(Items, target.SurroundingsItemId))
    const isTouched = !old || Files.length > 0 || changesBetween(old, fields).length > 0
    // others took away what the user left as it was
    if (!isTouched && !current) continue
    Items.push({ ...(old && current ? mergeEdited(fields, old, current) : fields), Files })
  }
  return { ...request, DeleteItems: removedFrom(edited.Items), DeleteFiles, Items }
}

const textOf = ({ Orientation }: Side) => ({ Orientation })

function find(targets: SensitiveTarget[], id?: string) {
  const target = id && targets.find(({ SurroundingsItemId }) => SurroundingsItemId === id)
  return target ? fieldsOf(target) : undefined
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
const fieldsOf = (target: SensitiveTarget) => Object.fromEntries(sent.map((name) => [name, target[name]]))
