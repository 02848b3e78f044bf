import { onScopeDispose, watch } from 'vue'
import { isRefused, isUnanswered, Problem } from '@/core/http/failure'
import { cover } from '@/core/http/loading'
import type { Reply } from '@/core/http/types'
import type { Question } from '@/platform/dialogs'
import { firstTap } from '@/platform/firstTap'
import { succeeded, toast, uploads } from '@/platform/notice'
import { usePage, type Page } from '@/platform/page'
import { showRunning } from '@/platform/pageStack'
import { takeSignature } from '../sheets/takeSignature'
import { catchUp, endAttempts, isRepeat, sendAttempt, settle } from './attempts'
import { formOf, isChanged } from './form'
import { forgetFaults, isComplete } from './missing'

type Missing = string | false | null | undefined | void

export interface Saving<Result> {
  /** Tells it from the page's other drafts or final saves, where their messages of success don't. */
  name?: string
  /**
   * It has nothing to do with what the page's form says, such as a button on a card: each tap is a wish of its own. What
   * would do harm twice, where an answer got lost, is sent with `sendOnce`.
   */
  apart?: boolean
  /** The password that it sends beside what the form says, and that the phone never keeps. */
  secret?: () => string
  /** A draft needs only the lines that are `always` required. */
  draft?: boolean
  /** The message of what no line of the form can say by itself. It may wait for what the save needs. */
  check?: () => Missing | Promise<Missing>
  question?: Question | (() => Question | undefined)
  /** What the user signs, above the pad. `question` is asked with the signature in hand. */
  signature?: string
  /** Gets the signature as it is sent: the strokes as JSON text. Reads the form after the last thing that it waits for. */
  send: (Signature?: string) => Promise<Reply<Result>>
  /**
   * For a record that can still be changed after this save: takes over its id and files, also where it was an `earlier`
   * attempt that the server has done. It may read what the answer doesn't say. A save without it is final.
   */
  stored?: (result: Result, earlier: boolean) => unknown
  success?: string
  /** What follows. */
  done?: (result: Result) => unknown
  /** What the user is asked who leaves the changed form, where the page has a question of its own. */
  leaving?: string
}

interface Ended {
  by: Saving<any>
  result: unknown
  /** What the user reads in passing. */
  success?: string
  /** What the user has to know besides. */
  remark?: string
}

/**
 * The road of a form: read what others have changed, check, ask or let sign, send, say so, go on. Taps and back presses
 * while it is on its way do nothing; after a failure everything stands as it was, and the user can save again. Whoever
 * leaves a changed form is asked.
 */
export function useSave<Result = unknown>(saving: Saving<Result>): () => Promise<void> {
  const { draft, apart, secret, check, question, signature, send } = saving
  const page = usePage()
  const form = formOf(page)
  if (!apart) {
    form.saves.set(nameOf(saving), saving)
    form.leaving ??= saving.leaving
  }
  // whoever leaves while a check still waits does not want to save any more. The button of a row may only be drawn anew
  let left = false
  if (!apart) onScopeDispose(() => (left = true))

  /** Nothing where the user decided otherwise. */
  async function ask() {
    const asked = typeof question === 'function' ? question() : question
    if (!signature) return !asked || (await page.confirm(asked)) ? [] : undefined
    return [JSON.stringify(await takeSignature(page, { title: signature, question: asked }))]
  }

  /** Where no answer comes to what was signed, it can go again as it is: nobody signs twice because of a poor line. */
  async function deliver(signed: string[]) {
    let ended: Ended | undefined
    const sendSigned = async () => {
      const finished = finish(page, saving, () => send(...signed))
      // to a draft belongs what is typed meanwhile, too
      ended = await (apart || draft ? finished : keepAgreed(page, finished))
    }
    if (signed.length) await sendSigned().catch((error) => page.fail(error, sendSigned))
    else await sendSigned()
    return ended
  }

  const isReady = () => apart || isRepeat(page, nameOf(saving), secret?.()) || isComplete(page, draft)

  async function save() {
    if (form.isSending || !isReady()) return
    // a later tap starts anew: the former may wait for a question that was cancelled
    const own = (form.preparing = {})
    const counts = () => !left && form.preparing === own
    if (!apart && form.parts.has('record')) {
      await cover(readOthers(page))
      if (!counts() || !isReady()) return
    }
    const missing = await check?.()
    if (!counts()) return
    if (missing) return page.alert(missing)
    // while it waited, a line may have been emptied
    if (!isReady()) return
    const signed = await ask()
    if (!signed || !counts() || form.isSending) return

    form.isSending = true
    try {
      const ended = await stayWhile(page, () => deliver(signed))
      if (ended) await conclude(page, ended)
    } finally {
      form.isSending = false
    }
  }

  // where nobody is asked and the page stays, a double tap would save twice
  return question || saving.done ? save : firstTap(save)
}

