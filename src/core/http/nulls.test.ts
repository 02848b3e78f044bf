/*
 * Scans the app's own sources for members and answers typed as lists and hands `readNulls` a null
 * under each name found. A list type whose name is in neither table of lists fails here, with its
 * file. The second test pins what stays as it is.
 */
import { expect, it } from 'vitest'
import { readNulls } from './nulls'

const sources = import.meta.glob<string>('../../**/*.{ts,vue}', { query: '?raw', import: 'default', eager: true })

/** Lists that the app only sends; a record that it reads may have a number by the same name. */
const sent = `AddTos Adds CheckedIds ContractDoList ContractPlanList DataStatus DeleteFiles Removes Updates UploadFiles`
/** Answers with two things. */
const various = 'GetSelectFiles'

/**
 * `Files: string[]` and `Rows: { Id: string }[]` match. The lookahead drops a list followed by `=`
 * or `)`, as in `Files: string[] = []`.
 */
const type = String.raw`(?:[\w.|' ]|<[\w\s,'|<>]*>|\{[^{}]*\}|\([^()]*\))+?\[\](?! ?[=)])`
const member = new RegExp(String.raw`\b([A-Z]\w*)\??: (?:readonly )?${type}`, 'g')
/** A line of the table that says what each function answers. */
const answer = new RegExp(String.raw`/(\w+)': ${type}`, 'g')

it('reads a null as an empty list wherever the app expects a list', () => {
  // Starts with the exempt names and then takes in each one tried, so that a missing name is
  // reported once, with the first file that has it.
  const named = new Set(`${sent} ${various}`.split(' '))
  const missing: string[] = []
  for (const [file, source] of Object.entries(sources)) {
    if (/\.test\.ts$|\.d\.ts$/.test(file)) continue
    for (const [, name = ''] of [...source.matchAll(member), ...source.matchAll(answer)]) {
      if (named.has(name)) continue
      named.add(name)
      const asMember = readNulls<any>({ [name]: null }, '/uni/Any/GetRecord')[name]
      const asAnswer = readNulls<unknown>(null, `/uni/Any/${name}`)
      if (!Array.isArray(asMember ?? asAnswer)) missing.push(`${name} in ${file}`)
    }
  }
  // If the glob or the patterns found nothing, `missing` would be empty and the test would pass.
  // The 11 exempt names count here, too.
  expect(named.size).toBeGreaterThan(100)
  expect(missing).toEqual([])
})

it('keeps places in a list, texts, and the news that there is no record', () => {
  const answer = { Rows: [null, { Name: null, Files: null, CreatePerson: null }], Total: 0 }
  // Unlike `toEqual`, this tells `Name: undefined` from a record without `Name`.
  expect(readNulls(answer, '/uni/Any/GetRecord')).toStrictEqual({
    Rows: [null, { Name: undefined, Files: [], CreatePerson: {} }],
    Total: 0,
  })
  expect(readNulls(null, '/uni/Any/GetRecord')).toBeNull()
})
