import { getChanges, type FileList, type FileRecord } from '@/components/photos/fileList'
import { removedFrom } from '@/core/removals'
import type { SensitiveTarget, Side, SideName, Surroundings } from './records'

export const sides: readonly { key: SideName; name: string }[] = [
  { key: 'EastTo', name: '东至' },
  { key: 'SouthTo', name: '南至' },
  { key: 'WestTo', name: '西至' },
  { key: 'NorthTo', name: '北至' },
]

/** With all that the server may leave out. */
export function complete({ Items, ...bounds }: Surroundings) {
  const withFiles = <Part extends Side>(part?: Part | null) =>
    ({ ...part, Files: part?.Files ?? [] }) as Part & WithFiles
  const entries = sides.map(({ key }) => [key, withFiles(bounds[key])])
  return {
    ...(Object.fromEntries(entries) as Record<SideName, Side & WithFiles>),
    Items: (Items ?? []).map(withFiles<SensitiveTarget>),
  }
}
type WithFiles = { Files: FileRecord[] }

/**
 * What a save sends: all texts and targets as they stand, of photos only the new ones and, from `saved`, the removed ones.
 * Waits for uploads that still run.
 */
export async function toRequest(PollutionSrcId: string, surroundings: Surroundings, saved: Set<string>) {
  const DeleteFiles: string[] = []
  async function newPhotos(files: FileList) {
    const { Files, Removes } = await getChanges(files)
    DeleteFiles.push(...Removes.filter((id) => saved.has(id)))
    return Files.map(({ FileId }) => FileId)
  }

  const targets = surroundings.Items ?? []
  const request: Record<string, unknown> = { PollutionSrcId }
  for (const { key } of sides) {
    const { Orientation = '', Files } = surroundings[key] ?? {}
    request[key] = { Orientation, Files: await newPhotos(Files) }
  }
  const Items: object[] = []
  for (const target of targets) Items.push({ ...fieldsOf(target), Files: await newPhotos(target.Files) })
  return { ...request, DeleteItems: removedFrom(targets), DeleteFiles, Items }
}

/** What only the server enters goes back as it came. */
const fieldsOf = ({
  SurroundingsItemId,
  SensitivityType,
  ItemType,
  ItemName,
  Orientation,
  Distance,
  Scale,
  Lng,
  Lat,
  EmergencyContactPerson,
  EmergencyContactPersonTel,
}: SensitiveTarget) => ({
  SurroundingsItemId,
  SensitivityType,
  ItemType,
  ItemName,
  Orientation,
  Distance,
  Scale,
  Lng,
  Lat,
  EmergencyContactPerson,
  EmergencyContactPersonTel,
})
