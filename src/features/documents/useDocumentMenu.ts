/*
 * Offers a menu for a stored file: `showMenu` lets the user choose an entry, then runs it with
 * that file. Its details open on a page of their own, which is told the `Location` given at setup.
 */
import { fileView } from '@/core/fileView'
import { usePage } from '@/platform/page'
import type { Document } from './records'

interface Entry {
  text: string
  run: (file: Document) => unknown
}

/** What every list of stored files offers. `Location` says where they lie. */
export function useDocumentMenu(Location = '') {
  const page = usePage()
  const showDetails = (File: Document) =>
    page.open('/pages/wd/document_details/document_details', { send: { params: { Location, File } } })

  async function showMenu(file: Document, title = '请选择', more: Entry[] = []) {
    // Entries of the caller come last, behind the two that are always there.
    const entries: Entry[] = [{ text: '详情', run: showDetails }, { text: '浏览', run: fileView.showFile }, ...more]
    const { run } = await page.choose(entries, { title })
    return run(file)
  }

  return { showDetails, showMenu }
}
