import { expect, it } from 'vitest'
import { removedFrom } from '@/core/removals'
import { complete, toRequest } from './surroundings'

it('undoes nothing that others saved while the user changed something else', async () => {
  const read = () =>
    complete({
      EastTo: { Orientation: '空地', Files: [{ FileId: 'photo' }] },
      Items: ['学校', '医院', '河流'].map((ItemName) => ({ SurroundingsItemId: ItemName, ItemName, Distance: 500 })),
    })
  const [edited, before, now] = [read(), read(), read()]

  now.EastTo.Orientation = '消防站'
  now.Items[0]!.Distance = 400
  now.Items.pop()

  edited.SouthTo.Orientation = '公路'
  removedFrom(edited.EastTo.Files).push(edited.EastTo.Files.pop()!.FileId!)
  Object.assign(edited.Items[0]!, { ItemName: '小学' })
  edited.Items.push({ ItemName: '码头', Files: [] })

  expect(await toRequest('source', edited, before, now)).toMatchObject({
    EastTo: { Orientation: '消防站', Files: [] },
    SouthTo: { Orientation: '公路' },
    DeleteItems: [],
    DeleteFiles: ['photo'],
    Items: [
      { SurroundingsItemId: '学校', ItemName: '小学', Distance: 400 },
      { ItemName: '医院' },
      { ItemName: '码头' },
    ],
  })
})
