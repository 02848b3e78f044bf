/*
 * Holds the routes, labels and sample rows together, since nothing else ties a row's keys to the
 * lines of its form.
 */
import { expect, it } from 'vitest'
import pages from './pages'
import { labels, lists, type SubRecord } from './subRecords'

it('knows the lines of every form', () => {
  const forms = pages.filter(({ path }) => path.endsWith('InfoPage') && !path.includes('Surroundings'))
  // Ten record forms with three pages each.
  expect(forms).toHaveLength(30)
  for (const { path, props } of forms) expect(labels, path).toHaveProperty((props as { of: SubRecord }).of)
})

it.each(Object.entries(lists))('has a sample value for each column of %s', (name, { row }) => {
  // Compares arrays, so the order counts too.
  expect(Object.keys(row)).toEqual(Object.keys(labels[name as SubRecord]))
})
