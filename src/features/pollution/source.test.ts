/*
 * Checks the text that a save sends, from a new source and from a loaded one, each taken through
 * `editable` and then `toJson`.
 */
import { expect, it } from 'vitest'
import { editable, toJson } from './source'

const entered = { GroupCompanyId: 'C1', RegistrationNo: 'R1', LicenseNo: 'L1' }

it('sends of a new source what was entered, and nothing that comes with its company', () => {
  const source = { ...editable(), ...entered, CompanyName: '甲公司', Incorporator: '周敏' }
  // Compared as text, so the order of the keys counts too. Ids that are undefined drop out in
  // `JSON.stringify`, while dates and amounts that are missing go as null.
  expect(toJson(undefined, source, [])).toBe(
    '{"GroupCompanyId":"C1","RegistrationNo":"R1","LicenseNo":"L1","ProduceStatus":true,"RegisterDate":null,' +
      '"ProduceDate":null,"TotalInvestment":null,"FloorSpace":null,"EnvironmentInvestment":null,"LandUseFor":"",' +
      '"IsLeaseFactory":true,"LeaseFactoryName":"","IndustrialParkName":"","CoveredArea":null,"WaterUsed":null,"Files":[]}',
  )
})

it('tells a 0 that was typed from one that nobody entered, and a typed park from one that was picked', () => {
  const loaded = {
    ...{ ...entered, PollutionSrcId: 'S1', PollutionSrcName: '一厂', ProduceStatus: false, IsLeaseFactory: false },
    ...{ RegisterDate: '2010-05-01 00:00:00', FloorSpace: 0, LeaseFactoryName: '园区公司' },
  }
  // The typed '0' is a string and therefore truthy, so `||` keeps it. The loaded `FloorSpace` is
  // the number 0 and turns into null.
  const source = { ...editable(loaded), TotalInvestment: '0', IndustrialParkId: '', IndustrialParkName: '滨江园区' }
  const sent = JSON.parse(toJson('S1', source, []))
  expect(sent).toMatchObject({
    ...{ PollutionSrcId: 'S1', RegisterDate: '2010-05-01', FloorSpace: null, TotalInvestment: '0' },
    ...{ IsLeaseFactory: false, LeaseFactoryName: '园区公司', IndustrialParkName: '滨江园区' },
  })
  // `toMatchObject` passes over keys it wasn't given, so a missing one needs its own check.
  expect(sent).not.toHaveProperty('IndustrialParkId')
})
