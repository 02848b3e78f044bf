/*
 * Keeps the companies that a group deals with, and answers for them. The outline in `names` gives
 * both the tree of classes and the sample companies, whose details are drawn by dice when the
 * table of a group is filled. Reading goes through `maySee`; changing is for managers, by `own` or
 * by the check in AddCompany. What a form sends passes through `readCompany`, which brings it into
 * the shape of the record.
 */
import type { Named } from '@/core/records'
import type { PersonReference } from '@/components/forms/pick'
import { FileInModule } from '@/core/enums'
import type { ServerNode } from '@/core/treeTranslator'
import type { Company as Details } from '@/features/companies/company'
import { regions } from '../customPages/trees'
import { endpoints, refuse, type Call } from '../lib/api'
import { codeNameOf, industries } from '../lib/basicCodes'
import { saveFiles, sampleFiles, type FileRecord } from '../lib/files'
import { allSurnames, givenNames } from '../lib/names'
import type { Group } from '../lib/organisation'
import { holder, isManager, persons, reference, type Person } from '../lib/persons'
import { contains, dice, inDays, paged, table } from '../lib/store'
import { allNodes, idsBelow, tree, type TreeNode } from '../lib/trees'

/**
 * The id is left out because the table is keyed by it, and CanEdit because it depends on who asks.
 * Files and Persons are there even where nothing else is known, since `maySee` and `readCompany`
 * rely on them.
 */
