import { toRaw } from 'vue'
import { Problem, Silent } from '@/core/http/failure'
import { quiet } from '@/core/http/loading'
import { sendOnce } from '@/core/http/saves'
import { createQueue } from '@/core/queue'
import { tempFile, type StoredFile } from '@/core/tempFile'
import type { FileRecord } from './fileList'
import { shares, thumbs } from './tileState'

// two at a time: on a slow line the first photos are safe before the last ones begin
const inTurn = createQueue(10, 2)
const running = new WeakMap<object, Promise<void>>()

/**
 * Brings a file to the server, where it has to go there and is not on its way yet. It carries its state: `failed`, or a
 * `FileId` once it is there. When its turn comes and nobody wants it any more, it stays.
 */
export function upload(file: FileRecord, wanted = () => true) {
  if (!file.temp || file.FileId) return
  const key = toRaw(file)
  const sending = running.get(key) ?? send(file, wanted).finally(() => running.delete(key))
  running.set(key, sending)
  return sending
}

async function send(file: FileRecord, wanted: () => boolean) {
  file.failed = false
  try {
    if (file.taken) await stamp(file)
    shares.set(file, 0)
    const stored = await sendInTurn(file, wanted)
    // asked for its id, it would go up again for ever
    if (!stored?.FileId) throw new Problem('文件上传失败，请重试！')
    Object.assign(file, stored)
  } catch (failure) {
    file.failed = true
    throw failure
  }
}

async function stamp(file: FileRecord) {
  const { stampPhoto } = await import('./stampPhoto')
  const { uri, name } = await stampPhoto(file.uri!, new Date(file.taken!))
  thumbs.delete(file)
  Object.assign(file, { uri, FileName: name, taken: undefined })
}

const sendInTurn = (file: FileRecord, wanted: () => boolean) =>
  new Promise<StoredFile | undefined>((resolve, reject) =>
    inTurn(() => {
      if (!wanted()) return reject(new Silent('not wanted'))
      // the photo itself shows how far it is
      const options = { ...quiet, onProgress: (share: number) => shares.set(file, share) }
      const attributes = file.Attributes ? JSON.parse(file.Attributes) : undefined
      const send = (named: object) => tempFile.addTempFile(file.uri!, attributes, { ...options, ...named })
      return sendOnce(toRaw(file), send).then(resolve, reject)
    }),
  )
