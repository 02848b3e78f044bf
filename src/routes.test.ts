import { expect, test } from 'vitest'
import { routes } from './routes'

const count = (has: (route: (typeof routes)[number]) => unknown) => routes.filter(has).length
const route = (path: string) => routes.find((route) => route.path === path)!
const labels = (path: string) => route(path).buttons?.map(({ text, icon }) => text ?? icon) ?? []

test('every page has its own address', () => {
  expect(new Set(routes.map((route) => route.path)).size).toBe(424)
  expect(routes).toHaveLength(424)
})

test.each([
  ['/pages/APPS/', 237],
  ['/pages/index/', 89],
  ['/pages/common/', 35],
  ['/pages/custom/', 22],
  ['/pages/xmkb/', 19],
  ['/pages/wd/', 11],
  ['/pages/my/', 9],
  ['/pages/login/', 2],
])('%s holds %i pages', (folder, pages) => {
  expect(count(({ path }) => path.startsWith(folder))).toBe(pages)
})

test('no page has lost a setting', () => {
  expect(count((route) => route.view)).toBe(routes.length)
  expect(count((route) => route.tab)).toBe(4)
  expect(count((route) => route.ownTop)).toBe(7)
  expect(count((route) => route.refresh)).toBe(59)
  expect(count((route) => route.bounce === false)).toBe(62)
  expect(count((route) => route.buttons)).toBe(158)
  expect(count((route) => route.bar === '#2589EF' && !route.ownTop)).toBe(216)
})

test.each([
  ['/pages/xmkb/xmkb', ['icon-arrows_circle_plus', 'icon-search']],
  ['/pages/index/simple_click/environment_check/new_explain/new_explain', ['icon-increase', 'icon-search']],
  ['/pages/common/dianjiantoyong/qyxz/qyxz', ['确定', '重置']],
  ['/pages/index/simple_click/environment_check/yhpc_new/yhpc/yhpc', [' 随拍', '筛选  ']],
])('%s has its two buttons in order', (path, buttons) => {
  expect(labels(path)).toEqual(buttons)
})

test('the safety editions differ from the environmental ones in three titles and a button', () => {
  const editions = {
    safetyCheck: 'FUN_SecCheck',
    FUN_HiddenDangersCheck: 'FUN_SecHiddenDangersCheck',
    FUN_RiskControl: 'FUN_SecRiskControl',
    FUN_Patrol: 'FUN_SecInspection',
  }
  const texts = (path: string) => [route(path).title, ...labels(path)].join()
  const differing = Object.entries(editions).flatMap(([folder, twinFolder]) =>
    routes
      .map(({ path }) => path)
      .filter((path) => path.startsWith(`/pages/APPS/${folder}/`))
      .map((path) => [texts(path), texts(path.replace(folder, twinFolder))])
      .filter(([own, twin]) => own !== twin),
  )
  expect(differing).toEqual([
    ['环境因素分析,环境因素清单', '风险分析,风险清单'],
    ['环境因素清单', '风险清单'],
    ['巡检管理', '安全巡检'],
  ])
})
