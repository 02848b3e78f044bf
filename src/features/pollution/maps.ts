import type { Tile } from '@/features/customPages/definition'
import { gas, water } from './outlets'

interface Overlays {
  /** JSON texts of what is drawn on the map. */
  SignOverlays?: string
  SvgOverlays?: string
  Forms?: object[] | null
  Facilitys?: object[] | null
  SecCheck?: unknown
  Lng?: number | null
  Lat?: number | null
}

export interface SourceOverlays extends Overlays {
  PollutionSrcId: string
  PollutionSrcName: string
}

const drawn = ({ SignOverlays }: Overlays, empty = {}): object => (SignOverlays ? JSON.parse(SignOverlays) : empty)
const svgs = ({ SvgOverlays }: Overlays) => (SvgOverlays ? { svgs: JSON.parse(SvgOverlays) } : {})

/** What the map of all sources is told. One without a place can't be on it. */
export const toEntries = (sources: SourceOverlays[]) =>
  sources
    .filter(({ Lng }) => typeof Lng === 'number')
    .map((source) => ({
      PollutionSrcId: source.PollutionSrcId,
      PollutionSrcName: source.PollutionSrcName,
      ...drawn(source),
      ...svgs(source),
      forms: source.Forms,
      facilitys: source.Facilitys,
      secCheck: source.SecCheck,
      center: { lng: source.Lng, lat: source.Lat },
    }))

/** What the map of one source is told, which has other names and no empty lists. */
export const toMarking = (source: Overlays) => ({
  ...drawn(source, { overlays: [] }),
  SecCheck: source.SecCheck,
  center: { lng: source.Lng, lat: source.Lat },
  ...svgs(source),
  ...(source.Forms?.length && { forms: source.Forms }),
  ...(source.Facilitys?.length && { facilitys: source.Facilitys }),
})

const list = (pageCode: string): Partial<Tile> => ({ custom: '1_list', pageCode })

/** What the maps can open, each with the member that has its record's id. */
const targets = new Map<unknown, [tile: Partial<Tile>, key: string]>([
  ['topollutionsrc', [{ custom: '1_detail', pageCode: 'PU000549' }, 'PollutionSrcId']],
  ['toseccheck', [list('PU00057X'), 'PollutionSrcId']],
  ['tosolidwaste', [list('PU00056V'), 'PollutionSrcId']],
  ['tohazardouswaste', [list('PU00057K'), 'PollutionSrcId']],
  ['toformgas', [{ app: gas.detail }, gas.key]],
  ['toformwater', [{ app: water.detail }, water.key]],
])

/**
 * The page that a map asks for, with what it is about. `own` are the keys of the source whose map it is. Nothing where the
 * map asks for what there is not.
 */
export function targetOf(method: unknown, extendData: unknown, own?: Record<string, unknown>) {
  const [tile, key = ''] = targets.get(method) ?? []
  if (!tile || (own && method === 'topollutionsrc')) return
  const asked = { ...(typeof extendData === 'object' ? extendData : undefined) } as Record<string, unknown>
  const keys = { ...own, ...asked }
  const id = key === 'PollutionSrcId' && own ? own[key] : asked[key]
  return typeof id === 'string' && id ? { tile, keys, id } : undefined
}
