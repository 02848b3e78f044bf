/*
 * Answers what applications a person sees in a group: the catalogue by class, and the favourites
 * at the top. The catalogue is built anew for each request from the tuples in `classes`, narrowed
 * by group. Favourites are one string of codes joined by '|', held in a map in memory, so they are
 * gone after a restart. Saving stores that string as it came; only reading looks the codes up in
 * the catalogue of the group and makes tiles of them.
 */
import type { AppLists, AppTile } from '@/core/services/groupApps'
import { endpoints } from '../lib/api'
import { groups, type Group } from '../lib/organisation'
import type { Person } from '../lib/persons'

/**
 * The start that several page paths share. It ends in a slash because the rest is simply appended,
 * and `classesOf` later puts '/pages/' in front: the notices end up at
 * '/pages/index/simple_click/environment_check/inform/gglb/gglb'.
 */
const simple = 'index/simple_click/environment_check/'

/**
 * `classesOf` takes these apart by position. All five are strings, so the compiler does not notice
 * two that are swapped. The icon stands without its 'icon-' and the page without its '/pages/',
 * which are added there.
 */
type App = [ItemCode: string, Name: string, icon: string, Color: string, page: string]

/**
 * The applications by class. The app itself knows some of the codes, so they can't be others. What its quick entries lead
 * to, too, has the same glyph and colour here.
 */
const classes: Record<string, App[]> = {
  协同办公: [
    ['AFFAIR01', '事务', 'tavenor', '#3096F7', 'index/affairs/affairs'],
    ['REPORT01', '工作汇报', 'xinxishichang', '#9254DE', 'index/job_report/job_report'],
    ['APPROVE1', '审批', 'shenpi', '#E95E4B', 'index/approve/safety_approve'],
    ['PROGRESS', '进度管理', 'nav_renwufenjie', '#7174EB', 'index/progress_manage/progress_manage'],
    ['NOTICE01', '公告', 'notice', '#F59A23', simple + 'inform/gglb/gglb'],
    ['LIBRARY1', '知识库', 'knowledge', '#1C9C7C', simple + 'document/knowledge_library/knowledge_library'],
    ['COMPANY1', '单位管理', 'company', '#3976FA', 'APPS/UnitManagement/UnitManagement'],
  ],
  安全管理: [
    ['APFK0004', '安全隐患排查', 'yinhuanpaichazhili', '#FF4D4F', 'APPS/FUN_SecHiddenDangersCheck/hiddenDangersCheck'],
    ['SECCHK02', '安全检查', 'safety', '#FA8C16', 'APPS/FUN_SecCheck/safetyCheck'],
    ['PATROL02', '安全巡检', 'xunjiandian', '#2F9E6E', 'APPS/FUN_SecInspection/Patrol'],
    ['RISK0002', '风险分析', 'statistics', '#D4573B', 'APPS/FUN_SecRiskControl/RiskControl'],
    ['SNAP0002', '随手拍', 'snapshot', '#1890FF', 'APPS/FUN_SecRandomSnap/Patrol'],
    ['SNAP0003', '随拍整改', 'zhenggaicuoshi', '#5B8FB9', 'APPS/FUN_SecRandomSnap/RectificationFile/RectificationFile'],
  ],
  环境管理: [
    ['APFK0002', '环境隐患排查', 'environment', '#36A15B', 'APPS/FUN_HiddenDangersCheck/hiddenDangersCheck'],
    ['SECCHK01', '环境检查', 'fengxianbaozhangjihua', '#5AD9F9', 'APPS/safetyCheck/safetyCheck'],
    ['PATROL01', '环境巡检', 'xunjiandian', '#4C9F38', 'APPS/FUN_Patrol/Patrol'],
    ['RISK0001', '环境因素分析', 'chart', '#8CB52E', 'APPS/FUN_RiskControl/RiskControl'],
    ['POLLUT01', '污染源', 'factory', '#0E8AA6', 'APPS/FUN_PollutionSources/PollutionSources'],
    ['ARCHIVE1', '一企一档', 'demand', '#E0A32E', 'APPS/EnterpriseDocument/EnterpriseDocument'],
    ['UPLOAD14', '标准化评级', 'assessment', '#7265E6', 'APPS/FUN_AssessmentLevel/AssessmentLevel'],
  ],
  业务台账: [
    ['MONITOR1', '监测记录', 'measurement', '#2F7ED8', 'custom/model1/list?pageCode=PU0M0001&op=1'],
    ['EQUIPMEN', '设备档案', 'factory', '#5B8FB9', 'custom/model1/list?pageCode=PU0E0001'],
    ['CHEMICAL', '危化品目录', 'waste', '#D4573B', 'custom/model2/list?pageCode=PU0H0001&op=1'],
    ['CONTRACR', '承包商进场', 'contacts', '#8A63D2', 'custom/model1/list?pageCode=PU0T0001&op=1'],
    ['SUPPLIES', '应急物资', 'jinji', '#E0A32E', 'custom/model1/list?pageCode=PU0S0001'],
    ['PLANT001', '本企业信息', 'company', '#1C9C7C', 'custom/model1/apps?pageCode=PU0P0001'],
  ],
  早期应用: [
    ['OLDHID01', '隐患排查', 'yinhuanpaichazhili', '#FF4D4F', simple + 'yhpc_new/yhpc_new'],
    ['OLDPAT01', '日常巡检', 'richangxuncha', '#5C9E5C', simple + 'inspection/rcxj/rcxj'],
    ['OLDSNAP1', '随手拍动态', 'yingjiyuan1', '#4A90C2', simple + 'snapshot/ssp/ssp'],
    ['OLDRISK1', '智能分析', 'measurement', '#B5823C', simple + 'riskctr/znfx/znfx'],
  ],
  // they save nothing, and say so
  示例页面: [
    ['CONTRACT', '合同管理', 'hetong2', '#FF4D4F', 'APPS/FUN_Contract/contract'],
    ['INVOICE1', '发票', 'invoice', '#D9534F', 'APPS/FUN_Invoice/invoice'],
    ['UPLOAD03', '变更签证', 'change', '#6B7A8F', 'APPS/FUN_ChangeVisa/ChangeVisa'],
    ['UPLOAD06', '签到', 'certificate', '#2FB46E', 'APPS/FUN_SignIn/sign_in'],
    ['PERSON05', '外部联系人', 'contacts', '#4E85F0', 'APPS/FUN_ExternalContact/external_contact'],
    [
      'OLDPOLL1',
      '污染源档案',
      'waste',
      '#3E8E8E',
      'APPS/SourcesOfPollution/PollutionSourceManagement/PollutionSourceManagement',
    ],
  ],
}

