import { Hono } from 'hono'
import { endpoints } from './api'

const park = '江苏省泰州市泰兴市示例化工园区'
const plant = '泰文诺化工有限公司'

/** The invented buildings: metres east and north of the plant's middle, width and depth. */
const buildings: [name: string, east: number, north: number, width: number, depth: number][] = [
  [`${plant}办公楼`, -170, -130, 110, 40],
  [`${plant}质检中心`, -30, -130, 80, 40],
  [`${plant}危废暂存间`, 165, -130, 70, 40],
  [`${plant}一车间`, -150, -20, 150, 90],
  [`${plant}二车间`, 20, -20, 150, 90],
  [`${plant}甲类仓库`, 165, -20, 90, 90],
  [`${plant}锅炉房`, -190, 110, 70, 60],
  [`${plant}配电室`, -90, 110, 60, 60],
  [`${plant}污水处理站`, 20, 110, 110, 60],
  [`${plant}储罐区`, 160, 110, 100, 80],
  ['滨江路1号园区管委会', -420, -60, 120, 70],
  ['滨江路6号园区消防站', -420, 90, 120, 80],
  ['澄源路2号园区污水处理厂', 420, 60, 160, 200],
  ['澄源路9号公用码头', 100, 380, 420, 60],
]

const middle = { Lng: 119.95, Lat: 32.16 }
const metres = { Lng: 111_320 * Math.cos((middle.Lat / 180) * Math.PI), Lat: 110_900 }

const at = (east: number, north: number) => ({
  Lng: Number((middle.Lng + east / metres.Lng).toFixed(6)),
  Lat: Number((middle.Lat + north / metres.Lat).toFixed(6)),
})

/** Places for sample records. */
export const places = buildings.map(([name, east, north]) => ({ Location: park + name, ...at(east, north) }))

const directions = ['东', '东北', '北', '西北', '西', '西南', '南', '东南']

/** The address of a place. Far from the invented buildings it can only repeat the coordinates. */
export function addressAt(lng: number, lat: number) {
  const distances = buildings.map(([name, buildingEast, buildingNorth, width, depth]) => {
    const east = (lng - middle.Lng) * metres.Lng - buildingEast
    const north = (lat - middle.Lat) * metres.Lat - buildingNorth
    const inside = Math.abs(east) <= width / 2 && Math.abs(north) <= depth / 2
    const direction = directions[Math.round(Math.atan2(north, east) / (Math.PI / 4)) & 7]
    return { name, direction, metres: inside ? 0 : Math.round(Math.hypot(east, north)) }
  })
  const nearest = distances.reduce((best, next) => (next.metres < best.metres ? next : best))
  if (nearest.metres > 2000) return `示例地址（经度${lng.toFixed(4)}，纬度${lat.toFixed(4)}）`
  return park + nearest.name + (nearest.metres ? `${nearest.direction}约${nearest.metres}米` : '')
}

/** What a search for an address finds; a whole address leads to the building that it names. */
const find = (text: string) =>
  places.find(({ Location }, index) => Location.includes(text) || text.includes(buildings[index]![0]))

/** What the map pages draw: the map tiles of a setting, or the invented buildings. */
const base = {
  middle: [middle.Lat, middle.Lng],
  tiles: process.env.SAMPLE_TILES,
  credit: process.env.SAMPLE_TILES_CREDIT,
  buildings: buildings.map(([name, east, north, width, depth]) => ({
    name: name.replace(/^.+(公司|号)/, ''),
    corners: [-0.5, 0.5].map((half) => at(east + half * width, north + half * depth)).map(({ Lat, Lng }) => [Lat, Lng]),
  })),
}

export default endpoints('/uni/Group/', {
  Geocoder: ({ params: { Lng, Lat } }) =>
    JSON.stringify({ result: { formatted_address: addressAt(Number(Lng), Number(Lat)) } }),
})

export const mapData = new Hono()
  .get('/base.js', (c) => c.body(`export default ${JSON.stringify(base)}`, 200, { 'Content-Type': 'text/javascript' }))
  .get('/address', (c) => c.json(addressAt(Number(c.req.query('lng')), Number(c.req.query('lat')))))
  .get('/place', (c) => c.json(find(c.req.query('text') ?? '') ?? null))
