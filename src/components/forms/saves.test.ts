// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { client } from '@/core/http/client'
import { removedFrom } from '@/core/removals'
import { createChannel } from '@/platform/events'
import { composeOn } from '@/platform/fakePage'
import { createPage } from '@/platform/page'
import { takeStored, type FileRecord } from '@/components/photos/fileList'
import { copyOf, fromText, toText } from './changes'
import { formOf, isChanged } from './form'
import { useEdited } from './useEdited'
import { useSave } from './useSave'

/*
 * Users, colleagues, phones and lines do what they like, by chance. Whatever the order, a form gives one record, and what
 * the app says of it is true.
 */

interface Plan {
  Title: string
  Text: string
  StartDate: string
  EndDate: string
  Rows: string[]
  Files: FileRecord[]
}
type Stored = Plan & { Id: string; Final?: boolean }

/** Numbers by chance, the same for the same seed. */
function createDice(seed: number) {
  // Gives a whole number from 0 to `sides` - 1, so `dice(2)` is true half of the time. `>>> 0`
  // makes the value unsigned first, as the remainder of a negative number would be negative.
  return (sides: number) => {
    seed = (seed + 0x6d2b79f5) | 0
    let mixed = Math.imul(seed ^ (seed >>> 15), 1 | seed)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) % sides
  }
}

const fields = ['Title', 'Text', 'StartDate', 'EndDate', 'Rows', 'Files'] as const
type Field = (typeof fields)[number]

/** What of a field counts: files by their names. */
const textOf = (plan: Plan, field: Field) =>
  field === 'Files'
    ? plan.Files.map(({ FileName }) => FileName)
        .sort()
        .join()
    : `${plan[field]}`

/**
 * Merges by what each side did since `before`. With own r0 r1, before r0 and now r0 c2 it gives r0
 * c2 r1. A row that either side removed stood in `before` and is missing on one side, so it drops
 * out.
 */
const mergeRows = (own: string[], before: string[], now: string[]) => [
  ...now.filter((row) => own.includes(row) || !before.includes(row)),
  ...own.filter((row) => !before.includes(row) && !now.includes(row)),
]

/**
 * 'lacks a photo' and 'is called off' end in the form, before any request. Of the others, a record
 * is stored by 'arrives' and by 'loses its answer', where the phone does not learn of it.
 */
const fates = [
  'arrives',
  'is lost',
  'loses its answer',
  'is refused',
  'meets a gateway',
  'is turned away',
  'never leaves the phone',
  'finds the login expired',
  'lacks a photo',
  'is called off',
] as const
type Fate = (typeof fates)[number]

