/*
 * Checks how an address is worded inside, beside and far from a building.
 */
import { expect, test } from 'vitest'
import { addressAt, places } from './places'

const workshop = places.find(({ Location }) => Location.endsWith('一车间'))!

// 0.0005 degrees of latitude are 55 metres, beyond the 45 from the workshop's middle to its edge.
test.each([
  ['in a building', 0, 0, workshop.Location],
  ['beside it', 0, 0.0005, `${workshop.Location}北约55米`],
  ['in another city', -3, 8, '示例地址（经度116.9484，纬度40.1598）'],
])('names a place %s', (_, lng, lat, address) => {
  expect(addressAt(workshop.Lng + lng, workshop.Lat + lat)).toBe(address)
})
