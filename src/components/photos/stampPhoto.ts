import { qorvel } from '@/core/api/qorvel'
import { common } from '@/core/common'
import { formatDate } from '@/core/format'
import { quiet } from '@/core/http/loading'
import { fontOf } from '@/platform/device/drawPhoto'
import { locate, type Place } from '@/platform/device/location'
import { redrawPhoto } from '@/platform/device/redrawPhoto'
import { layOutStamp, TEXT_SIZE, toDegreesText, toGcj02 } from './stamp'

/** Makes a copy of a photo just taken, with a band that tells where, when and by whom. */
export async function stampPhoto(uri: string) {
  const time = formatDate(new Date(), 'yyyy-MM-dd hh:mm')
  const [site, photographer] = await Promise.all([describeSite(), nameUser()])
  const context = document.createElement('canvas').getContext('2d')!
  context.font = fontOf(TEXT_SIZE)
  const marks = layOutStamp({ ...site, time, photographer }, (text) => context.measureText(text).width)
  return redrawPhoto(uri, { marks })
}

const nameUser = () =>
  common.person.getInfos().then(
    ({ Person }) => Person.LocationName,
    () => '-',
  )

/** Where the phone is. Without a position all of it stays empty. */
async function describeSite() {
  try {
    const position = await locate()
    const { lng, lat } = toGcj02(position)
    return {
      longitude: toDegreesText(lng, 'E', 'W'),
      latitude: toDegreesText(lat, 'N', 'S'),
      place: await nameOf(position),
    }
  } catch (error) {
    qorvel.Log(`获取位置失败：${(error as GeolocationPositionError).message}`)
    return { longitude: '', latitude: '', place: '' }
  }
}

async function nameOf({ lng, lat }: Place): Promise<string> {
  try {
    const { result } = await qorvel.Group.Geocoder<string>({ Lng: lng, Lat: lat }, quiet)
    return JSON.parse(result).result.formatted_address ?? ''
  } catch {
    return ''
  }
}
