// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { ref } from 'vue'
import { composeOn, createLonePage } from '@/platform/fakePage'
import { startFakeServer } from '@/core/http/fakeServer'
import { client } from '@/core/http/client'
import { fromText, toText } from './changes'
import { formOf, isChanged } from './form'
import { useFault } from './missing'
import { useEdited } from './useEdited'
import { finishSave, useSave } from './useSave'

/**
 * The fields differ in how they merge: `Title` and `Text` alone, the two dates as a pair named in
 * `together`, `PlanDate` as one value, and `Files` file by file.
 */
interface Note {
  Id?: string
  Title: string
  Text: string
  StartDate?: string
  EndDate?: string
  PlanDate?: { StartDate: string; EndDate: string }
  Files: { FileId: string }[]
}

/** A server that keeps one note, by the rules of `RequestId`, and loses the answers that it is told to. */
function startServer(stored?: Note, delay?: number) {
  // `made` counts the ids given out, so 1 after a repeated save proves there is one record. `lost`
  // is how many answers are still to be swallowed, and `doubles` makes the server act as one that
  // ignores request ids.
  const server = { stored, made: 0, lost: 0, asked: [] as string[], doubles: false }
  const done = new Map<string, Record<string, unknown>>()
  startFakeServer(
    {
      '/note/GetNote': () => (server.stored ? { result: server.stored } : { code: 400, message: '已删除' }),
      '/note/SaveNote': ({ params }): Record<string, unknown> | undefined => {
        const { RequestId = '', Json = '{}', OpType } = params
        server.asked.push(RequestId)
        // Requests that share the part before the dot count as one: the later ones get the first
        // answer, and their `Json` is not stored even if it differs.
        const key = RequestId.split('.')[0]!
        if (!done.has(key)) {
          const { Id = `N${++server.made}`, ...fields } = JSON.parse(Json)
          server.stored = { ...fields, Id, Final: OpType === '1' }
          // one that doesn't know the ids may have done it before
          const known = server.doubles ? undefined : RequestId
          // The answer is copied before the text is doubled, so it says 'b' while the server holds
          // 'bb'; only reading again shows the difference.
          done.set(key, { RequestId: known, result: { ...server.stored } })
          if (server.doubles) server.stored!.Text += fields.Text
        }
        // The note is stored by now, so a swallowed answer means work done but not reported. With
        // `lost` at 1 this gives undefined once and leaves 0.
        return server.lost && server.lost-- ? undefined : done.get(key)
      },
    },
    delay,
  )
  return server
}

const api = { base: '' }

function open(query: Record<string, string> = {}, kept?: string, work: { full?: boolean; password?: string } = {}) {
  const page = createLonePage({ path: '/note' }, query)
  // Has to come before `composeOn`: `useEdited` asks for a kept part while it is set up, and
  // starts from the server or a blank note if there is none.
  if (kept) Object.assign(formOf(page), { wasKept: true }, fromText(kept))
  const said: string[] = []
  const { made } = composeOn(page, () => {
    const note = useEdited<Note>({
      id: () => page.query.Id,
      read: async () => (await client.get<Note>(api, '/note/GetNote', { Id: page.query.Id })).result,
      blank: () => ({ Title: '', Text: '', Files: [] }),
      together: [['StartDate', 'EndDate']],
    })
    // An `Id` of undefined drops out of the JSON, which makes the server create a record. After a
    // first save the id comes from the page, as the blank note has none of its own.
    const send = (OpType: 0 | 1) =>
      client.post<Note>(api, '/note/SaveNote', { Json: JSON.stringify({ Id: page.query.Id, ...note.value }), OpType })
    // drafts and submissions may say the same
    const save = useSave<Note>({
      success: 'done',
      send: () => send(0),
      // With the id on the page, `useEdited` counts the record as stored and reads it again before
      // the next save.
      stored: ({ Id }) => void (page.query.Id = Id),
      done: () => said.push('saved'),
    })
    useFault(ref(document.createElement('p')), () => (work.full ? '完成量超限' : undefined))
    const submit = useSave<Note>({ success: 'done', send: () => send(1), done: () => said.push('submitted') })
    const sign = useSave<Note>({
      name: 'signed',
      secret: () => work.password!,
      send: () => send(1),
      done: () => said.push('signed'),
    })
    return { note, save, submit, sign }
  })
  /** What the phone keeps of the page. */
  const end = () => {
    const { parts, unanswered } = formOf(page)
    const former = Object.fromEntries([...parts].map(([name, part]) => [name, part.keep()]))
    return toText({ former, unanswered })
  }
  return { ...made, page, said, end }
}