function startServer(knowsIds: boolean, closes: boolean) {
  // The answers already given, by request id. A repeated request gets the same answer again
  // instead of a second record.
  const done = new Map<string, Record<string, unknown>>()
  const server = {
    plans: [] as Stored[],
    next: 'arrives' as Fate,
    count: 0,
    /** Happens while the next save is on its way. */
    meanwhile: () => {},
    /** What the app can't know. */
    mayHaveMore: false,
  }
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => server.next !== 'never leaves the phone')
  const refusal = { code: 400, message: 'no', Token: '' }

  function save({ Id, Files, ...plan }: any, Final: boolean) {
    let stored = server.plans.find((other) => other.Id === Id)
    // An id that is not found was deleted by a colleague. Without an id a new record is made each
    // time, which is how doubles arise on a server that knows no request ids.
    if (Id && (!stored || (stored.Final && closes))) return refusal
    if (!stored) server.plans.push((stored = { Id: `N${++server.count}`, Files: [] } as unknown as Stored))
    // Texts and rows replace what is stored, so a colleague's rows survive only if the form has
    // merged them. Files come as changes instead, and the others stay.
    Object.assign(stored, plan, { Final })
    stored.Files = stored.Files.filter(({ FileId }) => !Files.Removes.includes(FileId))
    // a record gets copies, with ids of their own
    for (const { FileName } of Files.Files) stored.Files.push({ FileId: `S${++server.count}`, FileName })
    // A copy, because `done` may keep this answer while colleagues go on changing the record.
    return { result: structuredClone(stored) }
  }

  vi.stubGlobal('fetch', async (address: string, { method, body }: { method: string; body?: URLSearchParams }) => {
    const { searchParams } = new URL(address, 'http://app.example')
    const reply = (answer: object) => new Response(JSON.stringify({ code: 200, Token: '', result: null, ...answer }))
    if (method === 'GET') {
      const found = server.plans.find(({ Id }) => Id === searchParams.get('Id'))
      return reply(found && !(found.Final && closes) ? { result: found } : refusal)
    }
    const fate = server.next
    // A fate strikes one request only: another one in the same attempt arrives.
    server.next = 'arrives'
    if (fate === 'never leaves the phone') throw new TypeError('no connection')
    if (fate === 'is turned away') return new Response('too large', { status: 413 })
    // To the app these three look alike, though only 'loses its answer' has stored anything. From
    // then on it may rightly warn of a double.
    server.mayHaveMore ||= ['is lost', 'meets a gateway', 'loses its answer'].includes(fate)
    if (fate === 'is lost') throw new TypeError('no connection')
    if (fate === 'meets a gateway') return new Response('{"code":500,"message":"busy"}', { status: 502 })
    if (fate === 'finds the login expired') return reply({ code: 10010000, Token: '' })
    const { RequestId, Json, OpType } = Object.fromEntries([...searchParams, ...body!])
    // What follows the first point is ignored, so requests that differ only there count as the
    // same one.
    const id = RequestId!.split('.')[0]!
    let answer: any = knowsIds ? done.get(id) : undefined
    // What was stored before is not refused afterwards: its remembered answer goes out.
    if (fate === 'is refused' && !answer) answer = refusal
    if (!answer) {
      answer = save(JSON.parse(Json!), OpType === '1')
      // one that does not know them may have names of its own
      if (answer !== refusal) answer = { ...answer, RequestId: knowsIds ? RequestId : '0HMV:1.1' }
      // A refusal is not remembered, so the same request is judged anew next time.
      if (knowsIds && answer !== refusal) done.set(id, answer)
    }
    if (answer === refusal) return reply(refusal)
    // The record is stored by now but the answer is not there yet, so what the user types here is
    // missing from it.
    server.meanwhile()
    if (fate === 'loses its answer') throw new TypeError('no connection')
    return reply(answer)
  })
  return server
}

const api = { base: '' }
const blank = (): Plan => ({ Title: '', Text: '', StartDate: '1', EndDate: '1', Rows: ['r0'], Files: [] })

function open(server: ReturnType<typeof startServer>, query: Record<string, string>, kept?: string) {
  const told: string[] = []
  const page = createPage({ path: '/plan' }, query, createChannel()[1], {
    open() {},
    back: () => told.push('closed'),
    fail: () => {},
  })
  // Alerts are noted and count as answered at once, since nobody is there to answer them.
  page.alert = async (message) => void told.push(message)
  // Must come before the form is composed, which looks for its former contents while it is set up.
  if (kept) Object.assign(formOf(page), { wasKept: true }, fromText(kept))
  const { made } = composeOn(page, () => {
    const plan = useEdited<Plan>({
      id: () => page.query.Id,
      async read() {
        const { result } = await client.get<Stored>(api, '/plan/GetPlan', { Id: page.query.Id })
        const { Title, Text, StartDate, EndDate, Rows, Files } = result
        // The keys come in the reverse order of `blank`, so the runs also cover sides that list
        // the same fields differently.
        return { Files, Rows, EndDate, StartDate, Text, Title }
      },
      blank,
      together: [['StartDate', 'EndDate']],
      merge: { Rows: mergeRows },
    })
    const said = { sent: undefined as Plan | undefined }
    const send = async (OpType: 0 | 1) => {
      // photos go ahead
      await Promise.resolve()
      if (server.next === 'lacks a photo') throw { data: { code: 400, message: 'no photo', Token: '' } }
      // A snapshot of what goes out, since the user may edit the plan before the answer arrives.
      said.sent = structuredClone(copyOf(plan.value!))
      const { Files, ...texts } = plan.value!
      const changes = { Files: Files.filter(({ IsNew }) => IsNew), Removes: removedFrom(Files) }
      return client.post<Stored>(api, '/plan/SavePlan', {
        Json: JSON.stringify({ ...texts, Files: changes, Id: page.query.Id }),
        OpType,
      })
    }
    const check = () => (server.next === 'is called off' ? 'called off' : undefined)
    const save = useSave<Stored>({
      check,
      send: () => send(0),
      stored({ Id, Files }) {
        // From here on a save changes this record instead of making another, and the files take
        // the ids of the stored copies.
        page.query.Id = Id
        plan.value!.Files = takeStored(plan.value!.Files, Files)
      },
      done: () => told.push('saved'),
    })
    const submit = useSave<Stored>({
      check,
      send: () => send(1),
      success: 'submitted',
      done: () => told.push('submitted'),
    })
    return { plan, save, submit, said }
  })
  // Plays the phone ending the app: what the form would lose, as text, so nothing is shared with
  // the next form. Nothing is kept if the form is unchanged and no attempt is unanswered.
  const end = () => {
    const { parts, unanswered } = formOf(page)
    const former = Object.fromEntries([...parts].map(([name, part]) => [name, part.keep()]))
    return toText(unanswered || isChanged(page) ? { former, unanswered } : {})
  }
  return { ...made, page, told, end }
}

