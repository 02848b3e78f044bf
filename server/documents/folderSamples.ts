import { FileInModule } from '@/core/enums'
import type { Group } from '../lib/organisation'
import { inDays } from '../lib/store'

/** Each space as indented folders with their files; behind "!" only managers may look. */
const spaces: [module: number, text: string][] = [
  [
    FileInModule.FolderPublicGFile,
    `
全员共享工作空间
  公司制度: 安全生产责任制.pdf、危险作业许可管理制度.pdf、环境保护管理制度.pdf、劳动防护用品管理办法.docx
  操作规程
    一车间: 聚合釜开停车操作规程.pdf、离心机安全操作规程.pdf、交接班记录表.xlsx
    二车间: 精馏塔操作规程.pdf、导热油炉操作规程.pdf
    公用工程: 污水处理站操作规程.pdf、锅炉运行操作规程.docx
  会议纪要: 安委会第一季度会议纪要.docx、安委会第二季度会议纪要.docx、夏季防汛专题会纪要.pdf
  现场照片: 罐区巡检、一车间聚合釜检修、危废暂存间整改后
  图纸: 厂区总平面图.dwg、厂区总平面图.pdf、消防管网图.dwg
  年产3万吨高性能树脂扩建项目环评/安评/职评批复 & "三同时"验收资料 #2: 环境影响报告书批复.pdf、年产3万吨高性能树脂扩建项目安全设施竣工验收评价报告及专家组整改意见逐条回复（最终修订版）.pdf
  待归档`,
  ],
  [
    FileInModule.Folder,
    `
设限空间
  第三方审计: 安全管理体系审核报告.pdf、审核不符合项清单.xlsx
  !人事档案
    特种作业人员: 特种作业操作证汇总.xlsx
    劳动合同: 劳动合同范本.docx
  !合同与报价: 危废处置合同.pdf、检测服务报价对比.xlsx`,
  ],
  [
    FileInModule.FolderPublicFile,
    `
知识库: 平台使用手册.pdf
  制度文件: 危险化学品安全管理制度.pdf、隐患排查治理制度.pdf、固体废物管理制度.pdf
  应急预案: 应急疏散路线图、危险化学品泄漏事故现场处置方案.pdf
  培训资料
    新员工: 新员工三级安全教育课件.pdf、劳动防护用品佩戴示范
    特种作业: 受限空间作业培训课件.pptx、动火作业培训课件.pptx
  法规标准
    国家标准: 危险化学品重大危险源辨识.pdf、个体防护装备配备规范.pdf
    地方标准`,
  ],
  [
    FileInModule.FolderEnterpriseFile,
    `
企业档案: 企业基本情况表.xlsx
  环评与验收: 环境影响报告书.pdf、竣工环保验收意见.pdf
  排污许可: 排污许可证正本.pdf、排污许可证副本.pdf
  危险废物
    管理计划: 危险废物管理计划.pdf
    转移联单
  检查报告: 上年度安全检查报告.pdf`,
  ],
]

/** Enough to try a folder that nobody looks through any more. */
const monitoring = () =>
  `\n  在线监测日报: ${Array.from({ length: 5000 }, (_, day) => `监测日报${inDays(day - 5000).slice(0, 10)}.pdf`).join('、')}`

/** The spaces of a group; the larger one has measured for years. */
export const sampleSpaces = ({ departments }: Group) =>
  spaces.map(([module, text]): [number, string] => {
    const isLarge = departments[0]!.Name.includes('集团') && module === FileInModule.FolderPublicGFile
    return [module, isLarge ? text + monitoring() : text]
  })
