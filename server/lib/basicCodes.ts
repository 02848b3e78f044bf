/*
 * Serves fixed lists of codes by type and turns a code's id back into its name. Ids are not
 * stored: they are counted up from the first id of the type, and lookups by id search one list
 * built when the module loads. As an id depends on position, inserting or reordering names shifts
 * the ids after it, so additions belong at the end.
 */
import type { BasicCode } from '@/core/services/basicCode'
import { endpoints, refuse } from './api'

/** The codes of each type, with the id of the first; the ids of risk levels also stand in the app. */
const types: Record<number, [firstId: number, names: string]> = {
  9: [
    9001,
    '化学原料和化学制品制造业 医药制造业 石油、煤炭及其他燃料加工业 橡胶和塑料制品业 金属制品业 通用设备制造业 电气机械和器材制造业 汽车制造业 食品制造业 造纸和纸制品业 纺织业 电力、热力生产和供应业 水的生产和供应业 仓储业 生态保护和环境治理业 其他行业',
  ],
  10: [10001, '电力 天然气 蒸汽 原煤 柴油 汽油 液化石油气 生物质燃料 新鲜水'],
  11: [
    11001,
    '物体打击 车辆伤害 机械伤害 起重伤害 触电 淹溺 灼烫 火灾 高处坠落 坍塌 锅炉爆炸 容器爆炸 其他爆炸 中毒和窒息 其他伤害',
  ],
  12: [12001, '轻伤 重伤 死亡'],
  13: [170, '低风险 一般风险 较大风险 重大风险'],
  14: [14001, '公司级 部门级 车间级 班组级 岗位级'],
  15: [15001, '总经理 分管副总经理 部门经理 车间主任 班组长 岗位员工'],
  16: [16001, '日常检查 专项检查 综合检查 季节性检查 节假日检查'],
  17: [17001, '居民区 学校 医院 机关单位 饮用水水源地 河流 湖泊 自然保护区 基本农田 其他'],
  35: [35001, '大型 中型 小型 微型'],
  62: [62001, '环境空气 地表水 地下水 声环境 土壤环境'],
}

/**
 * Type 13 starts at 170 and has four names, hence ids 170 to 173. Names are split at spaces, so
 * none may contain one.
 */
const codesOf = (type: string): BasicCode[] => {
  const [firstId, names] = types[Number(type)] ?? [0, '']
  return names
    .split(' ')
    .filter(Boolean)
    .map((CodeName, place) => ({ BasicCodeId: String(firstId + place), CodeName, CodeType: Number(type) }))
}

const allCodes = Object.keys(types).flatMap(codesOf)

export const industries = codesOf('9')

export function codeNameOf(id: string) {
  const code = allCodes.find(({ BasicCodeId }) => BasicCodeId === id)
  if (!code) throw refuse('基础编码不存在！')
  return code.CodeName
}

export default endpoints('/uni/BasicCode/', {
  GetTypeBasicCodes: ({ params }) => codesOf(params.CodeType),
  GetTypesBasicCodes: ({ params }) => params.CodeTypes.split('|').flatMap(codesOf),
  GetBasicCodeName: ({ params }) => codeNameOf(params.BasicCodeId),
})
