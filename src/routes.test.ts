/*
 * Guards two properties of the route table: no path occurs twice, and paired folders carry the
 * same titles and button labels but for a fixed list of differences.
 */
import { expect, test } from 'vitest'
import { routes } from './routes'

const route = (path: string) => routes.find((route) => route.path === path)!
const labels = (path: string) => route(path).buttons?.map(({ text, icon }) => text ?? icon) ?? []

test('every page has its own address', () => {
  expect(new Set(routes.map(({ path }) => path)).size).toBe(routes.length)
})

test('the safety editions differ from the environmental ones in five titles and a button', () => {
  const editions = {
    safetyCheck: 'FUN_SecCheck',
    FUN_HiddenDangersCheck: 'FUN_SecHiddenDangersCheck',
    FUN_RiskControl: 'FUN_SecRiskControl',
    FUN_Patrol: 'FUN_SecInspection',
  }
  const texts = (path: string) => [route(path).title, ...labels(path)].join()
  // Each path is compared with the one got by swapping the folder name; a twin path that is absent
  // makes route(path).title throw, so it fails the test too.
  const differing = Object.entries(editions).flatMap(([folder, twinFolder]) =>
    routes
      .map(({ path }) => path)
      .filter((path) => path.startsWith(`/pages/APPS/${folder}/`))
      .map((path) => [texts(path), texts(path.replace(folder, twinFolder))])
      .filter(([own, twin]) => own !== twin),
  )
  expect(differing).toEqual([
    ['环境检查', '安全检查'],
    ['环境隐患排查', '安全隐患排查'],
    ['环境因素分析,环境因素清单', '风险分析,风险清单'],
    ['环境因素清单', '风险清单'],
    ['巡检管理', '安全巡检'],
  ])
})