const fails = async (save: () => Promise<void>) => expect(save()).rejects.toBeTruthy()

it('lays what others changed under what the user changed, and keeps both ends of a period together', async () => {
  const server = startServer({
    Id: 'N',
    Title: 'a',
    Text: 'a',
    StartDate: '01',
    EndDate: '05',
    PlanDate: { StartDate: '01', EndDate: '05' },
    Files: [{ FileId: '1' }],
  })
  const { note, save, page } = open({ Id: 'N' })
  await vi.waitFor(() => expect(note.value).toBeTruthy())
  expect(isChanged(page)).toBe(false)
  Object.assign(note.value!, { Text: 'mine', EndDate: '03' })
  note.value!.PlanDate!.EndDate = '03'
  note.value!.Files.push({ FileId: '2' })

  // Their start of 04 with the user's end of 03 would give a period that ends before it begins, so
  // the user's 01 has to stay with the 03.
  const theirs = { StartDate: '04', PlanDate: { StartDate: '04', EndDate: '05' } }
  Object.assign(server.stored!, { Title: 'theirs', Text: 'theirs', ...theirs, Files: [{ FileId: '3' }] })
  await save()
  const mine = { StartDate: '01', EndDate: '03' }
  expect(server.stored).toMatchObject({ Title: 'theirs', Text: 'mine', ...mine, PlanDate: mine })
  expect(server.stored!.Files.map(({ FileId }) => FileId)).toEqual(['2', '3'])
  expect(isChanged(page)).toBe(false)
})

it.each([
  ['the same again', 'a', 'save', ['saved'], false],
  ['another text', 'b', 'save', ['saved'], false],
  ['now for good', 'b', 'submit', ['submitted'], true],
] as const)('makes one record of a save whose answer got lost: %s', async (_, Title, way, said, Final) => {
  const server = startServer()
  let form = open()
  form.note.value!.Title = 'a'
  server.lost = 1
  await fails(form.save)
  // the phone ends the app meanwhile
  form = open({}, form.end())
  form.note.value!.Title = Title
  await form[way]()
  expect(server).toMatchObject({ made: 1, stored: { Id: 'N1', Title, Final } })
  expect(form.said).toEqual(said)
})

it('never sends what no longer stands in the form, and says where a submission had arrived', async () => {
  const server = startServer()
  const { note, save, submit, page, said } = open()
  note.value!.Title = '50000'
  server.lost = 1
  await fails(submit)
  note.value!.Title = '500'
  const saved = save()
  // The save stays pending until the alert is answered, so awaiting `saved` before this would
  // hang.
  await vi.waitFor(() => expect(page.dialogs.alert?.message).toBe('之前已经提交成功，此后的修改没有保存。'))
  page.dialogs.alert!.answer()
  await saved
  expect([server.made, said]).toEqual([1, ['submitted']])

  // where it had not arrived, the corrected text is the one that counts
  const offline = startServer()
  const other = open()
  other.note.value!.Title = '50000'
  // Rejects before any server sees the request, so `offline.made` stays 0. Nothing was submitted,
  // and the later draft with 500 is stored without being final.
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no connection')))
  await fails(other.submit)
  vi.unstubAllGlobals()
  const online = startServer()
  other.note.value!.Title = '500'
  await other.save()
  expect([offline.made, online.stored]).toMatchObject([0, { Title: '500', Final: false }])
})

it('keeps a change that was taken back after a lost answer', async () => {
  const server = startServer({ Id: 'N', Title: 'a', Text: '', Files: [] })
  const form = open({ Id: 'N' })
  await vi.waitFor(() => expect(form.note.value).toBeTruthy())
  form.note.value!.Title = 'b'
  server.lost = 1
  await fails(form.save)
  // `Title` is back at what was first read, yet the server has 'b'. `told` still names the field
  // as the user's, so the server's 'b' does not replace the 'a'.
  form.note.value!.Title = 'a'
  const again = open({ Id: 'N' }, form.end())
  await again.save()
  expect(server.stored!.Title).toBe('a')
})

