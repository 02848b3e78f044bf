import { watch } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import type { kx } from '@/core/api/kx'
import { sendOnce } from '@/core/http/saves'
import { succeeded } from '@/platform/notice'
import type { Page } from '@/platform/page'
import { takeSignature } from '../sheets/takeSignature'

/** Lets the user sign where the server wants that before an investigation. Whoever does not want to leaves the page. */
export function signOnEntry(page: Page, family: typeof kx.AffCheckHitTro) {
  const { answer } = useAnswer(() => family.NeedSignature())
  watch(answer, async (title) => {
    if (!title) return
    await takeSignature(page, {
      title,
      question: '确定提交签名吗？',
      refuse: () => page.back(),
      save: (strokes: unknown) =>
        sendOnce(page, (named) => family.SaveSignature({ Signature: JSON.stringify(strokes) }, named)),
    })
    succeeded('提交成功！')
  })
}
