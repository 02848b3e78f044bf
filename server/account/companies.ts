import type { Place } from '@/components/forms/pick'
import type { CompanyRow } from '@/pickers/records'
import { endpoints } from '../lib/api'
import { industries } from '../lib/basicCodes'
import { allSurnames, givenNames } from '../lib/names'
import { contains, dice, paged, table } from '../lib/store'
import { tree } from '../lib/trees'

interface Company extends Omit<CompanyRow, 'GroupCompanyId'> {
  Classify: { Id: string; Name: string }
  /** 0 in use, 1 deregistered. */
  DataStatus: number
  Contact?: string
  ContactTelNo?: string
  TelNo?: string
  Postcode?: string
  Location?: Place
}

// each with the place of its industry in the code list, where it is known
const names = `
园区企业
  重点监管企业
    沐澜精细化工有限公司 0
    昱衡树脂有限公司 0
    砺川制药股份有限公司 1
    禾岫农药化工有限公司 0
    桐汐石化仓储有限公司 13
    泊昀新材料科技（泰兴）有限公司高性能水性树脂及配套助剂生产基地项目分公司 0
    汐岚氯碱有限公司 0
  一般企业
    岑固橡塑制品有限公司 3
    帆朔船舶配件有限公司 4
    鹭沅造纸有限公司 9
    稔丰食品添加剂有限公司 8
    绡青纺织印染有限公司 10
    辂通汽车零部件有限公司 7
    粟桥粮油有限公司
相关方
  供应商
    霁泰气体有限公司 0
    衔沣阀门制造有限公司 5
    烁图电气有限公司 6
    漱源泵业有限公司 5
    澈沐水处理药剂有限公司 0
    护岑劳保用品有限公司
    骐达危险品运输有限公司 13
  承包商
    筑岫建安工程有限公司 15
    擎砺设备安装有限公司 15
    蓝氅防腐保温工程有限公司 15
    旸正电力检修有限公司 11
    攀岑脚手架租赁有限公司
  服务机构
    衡谧环境检测有限公司 14
    安翊安全技术咨询服务有限公司 14
    沅净危险废物集中处置有限公司 14
    澄沅污水处理有限公司 12
    康霁职业健康体检中心
    博岚环境影响评价与清洁生产审核联合技术服务中心（有限合伙） 14
    衡昱特种设备检验有限公司 14
    暖沐园区热力有限公司 11
`

/** Other companies that a group deals with. */
export const companies = table('GroupCompanyId', (group): Company[] => {
  const luck = dice('companies' + group.GroupId)
  const name = () => luck.pick([...allSurnames]) + luck.pick(givenNames)
  const digits = (count: number) => Array.from({ length: count }, () => luck.number(0, 9)).join('')
  const classes = tree('company class', names).flatMap(({ Childs }) => Childs)
  return classes.flatMap(({ Id, Name, Childs }) =>
    Childs.map((node): Company => {
      const [CompanyName = '', industry] = node.Name.split(' ')
      const company = {
        CompanyName,
        Classify: { Id, Name },
        DataStatus: luck.likely(0.05) ? 1 : 0,
      }
      if (!industry) return company
      const { BasicCodeId, CodeName } = industries[Number(industry)]!
      return {
        ...company,
        Incorporator: name(),
        UnifiedSocialCreditCode: luck.likely(0.1) ? '' : `91321283MA${digits(8)}`,
        Industry: { Id: BasicCodeId, Name: CodeName },
        Contact: name(),
        ContactTelNo: `1390000${digits(4)}`,
        TelNo: `0523-0000${digits(4)}`,
        Postcode: '225400',
        Location: { Location: `江苏省泰州市泰兴市示例化工园区滨江路${luck.number(7, 88)}号`, Lat: 32.16, Lng: 119.95 },
      }
    }),
  )
})

export default endpoints('/uni/GroupCompany/', {
  GetCompanys: ({ group, params }) =>
    paged(
      companies(group).all.filter(
        ({ CompanyName, DataStatus }) =>
          contains(params.KeyWords, CompanyName) && (!params.DataStatus || DataStatus === Number(params.DataStatus)),
      ),
      params,
    ),
})
