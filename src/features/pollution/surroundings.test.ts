// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { catchUp } from '@/components/forms/attempts'
import { toText } from '@/components/forms/changes'
import { formOf } from '@/components/forms/form'
import { useEdited } from '@/components/forms/useEdited'
import { removedFrom } from '@/core/removals'
import { composeOn, createLonePage } from '@/platform/fakePage'
import { editable, idsIn, mergeTargets, recognise, toRequest, type EditedSurroundings } from './surroundings'

/**
 * Waits for the first reading, which is asynchronous. `read` runs anew at each reading, so a test
 * changes what the server has by giving its own variable another value.
 */
async function open(read: () => EditedSurroundings) {
  const page = createLonePage()
  const { made } = composeOn(page, () => useEdited({ read: async () => read(), merge: { Items: mergeTargets } }))
  await vi.waitFor(() => expect(made.value).toBeTruthy())
  return { page, edited: made.value! }
}

it('undoes nothing that others saved while the user changed something else', async () => {
  const read = () =>
    editable({
      EastTo: { Orientation: '空地', Files: [{ FileId: 'photo' }] },
      Items: ['学校', '医院', '河流'].map((ItemName) => ({ SurroundingsItemId: ItemName, ItemName, Distance: 500 })),
    })
  let now = read()
  const { page, edited } = await open(() => now)

  // A new object, so that the changes below don't touch the one that the form has read first.
  now = read()
  now.EastTo = '消防站'
  now.Items[0]!.Distance = 400
  now.Items.pop()

  edited.SouthTo = '公路'
  removedFrom(edited.EastPhotos).push(edited.EastPhotos.pop()!.FileId!)
  // Others have changed the distance of this same target. The merge goes field by field, so 小学 and
  // 400 both stay.
  Object.assign(edited.Items[0]!, { ItemName: '小学' })
  edited.Items.push({ ItemName: '码头', Files: [] })

  await catchUp(page)
  expect(await toRequest('source', edited, idsIn(now))).toMatchObject({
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

it('lets the user take back what a save without an answer has brought there, with a photo', async () => {
  let stored = { ItemName: '学校', Files: [] as { FileId: string }[] }
  const { page, edited } = await open(() => editable({ Items: [{ SurroundingsItemId: '1', ...stored }] }))
  const [target] = edited.Items
  target!.ItemName = '小学'
  target!.Files.push({ FileId: 'photo', FileName: '1.jpg', IsNew: true })
  await catchUp(page)
  formOf(page).unanswered = { id: '', attempts: [{ save: '', said: toText({ record: edited }) }] }

  stored = { ItemName: '小学', Files: [{ FileId: 'photo' }] }
  // This is the name from the first reading again. Compared with that, it would count as
  // untouched, and `mergeTargets` would lay 小学 over it; it has to be compared with what the
  // unanswered save said.
  target!.ItemName = '学校'
  await catchUp(page)
  expect(edited.Items).toMatchObject([{ ItemName: '学校' }])
})

it('sends nothing twice that a save without an answer has brought there', async () => {
  const photo = { FileId: 'photo', FileInModule: 0, IsNew: true }
  const own = editable({ Items: [{ ItemName: '学校', Files: [photo] }, { ItemName: '学校' }, { ItemName: '' }] })
  const now = editable({ Items: [{ SurroundingsItemId: '1', ItemName: '学校', Files: [{ FileId: 'photo' }] }] })
  // Both targets named 学校 match the stored one, but the first takes the id 1, and `isTaken` then
  // keeps it from the second. The third has neither a name nor `said` to be known by.
  recognise(own.Items, now.Items)
  const { Items } = await toRequest('source', own, idsIn(now))
  expect(Items).toMatchObject([{ SurroundingsItemId: '1', Files: [] }, { ItemName: '学校' }, { ItemName: '' }])
  // `toMatchObject` passes over properties that it isn't told of, so a second target with the id 1
  // would go unnoticed above.
  expect(Items[1]).not.toHaveProperty('SurroundingsItemId', '1')
})
