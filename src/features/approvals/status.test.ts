/*
 * Checks the texts for the state of an application: a line of its history, its place in a list and
 * the user's own decision.
 */
import { expect, it } from 'vitest'
import type { ApplyApprove } from './records'
import { listStatus, ownStatus, stepState } from './status'

const Agent = { PersonnelId: 'L', LocationName: '林晓燕' }

// A delegate's name shows while a step is open, but once decided only if IsAgency says that the
// delegate did it. With IsApply the same number 2 means a withdrawal instead of consent.
it.each<[string, Partial<ApplyApprove>]>([
  ['审批中', { DataStatus: 1 }],
  ['审批中 代签人林晓燕', { DataStatus: 1, Agent }],
  ['同意', { DataStatus: 2, Agent }],
  ['林晓燕代签不同意', { DataStatus: 3, Agent, IsAgency: true }],
  ['代签人同意', { DataStatus: 2, IsAgency: true }],
  ['撤回申请', { DataStatus: 2, IsApply: true }],
  ['审批取消', { DataStatus: 255 }],
])('a step reads “%s”', (text, step) => {
  expect(stepState({ ApproveId: '1', Step: 1, DataStatus: 0, ...step })?.text).toBe(text)
})

it('one that came back counts as refused in lists, and one that has not reached the user yet has no state', () => {
  const facts = { TemplateConfigId: '', TemplateConfigName: '', TemplateName: '', ApplyRemark: '' }
  const texts = ['1', '0'].map((IsReturned) => listStatus({ ...facts, ApplyStatus: 0, IsReturned })?.text)
  expect(texts).toEqual(['不同意', '待提交'])
  expect(ownStatus({ ...facts, ApplyStatus: 1, ApproveStatus: 0 })).toBeUndefined()
})
