// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { startFakeServer } from '@/core/http/fakeServer'
import { createChannel } from '@/platform/events'
import { createLonePage } from '@/platform/fakePage'
import { pageKey } from '@/platform/page'
import pages from './pages'

/**
 * A node as the server sends it; `HasChild` follows from the children given, so the two cannot
 * disagree.
 */
const node = (Id: string, ItemData: unknown, ...Childs: object[]) => ({
  Id,
  Name: `name ${Id}`,
  ItemData,
  HasChild: Childs.length > 0,
  Childs,
})
const label = (LabelId: string) => ({ LabelId, LabelName: `name ${LabelId}` })
const person = { PersonnelId: 'person', LocationName: 'name person', AvatarUrl: '' }

beforeEach(() => {
  // A small tree: `b` lies below `a`, and `c` stands beside it.
  const result = [node('a', label('a'), node('b', label('b'))), node('c', label('c'))]
  // The departments have the same shape below one more root, and their `ItemData` is a list of
  // persons. Only `a` has a person of its own.
  startFakeServer({
    '/uni/Group/GetGroupTree': { result: node('root', [], node('a', [person], node('b', [])), node('c', [])) },
    '/and/Group/GetStationsTree': { result },
    '/and/GroupArea/GetAreaTree': { result },
    '/uni/Affair/AffItem/GetLabelTree': { result },
  })
})

/** What the opener hears when the user taps marks, by their nodes, names ("=a"), buttons, by their place, or goes back. */
async function answersTo(path: string, params: unknown, taps: (string | number)[], isShown = true) {
  const [opener, end] = createChannel()
  const answers: unknown[] = []
  opener.on('selected', (answer) => answers.push(answer))
  opener.emit('params', params)

  // The route comes from the real list, so the cases cover its entry as well: the view, the props
  // and the address.
  const route = pages.find((route) => route.path === `/pages/common/${path}`)!
  const page = createLonePage(route, {}, end)
  page.visible = true
  const picker = mount((await route.view!()).default, {
    props: route.props,
    global: { provide: { [pageKey as symbol]: page } },
  })
  // Marks appear once the tree has arrived. A test that presses a button before that passes false
  // for `isShown`.
  if (isShown) await vi.waitFor(() => picker.get('.mark'))
  // A number presses a title-bar button, `back` goes back, `=a` taps the name of node `a`, and a
  // bare id taps its mark. The ids of the nodes must therefore not be `back` or begin with `=`.
  for (const tap of taps) {
    if (typeof tap === 'number') page.events.button[0]!(tap)
    else if (tap === 'back') page.events.backPress.forEach((handler) => handler())
    else if (tap[0] === '=')
      picker
        .findAll('.content')
        .find((name) => name.text() === `name ${tap[1]}`)!
        .trigger('click')
    else picker.get(`[aria-label="name ${tap}"]`).trigger('click')
    // Lets the view draw a tap before the next one looks for its element.
    await nextTick()
  }
  // what is still to come would be drawn after the test
  picker.unmount()
  return answers
}

const single = 'select_label/select_label_single'
const labels = 'select_label/select_label'
/**
 * The one page here with a second button, so tap 1, the reset, is used with it alone.
 */
const areas = 'dianjiantoyong/qyxz/qyxz'
const departments = 'bmxz/bmxz1_multiple'

// The last column lists the answers heard: `[null]` is an empty choice, `[]` is silence. After a
// reset, `[1, 1, 'back']` gives null once, not once per press. Of several labels, those in the
// tree come first and in its order: with `x` sent and `c` tapped, the answer is `c`, then `x`,
// which the tree lacks. In the last case `person` comes before `c`, though tapped later, because
// it lies below `a`.
it.each<[string, string, unknown, (string | number)[], unknown[]]>([
  ['a department', 'bmxz/bmxz1', {}, ['a', 'b', 0], [{ GroupId: 'b', GroupName: 'name b' }]],
  ['a post', 'bmxz/gwxz', undefined, ['c', 0], [{ Id: 'c', Name: 'name c' }]],
  ['a label', single, { LabelId: 'a' }, ['c', 0], [{ LabelId: 'c', LabelName: 'name c' }]],
  ['nothing when the node marked at start was not tapped', single, { LabelId: 'a' }, [0], []],
  ['an empty choice where that may be', 'bmxz/bmxz1', { GroupId: 'a', canEmpty: true }, [0], [null]],
  ['nothing when the mark was taken off', areas, {}, ['c', 'c', 0], []],
  ['nothing to a user who goes back', areas, {}, ['c', 'back'], []],
  ['an empty choice after a reset', areas, { selected: 'a' }, [1, 0], [null]],
  ['the same to a user who then goes back', areas, { selected: 'a' }, [1, 1, 'back'], [null]],
  ['only what was chosen after a reset', areas, { selected: 'a' }, ['c', 1, 'a', 0], [{ Id: 'a', Name: 'name a' }]],
  ['a unit without others below it by its name', areas, {}, ['=a', '=c', 0], [{ Id: 'c', Name: 'name c' }]],
  ['the labels that came in', labels, [label('x')], [0], [[label('x')]]],
  ['a label that is no longer in the tree', labels, [label('x')], ['c', 0], [[label('c'), label('x')]]],
  ['not one that was taken away', labels, [label('x'), label('c')], ['x', 0], [[label('c')]]],
  ['labels in the order of the tree', labels, [label('c')], ['b', 0], [[label('b'), label('c')]]],
  ['an empty list of labels', labels, [label('c')], ['c', 0], [[]]],
  ['nothing where no department is marked', departments, {}, ['c', 'c', 0], []],
  [
    'departments, and own persons of one that has others below it',
    departments,
    {},
    ['c', 'person', 0],
    [
      [
        { GroupId: 'person', GroupName: 'name person' },
        { GroupId: 'c', GroupName: 'name c' },
      ],
    ],
  ],
])('answers %s', async (_, path, params, taps, expected) => {
  expect(await answersTo(path, params, taps)).toEqual(expected)
})

// The button is pressed before the tree is there. `canEmpty` would give null on a loaded tree with
// nothing marked, but here the user has not seen any choice, so the opener must hear nothing.
it('leaves what the opener has while there is nothing to choose from yet', async () => {
  expect(await answersTo('bmxz/gwxz', { canEmpty: true }, [0], false)).toEqual([])
})
