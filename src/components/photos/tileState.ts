import { reactive } from 'vue'
import type { FileRecord } from './fileList'

/*
 * What the tiles of photos show. It stands beside the records of the files, which are kept, compared and sent as they are.
 */

/** The small copies. */
export const thumbs: WeakMap<FileRecord, string> = reactive(new WeakMap())

/** How much of each has left the phone, from 0 to 1. */
export const shares: WeakMap<FileRecord, number> = reactive(new WeakMap())