async function live(seed: number) {
  const dice = createDice(seed)
  const pick = <T>(of: readonly T[]) => of[dice(of.length)]!
  const log: string[] = []
  // The seed and the log are enough to repeat a failed run.
  const fail = (what: string) => {
    throw new Error(`seed ${seed}: ${what}\n${log.join('\n')}`)
  }
  const knowsIds = dice(5) > 0
  log.push(knowsIds ? 'server knows ids' : 'server knows no ids')
  // what is submitted may still be changed by others
  const closes = dice(2) > 0
  log.push(closes ? 'submitted is final' : 'submitted stays open')
  const server = startServer(knowsIds, closes)
  if (dice(2)) server.plans.push({ ...blank(), Title: 'old', Files: [{ FileId: 'S', FileName: 'old' }], Id: 'N' })
  let form = open(server, server.plans.length ? { Id: 'N' } : {})
  await vi.waitFor(() => expect(form.plan.value).toBeTruthy(), { interval: 1 })
  /** What the user and colleagues have changed since the last success. */
  const own = new Set<Field>()
  // Holds the last text a colleague gave each field, which a save must leave alone where the user
  // has not touched the field.
  const theirs = new Map<Field, string>()
  /** Rows and files that somebody has removed. */
  const removed = new Set<string>()
  // These are kept beyond a success, unlike `own` and `theirs`, so every later save is held to
  // them as well.
  const added = new Set<string>()
  let count = 0
  let deleted = false

  function edit() {
    const plan = form.plan.value!
    const field = pick(fields)
    own.add(field)
    if (field === 'StartDate' || field === 'EndDate') {
      // The form treats the two dates as one, so a change to either makes both the user's.
      own.add('StartDate').add('EndDate')
      plan[field] = `${dice(4)}`
    } else if (field === 'Rows') {
      if (dice(2)) plan.Rows.push(`r${++count}`)
      else removed.add(plan.Rows.splice(dice(plan.Rows.length), 1)[0]!)
    } else if (field === 'Files') {
      const file = dice(3) ? undefined : plan.Files[0]
      if (file) {
        // The id is noted with the array itself, where `send` looks for it, so the array is
        // changed in place.
        removedFrom(plan.Files).push(file.FileId!)
        removed.add(file.FileName!)
        plan.Files.splice(0, 1)
      } else plan.Files.push({ FileId: `T${++count}`, FileName: `f${count}`, IsNew: true })
    } else plan[field] = pick(['', 'a', 'b', 'c'])
    log.push(`user: ${field} = ${textOf(plan, field)}`)
  }

  function change() {
    const stored = server.plans.at(-1)
    if (!stored || (stored.Final && closes)) return
    if (!dice(10)) {
      log.push('a colleague deletes it')
      deleted = true
      server.plans.pop()
      // With the record gone, nothing of the colleagues' work can be expected in what is stored
      // next.
      theirs.clear()
      return added.clear()
    }
    const field = pick(fields)
    if (field === 'Rows') {
      stored.Rows = [...stored.Rows, `c${++count}`]
      added.add(`c${count}`)
    } else if (field === 'Files') {
      stored.Files.push({ FileId: `S${++server.count}`, FileName: `c${++count}` })
      added.add(`c${count}`)
    } else stored[field] = `their ${++count}`
    theirs.set(field, textOf(stored, field))
    log.push(`colleague: ${field} = ${textOf(stored, field)}`)
  }

  async function save(way: 'save' | 'submit', fate: Fate) {
    server.next = fate
    let typed = false
    server.meanwhile = () => {
      // In about one answer out of six the user types meanwhile, and at most once per save.
      if (dice(6) || typed) return
      typed = true
      log.push('  meanwhile')
      edit()
    }
    const { told, said, page, plan } = form
    // Emptied and not replaced, because the page's functions hold this same array.
    told.length = 0
    log.push(`${way}, which ${server.next}`)
    try {
      await form[way]()
    } catch (failure: any) {
      log.push(`  fails: ${failure?.data?.message ?? failure?.message ?? 'no answer'}`)
      return false
    }
    log.push(`  told: ${told.join(', ')}`)
    if (told.includes('called off')) return false
    // A submit does not put the new id into the query, so the latest record stands in.
    const stored = server.plans.find(({ Id }) => Id === page.query.Id) ?? server.plans.at(-1)
    const isUnsure = told.some((text) => text.includes('重复'))
    const isTold = told.some((text) => text.includes('没有保存'))
    // Submitting may succeed without a record only where a colleague has deleted it.
    if (!stored) return deleted && told.includes('submitted') ? true : fail('success without a record')
    // A warning of a double is false if the server knows ids, or if no attempt so far can have
    // left a record unnoticed.
    if (isUnsure && (knowsIds || !server.mayHaveMore)) fail('warns for nothing')
    if (stored.Final !== told.includes('submitted')) fail('says other than what was done')
    const differs = (field: Field) => textOf(stored, field) !== textOf(plan.value!, field)
    if (isTold && !fields.some((field) => own.has(field) && (differs(field) || field === 'Files')))
      fail('says that something was not saved')
    if (!isTold && !isUnsure) {
      for (const field of fields) {
        const [has, says] = [stored, said.sent!].map((of) => textOf(of, field))
        // What the user alone changed must be stored as sent, unless the form now shows the stored
        // value itself.
        if (own.has(field) && !theirs.has(field) && has !== says && differs(field))
          fail(`${field}: server has ${has}, the form said ${says}`)
        if (!own.has(field) && theirs.has(field) && has !== theirs.get(field))
          fail(`${field}: server has ${has}, the colleague made it ${theirs.get(field)}`)
      }
      const rows = [...stored.Rows, ...stored.Files.map(({ FileName }) => FileName!)]
      if (new Set(rows).size < rows.length) fail('something stands there twice')
      // Skipped if the user typed meanwhile, for a row removed then was still part of what was
      // sent.
      if (!typed) for (const row of rows) if (removed.has(row)) fail(`${row} is back`)
      for (const row of added) if (!removed.has(row) && !rows.includes(row)) fail(`${row} of a colleague is gone`)
    }
    // What was typed after the snapshot is still unsaved. It carries over as the user's own, while
    // everything else starts afresh.
    const open = fields.filter((field) => own.has(field) && textOf(plan.value!, field) !== textOf(said.sent!, field))
    if (stored.Final) return open.some(differs) && !isTold ? fail('nobody says that something was not saved') : true
    // Leaving must ask if something typed meanwhile is open, and must not ask if nothing was
    // typed.
    if (typed ? open.length && !isChanged(page) : isChanged(page)) fail('asks wrongly after a success')
    own.clear()
    theirs.clear()
    for (const field of open) own.add(field)
    if (own.has('EndDate')) own.add('StartDate')
    if (own.has('StartDate')) own.add('EndDate')
    // a second record would confuse what follows
    return isUnsure
  }

  // most faults need a lost answer
  edit()
  await save(pick(['save', 'submit']), 'loses its answer')
  for (let step = 0; step < 10; step++) {
    // Of 24 sides, 10 edit, 4 are a colleague, 2 end the app, 5 save and 3 submit.
    const next = dice(24)
    if (next < 10) edit()
    else if (next < 14) change()
    else if (next < 16) {
      log.push('the phone ends the app')
      // there may be nothing to open any more
      if (deleted && !isChanged(form.page)) break
      const query = { ...form.page.query } as Record<string, string>
      // The new form starts from the kept text alone, while `own` and `theirs` go on, so the next
      // save is judged as if nothing had happened.
      form = open(server, query, form.end())
      await vi.waitFor(() => expect(form.plan.value).toBeTruthy(), { interval: 1 })
    } else if (await save(next < 21 ? 'save' : 'submit', pick([...fates, 'arrives', 'arrives', 'loses its answer'])))
      break
    if (!own.size && !formOf(form.page).unanswered && isChanged(form.page)) fail('asks for nothing')
    if (knowsIds && server.plans.length > 1) fail('two records')
  }
}

it('makes one record of a form and says what became of it, whatever happens', async () => {
  // One after the other, since each run puts its own server behind the global `fetch`.
  for (let seed = 1; seed <= 400; seed++) await live(seed)
}, 30_000)
