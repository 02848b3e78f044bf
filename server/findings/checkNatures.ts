/*
 * Keeps the purposes a check can have as indented text, has a tree made of them for each edition
 * and group, and serves that tree under the path of its edition.
 */
import { endpoints } from '../lib/api'
import { perGroup } from '../lib/store'
import { tree } from '../lib/trees'
import { both, type Edition, type Prefix } from './dangerSources'

/** What checks and patrols are for. */
const natures: Record<Edition, string> = {
  environmental: `
日常检查
  日巡检
  周巡检
专项检查
  废气治理
  废水治理
  危险废物
  噪声
环保督察整改复查
节假日检查`,
  safety: `
日常检查
  班组巡检
  车间巡检
专项检查
  消防安全
  电气安全
  特种设备
  危险作业
季节性检查
  防雷防汛
  防暑降温
  防冻防滑
综合性检查
节假日检查`,
}

/**
 * Edition and GroupId both go into the first argument, so it differs from tree to tree.
 */
export const checkNatures = both((edition) =>
  perGroup((group) => tree(`${edition} nature${group.GroupId}`, natures[edition])),
)

const inEdition = (edition: Edition, prefix: Prefix) =>
  endpoints(`${prefix}SecCheck/`, {
    GetSecCheckPropTree: ({ group }) => checkNatures[edition](group),
  })

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
