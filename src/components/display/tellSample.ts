import { toast } from '@/platform/notice'

/**
 * What a control does on a page that only shows what is to come. Where something can be entered, the page also says it
 * when it opens.
 */
export const tellSample = () => toast('示例页面仅供演示，内容不会保存')
