import type { RouteRow } from '@/platform/routes'

type View = NonNullable<RouteRow['view']>

/**
 * The road from a finding to its recheck, which hidden dangers, patrols and snapshots have alike: the lists of each step,
 * what they lead to, and the forms that report a step. Each application gives its views.
 */
export const findingPages = (list: View, detail: View, step: View): Record<string, RouteRow> => ({
  'MyRectification/MyRectification': { title: '我的整改', refresh: true, watermark: true, view: list },
  'MyRectification/RectificationReply/RectificationReply': { title: '整改回复', view: detail },
  'MyRectification/RectificationReply/InputRectification/InputRectification': {
    title: '填写整改回复',
    buttons: ['确定'],
    view: step,
  },
  'MyRecheck/MyRecheck': { title: '我的复检', refresh: true, watermark: true, view: list },
  'MyRecheck/RecheckReply/RecheckReply': { title: '复检回复', view: detail },
  'MyRecheck/RecheckReply/InputRecheck/InputRecheck': { title: '填写复检回复', buttons: ['确定'], view: step },
  'RectificationFile/RectificationFile': { title: '整改档案', refresh: true, watermark: true, view: list },
  'RectificationFile/RectificationFileDetail/RectificationFileDetail': { title: '整改档案详情', view: detail },
})
