import { settings } from '@/core/settings'
import type { Page } from '@/platform/page'

/** What a user agrees to, by title. */
const terms = { 服务协议: settings.termsUrl, 隐私政策: settings.privacyUrl }

export const showTerms = (page: Page, title: keyof typeof terms) =>
  page.open('/pages/common/link', { send: { params: { title, url: `${terms[title]}?v=1` } } })