interface Company extends Omit<Details, 'GroupCompanyId' | 'CanEdit'> {
  Classify: Named
  DataStatus: number
  Files: FileRecord[]
  Persons: PersonReference[]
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

/** What companies of a class do. */
const scopes: Record<string, string> = {
  重点监管企业: '危险化学品生产（凭许可证所列项目经营）；化工产品销售（不含许可类化工产品）；货物进出口',
  一般企业: '产品的研发、生产和销售；普通货物仓储服务；道路货物运输（不含危险货物）',
  供应商: '设备、材料及配件的销售、安装和售后服务',
  承包商: '各类工程建设活动；建筑劳务分包；工程管理服务',
  服务机构: '技术服务、技术咨询；检验检测服务（依法须经批准的项目，经批准后方可开展经营活动）',
}

/**
 * In the outline the companies are children of their class. The tree to choose from ends at the
 * classes, so these become leaves, as copies: the table still needs the children in
 * `groupedNames`.
 */
const toClass = (node: TreeNode): TreeNode => ({ ...node, HasChild: false, Childs: [] })
const groupedNames = tree('company class', names)
const classes = groupedNames.map((node) => ({ ...node, Childs: node.Childs.map(toClass) }))
const root: ServerNode = { Id: 'company classes', Name: '全部类别', HasChild: true, Childs: classes }

/** Other companies that a group deals with. */
export const companies = table('GroupCompanyId', (group): Company[] => {
  const luck = dice('companies' + group.GroupId)
  const name = () => luck.pick([...allSurnames]) + luck.pick(givenNames)
  const digits = (count: number) => Array.from({ length: count }, () => luck.number(0, 9)).join('')
  // Called once for each group, so that its lookups are not repeated for every company; the
  // function it returns is called for each company.
  const details = detailsOf(group)
  return groupedNames
    .flatMap(({ Childs }) => Childs)
    .flatMap(({ Id, Name, Childs }) =>
      Childs.map((node): Company => {
        // '岑固橡塑制品有限公司 3' gives the name and '3'; a line without a number leaves `industry`
        // undefined.
        const [CompanyName = '', industry] = node.Name.split(' ')
        // The least that a record needs. DataStatus 1 means closed, and an empty Persons lets
        // everybody in the group see the company.
        const company = {
          CompanyName,
          Classify: { Id, Name },
          DataStatus: luck.likely(0.05) ? 1 : 0,
          Files: [],
          Persons: [],
        }
        // The place is still text here, so '0', the first industry, is truthy and goes on; only a
        // missing place ends here, with a company that has no details.
        if (!industry) return company
        const { BasicCodeId, CodeName } = industries[Number(industry)]!
        // `details()` has to come last, as its Files and Persons replace the empty ones of
        // `company`.
        return {
          ...company,
          Incorporator: name(),
          UnifiedSocialCreditCode: luck.likely(0.1) ? '' : `91321283MA${digits(8)}`,
          Industry: { Id: BasicCodeId, Name: CodeName },
          Contact: name(),
          ContactTelNo: `1390000${digits(4)}`,
          TelNo: `0523-0000${digits(4)}`,
          Postcode: '225400',
          Location: {
            Location: `江苏省泰州市泰兴市示例化工园区滨江路${luck.number(7, 88)}号`,
            Lat: 32.16,
            Lng: 119.95,
          },
          BusinessScope: scopes[Name],
          ...details(),
        }
      }),
    )
})

/** What else is known of a company. */
function detailsOf(group: Group) {
  const luck = dice('company details' + group.GroupId)
  const town = allNodes(regions).find(({ Name }) => Name === '泰兴市')!
  const source = { group, author: holder(group, 'manager'), module: FileInModule.None, date: inDays(-120) }
  // A company that gets these is hidden from everybody but managers and the checker, so the
  // samples show restricted companies too.
  const confidants = [holder(group, 'manager'), holder(group, 'checker')].map(reference)
  // Runs once per company, so each has its own draws. A value that stands more than once in a list
  // is drawn more often, as 2 is among the properties.
  return () => ({
    AdministrativeRegion: { Id: town.Id, Name: town.Name },
    EnterpriseProperty: luck.pick([1, 2, 2, 2, 4, 18, 49]),
    EnterpriseScale: scaleOf(luck.pick(['35001', '35002', '35003', '35004'])),
    RegisterDate: `${luck.number(1987, 2021)}-${luck.pick(['03', '06', '11'])}-${luck.number(10, 28)} 00:00:00`,
    RegisteredAddress: `江苏省泰州市泰兴市示例化工园区${luck.pick(['滨江路', '文昌路', '闸南路'])}${luck.number(7, 88)}号`,
    Files: luck.likely(0.3) ? sampleFiles(source, '营业执照.pdf', '厂区大门') : [],
    Persons: luck.likely(0.1) ? confidants : [],
  })
}

const scaleOf = (id: string) => ({ Id: id, Name: codeNameOf(id) })

/**
 * Naming nobody opens a company to all; naming somebody closes it to everyone else but the
 * managers.
 */
const maySee = (person: Person, { Persons }: Company) =>
  !Persons.length || isManager(person) || Persons.some(({ PersonnelId }) => PersonnelId === person.PersonnelId)

/** A company that the caller may change. */
function own({ group, person }: Call, id?: string) {
  // The right is checked before the lookup, so others get the same refusal whatever id they send.
  if (!isManager(person)) throw refuse('无权限修改单位！')
  return companies(group).get(id)
}

/** The fields of a saved company as its record has them. */
function readCompany(call: Call, Files: FileRecord[]) {
  // In the form, Files are not the files but what changes in them, hence the other name; the
  // record's own list comes in as the parameter.
  const { EnterpriseScale, Persons, Files: changes, ...fields } = call.json('Json')
  if (!fields.CompanyName?.trim()) throw refuse('请输入单位名称')
  // The form sends the scale as a bare id and gets its name added here. Of the persons only the
  // ids are used, and the references are made anew from the group's own records. Files are saved
  // last, so a refused name leaves them as they were.
  return {
    ...fields,
    EnterpriseScale: scaleOf(EnterpriseScale),
    Persons: Persons.map(({ PersonnelId }: PersonReference) => reference(persons(call.group).get(PersonnelId))),
    Files: saveFiles(call, Files, FileInModule.None, changes),
  }
}

export default endpoints('/uni/GroupCompany/', {
  HasPerm: ({ person }) => isManager(person),
  /** Checks may name companies that are not here yet. */
  CanAutoAdd: () => true,
  GetClassifyTree: () => root,
  GetCompanys({ group, person, params }) {
    const { KeyWords, DataStatus, ClassifyId, Industry } = params
    // A branch stands for the classes in it: choosing 相关方 finds suppliers, contractors and service
    // companies. Without a choice this stays undefined, and the class is not looked at.
    const wanted = ClassifyId ? idsBelow(classes, ClassifyId) : undefined
    // An empty criterion lets every company pass. Parameters come as text, so '0' is truthy and
    // does ask for the open companies. One without a known industry drops out as soon as an
    // industry is asked for.
    const rows = companies(group).all.filter(
      (company) =>
        contains(KeyWords, company.CompanyName) &&
        (!DataStatus || company.DataStatus === Number(DataStatus)) &&
        (!wanted || wanted.has(company.Classify.Id!)) &&
        (!Industry || company.Industry?.Id === Industry) &&
        maySee(person, company),
    )
    // Hidden companies are gone before the pages are cut, so they leave no gaps in them.
    return paged(rows, params)
  },
  GetGroupCompanyDetail({ group, person, params }): Details {
    const company = companies(group).get(params.GroupCompanyId)
    // Checked here again, since an id can be sent without the list that would have left it out.
    if (!maySee(person, company)) throw refuse('无权限查看该单位！')
    // A copy, so that the right of one caller does not end up in the record that all share.
    return { ...company, CanEdit: isManager(person) }
  },
  AddCompany(call) {
    if (!isManager(call.person)) throw refuse('无权限新增单位！')
    // The state stands after the fields, so a new company starts open whatever the form sends.
    return companies(call.group).add({ ...readCompany(call, []), DataStatus: 0 })
  },
  UpdateCompany(call) {
    const company = own(call, call.json('Json').GroupCompanyId)
    // Writes into the record that the table holds; fields that the form leaves out keep their old
    // values.
    Object.assign(company, readCompany(call, company.Files))
    return null
  },
  CloseCompany(call) {
    // The flag is text, where 'false' would be truthy too, hence the comparison. Anything but
    // 'true' opens the company again.
    own(call, call.params.GroupCompanyId).DataStatus = call.params.Close === 'true' ? 1 : 0
  },
  DeleteGroupCompany(call) {
    // Called only for its refusal when the caller is no manager.
    own(call, call.params.GroupCompanyId)
    companies(call.group).remove(call.params.GroupCompanyId)
  },
})
