import { defineComponent } from 'vue'
import { expect, it } from 'vitest'
import { pages, twins } from './routes'

it('tells a view which of its pages it is, also in a second folder', () => {
  const List = defineComponent({ props: { list: { type: String as () => 'own' | 'all', required: true } } })
  const view = async () => ({ default: List })
  const rows = pages('/a/', '#fff', {
    own: { title: '我的', view, props: { list: 'own' } },
    // @ts-expect-error a missing prop
    missing: { view },
    // @ts-expect-error a misspelt prop
    misspelt: { view, props: { lists: 'own' } },
    // @ts-expect-error a value that the view does not know
    wrong: { view, props: { list: 'none' } },
  })
  expect(twins(rows, '/a/', '/b/', { own: { title: '自己的' } })[0]).toEqual({
    path: '/b/own',
    bar: '#fff',
    title: '自己的',
    view,
    props: { list: 'own' },
    twin: true,
  })
})
