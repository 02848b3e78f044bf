// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { affairFields, emptyAffair, newAffairJson, type AffairDraft } from './affairForm'
import { faultOf, writeField } from './fields'

/**
 * Starts from an empty affair, so that a case names only the fields it is about.
 */
const draft = (fields: Partial<AffairDraft> = {}): AffairDraft => ({ ...emptyAffair(), ...fields })
/**
 * The labels depend on the affair twice: `affairFields` is built for it, and each line may hide
 * itself through `shown`. A line without `shown` counts as visible.
 */
const linesOf = (affair: AffairDraft) =>
  Object.values(affairFields(affair))
    .flat()
    .filter(({ shown }) => shown?.() ?? true)

describe('the form of an affair', () => {
  const { AffName, Remark, PlanDate, Workload, MarkGrade, Participants, CopyTos, NeedCheck } = draft()
  // Has only these keys, not merely empty values for the others: the lines for project, labels and
  // place are missing for it.
  const workItem = { AffName, Remark, PlanDate, Workload, MarkGrade, Participants, CopyTos, NeedCheck }
  // The labels are split at spaces later, so none may contain one.
  const all =
    '事务名称 事务描述 计划开始时间 计划结束时间 项目 工作量 工作量单位 紧急程度 负责人 参与人 转抄人 标签 发生地 验收'

  // The parent's line comes first, and only where the parent is another affair. A new part has no
  // line for the project, while a part that exists has it.
  it.each<[string, AffairDraft, string]>([
    ['a new one', draft(), all],
    ['one with a checker', draft({ NeedCheck: true }), `${all} 验收人`],
    ['a new part of another', draft({ ParentId: 'P' }), `父级 ${all.replace('项目 ', '')}`],
    ['a part that exists', draft({ AffairId: 'A', ParentId: 'P' }), `父级 ${all}`],
    ['one that is its own parent', draft({ AffairId: 'A', ParentId: 'A' }), all],
    ['a work item of a project', workItem, all.replace('项目 ', '').replace('标签 发生地 ', '')],
  ])('has the lines of %s', (_, affair, lines) =>
    expect(linesOf(affair).map(({ label }) => label)).toEqual(lines.split(' ')),
  )

  it('leaves to a project what it decides on', () => {
    // Fixed lines are still shown; they are only marked as such.
    const fixed = linesOf(draft({ AffairId: 'A', AffType: 8 })).filter((field) => field.fixed)
    expect(fixed.map(({ label }) => label).join(' ')).toBe('计划开始时间 计划结束时间 项目 工作量 工作量单位 负责人')
  })

  it('fills both dates with the first one', () => {
    const affair = draft()
    // Only the end is written, into a period that is still empty, and the start takes the same
    // value.
    writeField(
      affair,
      linesOf(affair).find(({ label }) => label === '计划结束时间')!,
      '2024-05-06 08:00',
    )
    expect(affair.PlanDate).toEqual({ StartDate: '2024-05-06 08:00', EndDate: '2024-05-06 08:00' })
  })

  it('asks for what is missing, for a checker only where somebody accepts the work', () => {
    // A line without a fault gives nothing, and the empty array in its place vanishes in
    // `flatMap`. Hidden lines are filtered out before and can't be missing.
    const missing = (affair: AffairDraft) => linesOf(affair).flatMap((field) => faultOf(field, affair, false) ?? [])
    // Sets both people to null, so the result doesn't depend on whom an empty affair may name.
    const nobody = { Manager: null, Checker: null }
    const all = ['请输入事务名称', '请选择计划开始时间', '请选择计划结束时间', '请选择负责人']
    expect(missing(draft(nobody))).toEqual(all)
    // The checker is absent in both cases, but is asked for only once `NeedCheck` shows the line.
    expect(missing(draft({ ...nobody, NeedCheck: true }))).toEqual([...all, '请选择验收人'])
  })
})

it('sends a new affair with ids in place of names', () => {
  const affair = draft({
    ProjectId: 'P',
    ProjectName: '改造',
    Participants: [{ PersonnelId: '1', LocationName: '王建国' }],
    Labels: [{ LabelId: 'L', LabelName: '安全' }],
  })
  // People shrink to an object with their id, labels to the bare id, and the project's name isn't
  // sent. `toEqual` passes over undefined fields of the empty affair, which JSON can't carry.
  expect(JSON.parse(newAffairJson(affair, [{ FileId: 'F', FileInModule: 2 }]))).toEqual({
    ...emptyAffair(),
    ProjectId: 'P',
    Participants: [{ PersonnelId: '1' }],
    Labels: ['L'],
    Files: [{ FileId: 'F', FileInModule: 2 }],
  })
})
