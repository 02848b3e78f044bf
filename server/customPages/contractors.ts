/*
 * Sets up the pages for contractors' jobs on site, their sample records, and the pages on which a
 * form's team, skills and tools are picked. Jobs and teams are tables per group and go through
 * `collection`; skills and tools are constants, so their pages are put into definedPages directly.
 * Sample jobs are built from the same teams, labels and tools that the picking pages offer, so
 * both give values of the same shape. Loading the module registers everything; it exports nothing.
 */
import { FileInModule } from '@/core/enums'
import type { PageSettings } from '@/features/customPages/definition'
import { companies } from '../account/companies'
import { sampleFiles } from '../lib/files'
import { holder, persons, reference } from '../lib/persons'
import { dice, idOf, inDays, table } from '../lib/store'
import { collection } from './collection'
import { definedPages, tableBlock } from './definedPages'

/**
 * Ids and models come from the place: the first tool is T-100, the sixth T-600. Inserting one in
 * the middle renumbers those after it.
 */
const tools = '电焊机 手拉葫芦 角磨机 气瓶推车 安全带 四合一气体检测仪'
  .split(' ')
  .map((Name, place) => ({ ToolId: idOf('tool', place), Name, Model: `T-${place + 1}00` }))
const labels = '持证电工 持证焊工 登高作业 受限空间 新进场'
  .split(' ')
  .map((Name, place) => ({ Id: idOf('skill', place), Name }))

/**
 * Each team takes three persons and skips the fourth, so none is in two teams: places 8 to 10,
 * then 12 to 14, up to 20 to 22. A group with fewer than 23 persons gets smaller or empty teams
 * without an error.
 */
const teams = table('TeamId', (group) =>
  ['检修一班', '检修二班', '脚手架班', '防腐班'].map((Name, place) => ({
    Name,
    Members: persons(group)
      .all.slice(place * 4 + 8, place * 4 + 11)
      .map(reference),
  })),
)

/**
 * Jobs draw on teams and companies of the same group. Begin goes back 60 days per place, from 10
 * days ago to 250, and the jobs from the third on, 130 days and older, are done.
 */
const jobs = table('JobId', (group) => {
  const luck = dice('contractors' + group.GroupId)
  const firms = companies(group).all.filter(({ Classify }) => Classify.Name === '承包商')
  const files = { group, author: holder(group, 'checker'), module: FileInModule.None, date: inDays(-20) }
  return ['一车间反应釜检修', '循环水管道防腐', '二车间屋面更换', '配电室电缆敷设', '储罐区脚手架搭设'].map(
    (Name, place) => {
      // One draw serves Members, Team and both sizes, which keeps them consistent; drawing again
      // for any of them could mix two teams.
      const team = luck.pick(teams(group).all)
      // The slices stay inside their lists for five jobs. Skills start at place % 3, so the fifth
      // job takes labels 1 and 2; its tools are 4 and 5, the last two. A sixth job would get a
      // single tool.
      return {
        Name,
        Company: luck.pick(firms) as object,
        Begin: inDays(-place * 60 - 10),
        Members: team.Members as object[],
        Team: { Team: team.Name, Size: team.Members.length } as object,
        Size: team.Members.length,
        Skills: labels.slice(place % 3, (place % 3) + 2),
        IsDone: place > 1,
        Tools: tools
          .slice(place, place + 2)
          .map((Tool, index) => ({ EntryId: idOf('entry' + place, index), Tool, Name: Tool.Name })),
        Photos: sampleFiles(files, `进场照片${place}`),
      }
    },
  )
})

/**
 * Adding, editing and the detail page share this form. On saving, `keep` in collection.ts converts
 * by ctrtype: Company is looked up by id, rows of Tools are matched by EntryId and new ones get an
 * id, and Photos go through saveFiles. Team, Members and Skills have no conversion there and are
 * kept as sent, so what the picking pages supply is what the record holds.
 */