it('counts only what was sent as saved', async () => {
  startServer(undefined, 200)
  const { note, save, page } = open()
  note.value!.Title = 'a'
  const saving = save()
  // Typing earlier could put 'ab' into the request itself. From here on the sent text is fixed at
  // 'a', and the delay of 200 leaves time to write on before the answer.
  await vi.waitFor(() => expect(formOf(page).unanswered).toBeTruthy())
  note.value!.Title = 'ab'
  await saving
  expect([note.value!.Title, isChanged(page)]).toEqual(['ab', true])
})

it('sends again what was complete, also where what it did stands in the way of another', async () => {
  const server = startServer()
  const work = { full: false }
  const { note, submit, said } = open({}, undefined, work)
  note.value!.Title = 'a'
  server.lost = 1
  await fails(submit)
  // Stands for a limit that the lost submission itself has used up. The fault now given must not
  // hold back the repeat, which the server answers from `done`.
  work.full = true
  await submit()
  expect([server.made, said]).toEqual([1, ['submitted']])
})

it('makes a new record where that of a lost save was deleted elsewhere, and says so first', async () => {
  const server = startServer()
  const { note, save, said } = open()
  note.value!.Title = 'a'
  server.lost = 1
  await fails(save)
  server.stored = undefined
  await expect(save()).rejects.toMatchObject({ data: { message: '已删除' } })
  await save()
  expect([server.stored, said]).toMatchObject([{ Id: 'N2', Title: 'a' }, ['saved']])
})

it.each([
  ['the same', 'first', false, undefined],
  ['another one', 'second', false, '之前已经提交成功，此后的修改没有保存。'],
  // the phone keeps no password
  ['the same in a later run', 'first', true, '之前已经提交成功，此后的修改没有保存。'],
])('compares passwords after a lost answer: %s', async (_, password, ends, told) => {
  const server = startServer()
  const work = { password: 'first' }
  let form = open({}, undefined, work)
  form.note.value!.Title = 'a'
  server.lost = 1
  await fails(form.sign)
  expect(form.end()).not.toContain('first')
  // The kept text has no password to compare with, so even the same one has to be treated as
  // another.
  if (ends) form = open({}, form.end(), work)

  work.password = password
  const signed = form.sign()
  await vi.waitFor(() => expect([form.page.dialogs.alert?.message, form.said.length]).toEqual([told, told ? 0 : 1]))
  form.page.dialogs.alert?.answer()
  await signed
  expect([server.made, form.said]).toEqual([1, ['signed']])
})

const isLost = () => Promise.reject(new TypeError('no connection'))

it.each([
  ['no answer came', true, isLost, true],
  ['it never left the phone', false, isLost, false],
  ['a gateway turned it away', true, async () => new Response('too large', { status: 413 }), false],
])(
  'warns only where a server may have done the same twice, and shows it: %s',
  async (_, isOnline, answer, isUnsure) => {
    const server = startServer({ Id: 'N', Title: 'a', Text: '', Files: [] })
    const { note, save, page } = open({ Id: 'N' })
    await vi.waitFor(() => expect(note.value).toBeTruthy())
    note.value!.Text = 'b'
    // Reads still go through this `fetch`, because a save reads the record before it sends; only
    // the sending fails.
    const { fetch } = globalThis
    const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(isOnline)
    vi.stubGlobal('fetch', (address: string, init: RequestInit) =>
      init.method === 'GET' ? fetch(address, init) : answer(),
    )
    await fails(save)
    onLine.mockRestore()
    vi.stubGlobal('fetch', fetch)

    // Leaves the request id out of the answer, so the page can't tell from it whether the first
    // attempt was done too.
    server.doubles = true
    const saved = save()
    if (isUnsure) {
      await vi.waitFor(() => expect(page.dialogs.alert?.message).toContain('重复'))
      page.dialogs.alert!.answer()
    }
    await saved
    // The server holds 'bb' in all three cases, but the form shows it only where there was a
    // warning; otherwise it keeps the 'b' that was sent.
    expect(note.value!.Text).toBe(isUnsure ? 'bb' : 'b')
  },
)

it('finds the record of a lost save before it is deleted', async () => {
  const server = startServer()
  const { note, save, page } = open()
  note.value!.Title = 'a'
  server.lost = 1
  await fails(save)
  expect(await finishSave(page)).toBe(true)
  // Until the lost save is settled the page knows no id, so there would be nothing to name the
  // record by when deleting it.
  expect(page.query.Id).toBe('N1')
})