/** Kept on the phone: a new version of the app may come between two attempts. */
const nameOf = ({ name, success = '', stored }: Saving<any>) => name ?? `${stored ? 'draft ' : ''}${success}`

/** The record can't be had any more: the server or the page says why. */
const isGone = (failure: unknown) => isRefused(failure) || failure instanceof Problem

/** Keeps the user on the page until something is sent. */
export async function stayWhile<T>(page: Page, send: () => Promise<T>) {
  const stay = page.onBackPress(() => {
    toast('请稍后...')
    return true
  })
  try {
    return await send()
  } finally {
    stay()
  }
}

/** Nobody changes what the user has agreed to until it is sent. As long as only its photos go up, it can be taken back. */
async function keepAgreed<T>(page: Page, sent: Promise<T>) {
  const waits = () => [...uploads].filter((upload) => upload.page === page)
  const end = page.onBackPress(() => {
    if (!waits().length) return false
    const stop = (isMeant: boolean) => isMeant && waits().forEach(({ callOff }) => callOff!())
    // an earlier attempt without an answer may have got there
    const stands = formOf(page).unanswered ? '照片仍在上传。' : '照片仍在上传，尚未提交。'
    page.confirm(stands, '停止提交', '继续等待').then(stop)
    return true
  })
  // once they are up it is too late: the rest leaves at once
  const endAsking = watch(
    () => waits().length,
    (some) => some || page.dialogs.confirm?.cancel(),
    { flush: 'sync' },
  )
  try {
    return await showRunning('changes', sent)
  } finally {
    end()
    endAsking()
  }
}

/** Nobody submits what was never on the screen: what others have changed stands there before the user is asked. */
async function readOthers(page: Page) {
  try {
    await catchUp(page)
  } catch (failure) {
    // after a lost answer the record may be a new one, or submitted: the save itself finds out
    if (!formOf(page).unanswered || !isGone(failure)) throw failure
  }
}

/** Sends what the form says until the server has it. */
async function finish(page: Page, saving: Saving<any>, send: () => Promise<Reply>): Promise<Ended> {
  if (saving.apart || !formOf(page).parts.size)
    return { by: saving, result: (await send()).result, success: saving.success }
  const { reply, attempt, hasOtherSecret, isEarlier, isUnsure } = await sendAttempt(
    page,
    nameOf(saving),
    send,
    saving.secret?.(),
  )
  const by = (isEarlier && formOf(page).saves.get(attempt!.save)) || saving
  const { result } = reply
  formOf(page).isUnsure ||= isUnsure
  // what is changed while the page takes over the answer would count as saved
  const undo = await cover(settle(page, attempt, () => by.stored?.(result, !!isEarlier)))

  if (isEarlier && by.stored) {
    try {
      await cover(catchUp(page))
    } catch (failure) {
      // it was deleted elsewhere: the next attempt makes a new one
      if (isGone(failure)) {
        undo()
        endAttempts(page)
      }
      throw failure
    }
    endAttempts(page)
    // the rest goes as a change
    return by === saving && !isChanged(page) ? { by, result, success: by.success } : finish(page, saving, send)
  }

  endAttempts(page)
  // what others have changed since, or what stands there twice, is no change of the user's; a closed record can't be read
  if (isEarlier ? isChanged(page) : isUnsure && by.stored) await cover(catchUp(page)).catch(() => {})
  const isLeftOver = !by.stored && isChanged(page)
  if (isEarlier && (isLeftOver || hasOtherSecret))
    return { by, result, remark: '之前已经提交成功，此后的修改没有保存。' }
  const remarks = [
    isUnsure && '上一次保存可能也已成功，请检查是否有重复的记录或内容。',
    isLeftOver && '提交以后输入的内容没有保存。',
  ]
  return { by, result, success: by.success, remark: remarks.filter(Boolean).join('\n') }
}

async function conclude(page: Page, { by: { apart, stored, done }, result, success, remark }: Ended) {
  if (!apart) forgetFaults(page)
  if (success) succeeded(success)
  if (remark) await page.alert(remark, '提示')
  await done?.(result)
  // whoever stays begins anew
  if (!stored && !apart) for (const part of formOf(page).parts.values()) part.saved(part.say())()
}

/**
 * Before a draft without an id is deleted: finds out whether a save whose answer got lost has made a record, and takes over
 * its id. False where there is nothing more to do.
 */
export async function finishSave(page: Page) {
  const draft = [...formOf(page).saves.values()].find(({ stored }) => stored)
  if (!draft || !formOf(page).unanswered) return true
  try {
    const ended = await finish(page, draft, draft.send)
    if (!ended.by.stored) await conclude(page, ended)
    else if (ended.remark) await page.alert(ended.remark, '提示')
    return !!ended.by.stored
  } catch (failure) {
    if (isRefused(failure)) return true
    if (!isUnanswered(failure)) throw failure
    if (await page.confirm('网络请求失败！服务器上可能留有草稿，是否退出？')) page.back()
  }
  return false
}