const record: PageSettings = {
  title: '进场作业',
  datas: [
    {
      label: '作业',
      items: [
        { name: 'Name', text: '作业名称' },
        { name: 'Company', text: '承包商', ctrtype: 'company' },
        { name: 'Begin', text: '进场日期', ctrtype: 'date' },
        {
          name: 'IsDone',
          text: '已完工',
          ctrtype: 'radio',
          defaultvalue: false,
          options: [
            { text: '是', value: true },
            { text: '否', value: false },
          ],
        },
      ],
    },
    {
      label: '人员',
      items: [
        {
          name: 'Team',
          text: '作业班组',
          ctrtype: 'customselect',
          pageCode: 'PU0T0005',
          isobj: true,
          value2text: 'team => team.Team',
          selects: [
            { name: 'Team', selectname: 'Name' },
            { name: 'Members', islink: true },
            { name: 'Size', selectname: 'Members.length', islink: true },
          ],
        },
        { name: 'Members', text: '班组成员', ctrtype: 'persons', pageCode: 'PU0T0005', selects: [{ name: 'Members' }] },
        { name: 'Size', text: '人数', ctrtype: 'number' },
        {
          name: 'Skills',
          text: '作业资质',
          ctrtype: 'customlabels',
          model: 1,
          pageCode: 'PU0T0006',
          selects: [{ name: 'Skills', selectname: 'Labels' }],
        },
      ],
    },
    {
      label: '物品',
      items: [
        {
          name: 'Tools',
          text: '携带工具',
          ctrtype: 'table',
          idname: 'EntryId',
          selectAdd: {
            pageCode: 'PU0T0007',
            name: 'Tool',
            selects: [{ name: 'ToolId' }, { name: 'Name', islink: true }, { name: 'Model' }],
          },
          cols: [
            { text: '工具', name: 'Name' },
            { text: '型号', field: 'Tool.Model' },
          ],
        },
        { name: 'Photos', text: '进场照片', ctrtype: 'imgs' },
      ],
    },
  ],
}

/** Forms in titled parts, whose values are mostly picked on other pages. */
collection({
  key: 'JobId',
  records: jobs,
  // A quarter is a number, 100 times the year plus 1 to 4. Begin '2024-05-14' gives 202400 +
  // ceil(5 / 3) = 202402. Begin must start with year and month in that form, and the comparison is
  // strict, so a quarter sent as text finds nothing. Without one, all jobs are listed.
  matches: ({ Begin }, { Quarter }) =>
    !Quarter || Quarter === 100 * Number(Begin.slice(0, 4)) + Math.ceil(Number(Begin.slice(5, 7)) / 3),
  pages: {
    PU0T0001: {
      title: '承包商进场',
      method: 'GetJobs',
      paging: true,
      condition: { keywords: { ctrtype: 'quarter', name: 'Quarter', placeholder: '按进场季度查询' } },
      datas: [
        tableBlock({
          text: '进场作业',
          idname: 'JobId',
          page: 3,
          addpage: 'PU0T0002',
          editpage: 'PU0T0003',
          detailpage: 'PU0T0004',
          cols: [
            { text: '作业名称', name: 'Name' },
            { text: '承包商', name: 'Company.CompanyName' },
            {
              text: '人员',
              name: 'Members',
              value2text: "list => list.map(function (person) { return person.LocationName }).join('、')",
            },
          ],
        }),
      ],
    },
    PU0T0002: record,
    PU0T0003: record,
    PU0T0004: record,
  },
})

// No `matches` is given, so every team of the group is listed. Both Team and Members of the job
// form open this page, and read Name, Members and its length from the rows.
collection({
  key: 'TeamId',
  records: teams,
  pages: {
    PU0T0005: {
      title: '选择班组',
      method: 'GetTeams',
      datas: [
        tableBlock({
          text: '班组',
          idname: 'TeamId',
          cols: [
            { text: '班组', name: 'Name' },
            {
              text: '成员',
              name: 'Members',
              value2text: "list => list.map(person => person.LocationName).join('、')",
            },
          ],
        }),
      ],
    },
  },
})

// Shows two tables on one page, so it answers with a record instead of a list. The names Sets0 and
// Sets1 come from the place of the label and have to equal the members that `record` returns.
definedPages.PU0T0006 = {
  definition: {
    title: '选择资质',
    datas: ['常用组合', '单项'].map((label, place) => ({
      label,
      items: [
        {
          name: `Sets${place}`,
          text: label,
          ctrtype: 'table',
          idname: 'SetId',
          cols: [{ text: '资质', name: 'Labels', value2text: "list => list.map(label => label.Name).join('、')" }],
        },
      ],
    })),
  },
  // The sets offer the first two labels, then the second to fourth, then all five. A single label
  // is wrapped in an array, so that Skills can read Labels the same way from either table.
  record: () => ({
    Sets0: [labels.slice(0, 2), labels.slice(1, 4), labels].map((Labels, place) => ({
      SetId: idOf('set', place),
      Labels,
    })),
    Sets1: labels.map((label) => ({ SetId: label.Id, Labels: [label] })),
  }),
}

definedPages.PU0T0007 = {
  definition: {
    title: '选择工具',
    method: 'GetTools',
    datas: [
      tableBlock({
        text: '工具',
        idname: 'ToolId',
        cols: [
          { text: '名称', name: 'Name' },
          { text: '型号', name: 'Model' },
        ],
      }),
    ],
  },
  // Every group gets the same tools, whatever the request says. A picked row supplies the ToolId,
  // Name and Model that the job form asks for.
  query: () => tools,
}