/** The holding has no environmental applications, so that a change of group shows. */
const classesOf = (group: Group): AppLists['Classifys'] =>
  Object.entries(classes)
    .filter(([name]) => group === groups[0] || name !== '环境管理')
    .map(([Name, apps]) => ({
      Name,
      Apps: apps.map(([ItemCode, Name, icon, Color, page]) => ({
        ItemCode,
        Name,
        Iconfont: 'icon-' + icon,
        Color,
        Href: '/pages/' + page,
      })),
    }))

/** As the app sends them, by person and group. */
const favourites = new Map<string, string>()
/**
 * Shown until the person saves a choice in that group. APFK0002 and POLLUT01 belong to the
 * environmental class, so in a group other than the first only seven of these nine appear.
 */
const firstFavourites = 'AFFAIR01|REPORT01|APPROVE1|APFK0004|APFK0002|SECCHK02|PATROL02|SNAP0002|POLLUT01'

/**
 * Both ids are needed: whoever belongs to several groups has separate favourites in each.
 */
const keyOf = (person: Person, group: Group) => person.PersonnelId + group.GroupId

function favouriteApps(person: Person, group: Group): AppTile[] {
  const apps = classesOf(group).flatMap(({ Apps }) => Apps)
  // With `??`, a saved empty string counts as a choice of no favourites and does not bring the
  // first ones back. Splitting it gives one empty code, which no application has.
  const codes = favourites.get(keyOf(person, group)) ?? firstFavourites
  // Going through the codes, not the applications, keeps the order that the person chose. A code
  // without an application in this group adds an empty array, which flatMap drops:
  // 'SNAP0002|APFK0002|AFFAIR01' gives three tiles in the first group and two in the others. The
  // saved string stays whole, so the tile is back after a return to the first group.
  return codes.split('|').flatMap((code) => apps.find(({ ItemCode }) => ItemCode === code) ?? [])
}

export default endpoints('/uni/Home/', {
  GetHomeApps: ({ person, group }) => favouriteApps(person, group),
  GetUniQorvelApps: ({ person, group }): AppLists => ({
    Classifys: classesOf(group),
    TopApps: favouriteApps(person, group),
  }),
  // The new string replaces the old one whole, so the app has to send all codes each time. `void`
  // keeps the map, which `set` returns, out of the answer.
  SetTopApps: ({ person, group, params }) => void favourites.set(keyOf(person, group), params.Apps),
})
