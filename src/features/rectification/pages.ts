import type { RouteRow } from '@/platform/routes'

/** The road from a finding to its recheck, which hidden dangers, patrols and snapshots have alike. */
export const rectificationPages: Record<string, RouteRow> = {
  'MyRectification/MyRectification': { title: '我的整改', refresh: true },
  'MyRectification/RectificationReply/RectificationReply': { title: '整改回复' },
  'MyRectification/RectificationReply/InputRectification/InputRectification': {
    title: '填写整改回复',
    buttons: ['确定'],
  },
  'MyRecheck/MyRecheck': { title: '我的复检', refresh: true },
  'MyRecheck/RecheckReply/RecheckReply': { title: '复检回复' },
  'MyRecheck/RecheckReply/InputRecheck/InputRecheck': { title: '填写复检回复', buttons: ['确定'] },
  'RectificationFile/RectificationFile': { title: '整改档案', refresh: true },
  'RectificationFile/RectificationFileDetail/RectificationFileDetail': { title: '整改档案详情' },
}
