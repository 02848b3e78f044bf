/*
 * Checks how a stored form becomes the fields that a page shows, and how a template's id leads to
 * its colour.
 */
import { expect, test } from 'vitest'
import { applyConfig, readTemplate } from './applyConfig'

test('a field gets its options, suggestions and kind from where the server keeps them', () => {
  // `ValuesText` of the field becomes this whole entry, not just its inner list, so that
  // `MultiSelect` comes along.
  const values = { Field: 'Kind', MultiSelect: false, ValuesText: [{ Value: '1', Text: '事假' }] }
  const texts = { Field: 'Reason', Texts: ['家事'] }
  const Config = JSON.stringify({
    Fields: [
      { Field: 'Kind', DataType: 'int' },
      { Field: 'Reason', DataType: 'nvarchar32' },
      { Field: 'Start', DateType: 'date' },
    ],
    FieldValuesText: [values, { Field: 'Gone', ValuesText: [] }],
    FieldTexts: [texts],
  })
  const template = { TemplateConfigId: 'X', Config, CanProject: true, TemplateName: '请假', Remark: '' }
  // `Start` has its kind under `DateType`, which goes before `DataType`. The options for `Gone`
  // match no field and reach none.
  expect(readTemplate(template)).toMatchObject({
    CanProject: true,
    TemplateName: '请假',
    Fields: [
      { Field: 'Kind', DataType: 'int', ValuesText: values, value: '', text: '' },
      { Field: 'Reason', DataType: 'nvarchar32', Texts: texts },
      { Field: 'Start', DataType: 'date', ValuesText: undefined },
    ],
  })
})

// Without the system prefix the first id is `0K`, which has a colour. `ZZ` and `another` have none
// and get the default.
test.each([
  ['000000000000000GW41E00009AJ10A0K', '#FA541C'],
  ['000000000000000GW41E00009AJ10AZZ', '#71A4F8'],
  ['another', '#71A4F8'],
])('the colour of %s', (id, color) => {
  expect(applyConfig.getTemplateColor(id)).toBe(color)
})
