import type { RouteRow } from '@/platform/routes'

type View = RouteRow['view']

/**
 * The road from a finding to its recheck, which hidden dangers, patrols and snapshots have alike: the lists of each step,
 * what they lead to, and the forms that report a step. Each application gives its views.
 */
export const findingPages = <List extends View, Detail extends View, Step extends View>(
  list: List,
  detail: Detail,
  step: Step,
) => {
  const toRectify = { list: 'toRectify' } as const
  const toRecheck = { list: 'toRecheck' } as const
  const archive = { list: 'archive' } as const
  const rows = { refresh: true, watermark: true, view: list }
  return {
    'MyRectification/MyRectification': { title: '我的整改', ...rows, props: toRectify },
    'MyRectification/RectificationReply/RectificationReply': { title: '整改回复', view: detail, props: toRectify },
    'MyRectification/RectificationReply/InputRectification/InputRectification': {
      title: '填写整改回复',
      view: step,
      props: { recheck: false },
    },
    'MyRecheck/MyRecheck': { title: '我的复检', ...rows, props: toRecheck },
    'MyRecheck/RecheckReply/RecheckReply': { title: '复检回复', view: detail, props: toRecheck },
    'MyRecheck/RecheckReply/InputRecheck/InputRecheck': {
      title: '填写复检回复',
      view: step,
      props: { recheck: true },
    },
    'RectificationFile/RectificationFile': { title: '整改档案', ...rows, props: archive },
    'RectificationFile/RectificationFileDetail/RectificationFileDetail': {
      title: '整改档案详情',
      view: detail,
      props: archive,
    },
  }
}
