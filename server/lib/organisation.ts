import { idOf } from './store'
import { tree } from './trees'

// departments with the posts in them; "安全员×3" is held by three persons
const plant = `
泰文诺化工有限公司
  总经理办公室: 总经理 副总经理×2 总工程师 办公室主任 秘书
  安全环保部: 经理 安全主管 安全员×3 环保主管 环保员×2
  生产部
    一车间: 车间主任 工艺员 班长×2 操作工×5
    二车间: 车间主任 工艺员 班长×2 操作工×5
    公用工程车间: 车间主任 锅炉工×2 污水处理工×2
  设备部: 经理 设备工程师×2 电工×2 仪表工 维修工×2
  质检中心: 主任 化验员×3
  仓储物流部: 经理 仓库管理员×2 叉车工
  行政人事部: 经理 人事专员 保安队长
  财务部: 经理 会计 出纳
  采购销售部: 经理 采购员 销售员×2
`

// large enough to try how the app copes with five thousand persons
const works = ['泰州', '南通', '盐城', '连云港', '淮安', '宿迁', '徐州', '扬州', '镇江', '常州', '东营', '淄博']

const work = (place: string) => `
  ${place}分公司: 总经理 副总经理×2 总工程师
    安全环保部: 部长 副部长 安全工程师×6 环保工程师×4
      应急救援队: 队长 队员×16
    生产管理部: 部长 副部长 调度员×8
      合成工段: 工段长 班长×4 操作工×76
      精馏工段: 工段长 班长×4 操作工×64
      包装工段: 工段长 班长×4 包装工×48
    设备动力部: 部长 副部长 设备工程师×8
      机修班: 班长 维修工×30
      电仪班: 班长 电工×16 仪表工×14
    质量管理部: 部长 质量工程师×4
      化验室: 主任 化验员×24
    仓储物流部: 部长 调度员×3
      原料库: 主任 仓库管理员×10 叉车工×8
      成品库: 主任 仓库管理员×10 叉车工×8
    综合管理部: 部长 行政专员×4 人事专员×4 会计×4
      后勤班: 班长 厨师×6 保洁员×8`

const holding = `
华泰新材料集团股份有限公司
  集团办公室: 董事长 总裁 副总裁×4 主任 秘书×3
  集团安环部: 部长 副部长×2 安全督查×8 环保督查×6
  集团工程部: 部长 项目经理×10 工程师×20
  集团信息部: 部长 系统管理员×3 工程师×12
${works.map(work).join('')}
`

function group(number: number, GroupName: string, departments: string) {
  const GroupId = idOf('group', number)
  return { GroupId, GroupName, departments: tree('department' + GroupId, departments) }
}

/** A member organisation; all records belong to one. */
export type Group = ReturnType<typeof group>

/** A new login works in the first one that its person belongs to. */
export const groups = [group(1, '泰文诺化工有限公司', plant), group(2, '华泰新材料集团股份有限公司', holding)]

/** The branches of the larger group, which have work of their own; one without a name stands for the other group. */
export function branches(group: Group) {
  const names = group.departments[0]!.Childs.map(({ Name }) => Name).filter((name) => name.endsWith('分公司'))
  return names.length ? names : ['']
}
