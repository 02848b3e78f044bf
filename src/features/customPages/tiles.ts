import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import type { CustomForm, PageInput } from './customForm'
import type { PageDefinition, Tile } from './definition'

/** The names of the pages that the user may open, as far as the definition wants them asked for. */
export async function readPermitted({ definition: { permission }, keys }: CustomForm) {
  if (!permission) return { result: [] }
  const { domain, api, webpage } = permission
  const { result } = await (domain === 'kx' ? kx : qorvel).GetData<string[] | null>(api, { ...keys, PageCode: webpage })
  return { result: result ?? [] }
}

const codeOf = ({ app, pageCode }: Tile) => app || pageCode

/** The groups with the tiles that show. Without any permitted name there is no restriction. */
export function shownTiles({ tiles, permission }: PageDefinition, permitted: string[]) {
  const codes = (permission?.pagemaps ?? []).filter(({ webPage }) => permitted.includes(webPage))
  const shows = (tile: Tile) => !permitted.length || codes.some(({ pageCode }) => pageCode === codeOf(tile))
  return tiles.map(({ label, apps }) => ({ label, tiles: apps.filter(shows) })).filter(({ tiles }) => tiles.length)
}

/** Opens what is behind a tile, for the record that its page is about. */
export function openTile(
  { page, keys, id }: Pick<CustomForm, 'page' | 'keys' | 'id'>,
  { custom, app, pageCode }: Partial<Tile>,
) {
  const params: PageInput = { extends: { ...keys }, edit: false, id }
  if (custom) {
    const name = custom.replaceAll('_', '/')
    return page.open(`/pages/custom/model${name}`, { query: { pageCode, op: 0 }, send: { params } })
  }
  if (app) return page.open(app, { send: { params } })
  page.open('/pages/custom/model1/detail', { query: { pageCode }, send: { params } })
}
