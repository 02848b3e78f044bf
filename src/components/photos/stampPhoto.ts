import { qorvel } from '@/core/api/qorvel'
import { common } from '@/core/common'
import { formatDate } from '@/core/format'
import { fontOf } from '@/platform/device/drawPhoto'
import { locate, type Place } from '@/platform/device/location'
import { redrawPhoto } from '@/platform/device/redrawPhoto'
import { stopwatch } from '@/platform/stopwatch'
import { within } from '@/platform/within'
import { layOutStamp, TEXT_SIZE, toDegreesText, toGcj02 } from './stamp'

/** Where the phone is says nothing about a photo that is older: its app was ended before the stamp was on it. */
const JUST_TAKEN = 2 * 60_000
/** The name of the place, from a server, is worth less than the user's time. */
const NAMED_WITHIN = 5_000
/** Where a photo has waited in vain, as in a basement, the next ones would, too. */
const VAIN_FOR = 60_000
let sinceVain: (() => number) | undefined

const nowhere = { longitude: '', latitude: '', place: '' }

/** Makes a copy of a photo, with a band that tells where and when it was taken, and by whom. */
export async function stampPhoto(uri: string, taken: Date) {
  const time = formatDate(taken, 'yyyy-MM-dd hh:mm')
  const site = Date.now() - taken.getTime() < JUST_TAKEN ? describeSite() : nowhere
  const photographer = common.person.me.LocationName
  const context = document.createElement('canvas').getContext('2d')!
  context.font = fontOf(TEXT_SIZE)
  const marks = layOutStamp({ ...(await site), time, photographer }, (text) => context.measureText(text).width)
  return redrawPhoto(uri, { marks })
}

/** Where the phone is. Without a position all of it stays empty. */
export async function describeSite() {
  if (sinceVain && sinceVain() < VAIN_FOR) return nowhere
  const waited = stopwatch()
  try {
    const position = await locate()
    const { lng, lat } = toGcj02(position)
    return {
      longitude: toDegreesText(lng, 'E', 'W'),
      latitude: toDegreesText(lat, 'N', 'S'),
      place: await within(NAMED_WITHIN, nameOf(position), ''),
    }
  } catch (error) {
    // a refusal comes at once, and may be taken back at any time
    if (waited() > 1000) sinceVain = stopwatch()
    qorvel.Log(`获取位置失败：${(error as GeolocationPositionError).message}`)
    return nowhere
  }
}

async function nameOf({ lng, lat }: Place): Promise<string> {
  try {
    const { result } = await qorvel.Group.Geocoder({ Lng: lng, Lat: lat })
    return JSON.parse(result).result.formatted_address ?? ''
  } catch {
    return ''
  }
}
