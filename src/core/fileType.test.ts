/*
 * Checks that `fileType` goes by the text after a name's last dot, in any case, and how its two
 * size formats round.
 */
import { expect, it } from 'vitest'
import { fileType } from './fileType'

it.each([
  ['photo.JPG', true, 'icon-tupian', 'JPG'],
  ['a.peg', true, 'icon-tupian', 'PEG'],
  ['scan.tif', false, 'icon-tupian', 'TIF'],
  ['report.v2.DOCX', false, 'icon-word', 'DOCX'],
  ['a.jp', false, 'icon-wenjian', 'JP'],
  ['.png', false, 'icon-wenjian', ''],
  ['README', false, 'icon-wenjian', ''],
])('knows the kind of %s', (name, isImage, icon, extension) => {
  expect(fileType.isImg(name)).toBe(isImage)
  expect(fileType.getTypeIcon(name).font).toBe(icon)
  expect(fileType.getExt(name)).toBe(extension)
})

// An extension listed twice counts once here, so a slip in the lists changes the number.
it('has an icon for 123 extensions', () => {
  expect(Object.keys(fileType.excIcon)).toHaveLength(123)
})

it.each([
  [1023, '1023B'],
  [1024, '1.00KB'],
  [1048576, '1.00MB'],
  [1.5 * 1024 ** 3, '1.50GB'],
])('writes the exact size %d', (size, text) => {
  expect(fileType.getExactSize(size)).toBe(text)
})

// Exactly 1024 stays in bytes; one more moves on to KB and is rounded up to 2.
it.each([
  [0, '未知'],
  [1, '1B'],
  [1024, '1024B'],
  [1025, '2KB'],
  [1048576, '1024KB'],
  [1048577, '2MB'],
  [1073741825, '2GB'],
])('writes the size %d', (size, text) => {
  expect(fileType.getSizeStr(size)).toBe(text)
})
