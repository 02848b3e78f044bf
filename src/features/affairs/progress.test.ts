import { expect, it } from 'vitest'
import { completionProblem, feedbackProblem } from './progress'

const done60 = { Total: 100, Complated: 60, Unit: '%' }
const done9 = { Total: 10, Complated: 9, Unit: '天' }

it.each([
  ['40', done60, undefined],
  ['40.9', done60, '完成量超限'],
  ['5', done9, undefined],
  ['', done60, undefined],
  ['41', { ...done60, Total: null }, '完成量超限'],
  ['40', { ...done60, Total: null }, undefined],
  ['3天', done9, '请填写正确的数字'],
  ['-5', done60, undefined], // takes back what was reported too much
])('%j more on top of %o: %s', (Complated, workload, problem) => {
  const report = { Complated, FeedbackDate: '2024-05-06 08:00', Feedback: '已完成现场勘查' }
  expect(feedbackProblem(report, workload) || undefined).toBe(problem)
})

it('asks for what a report lacks, in order', () => {
  const empty = { Complated: '99', FeedbackDate: '', Feedback: ' ' }
  expect(feedbackProblem(empty, done60)).toBe('请输入进度说明')
  expect(feedbackProblem({ ...empty, Feedback: '完成' }, done60)).toBe('请选择日期')
})

it.each([
  [{}, undefined],
  [{ Complated: '101' }, '完成量超限'],
  [{ Complated: '' }, '请输入累计完成'],
  [{ EndDate: '' }, '请选择结束日期'],
  [{ StartDate: '', EndDate: '' }, '请选择开始日期'],
  [{ ComplateRemark: '', StartDate: '' }, '请输入进度说明'],
])('completed with %o: %s', (changes, problem) => {
  const work = { Complated: 100, StartDate: '2024-05-06 08:00', EndDate: '2024-05-07 17:00', ComplateRemark: '完成' }
  expect(completionProblem({ ...work, ...changes }, done60) || undefined).toBe(problem)
})
