import { onBeforeMount, reactive } from 'vue'
import { SYSTEM_TEMPLATE } from '@/core/enums'
import { applyConfig } from '@/core/services/applyConfig'

/** The kinds of application that the app knows, by class: the end of the id, the name and the glyph. */
const classes: Record<string, [end: string, name: string, icon: string][]> = {
  日常: [
    ['01', '通用申请', 'fengxianbaozhangjihua'],
    ['0R', '用印申请', 'shenpi'],
    ['0T', '证照使用申请', 'certificate'],
    ['0V', '物品领用申请', 'supplies'],
    ['0X', '采购申请', 'purchase'],
  ],
  财务: [
    ['0M', '付款申请', 'money'],
    ['0P', '开票申请', 'invoice'],
    ['0K', '报销申请', 'chengbenjisuangongshi'],
  ],
  考勤: [
    ['0B', '请假申请', 'tangyi'],
    ['0D', '外出申请', 'outing'],
    ['0F', '出差申请', 'chuchashenqingshenpiliucheng'],
    ['0H', '加班申请', 'overtime'],
  ],
  人事: [
    ['03', '招聘申请', 'recruitment'],
    ['05', '录用申请', 'hetong2'],
    ['07', '转正申请', 'fengxianbianshiguanli'],
    ['09', '离职申请', 'resignation'],
  ],
}

export const kindClasses = Object.keys(classes)

const kinds = Object.entries(classes).flatMap(([group, rows]) =>
  rows.map(([end, name, icon]) => ({
    id: SYSTEM_TEMPLATE + end,
    group,
    name,
    icon: `icon-${icon}`,
  })),
)

/** The kinds under the names that the group gives them, once these are known. */
export function useKinds() {
  const list = reactive(kinds.map((kind) => ({ ...kind })))
  onBeforeMount(async () => {
    const names = await applyConfig.getNames()
    for (const kind of list) kind.name = names[kind.id] || kind.name
  })
  return list
}

/** Those that are used most, in this order. */
export const favourites = ['01', '0B', '0M', '0P', '0K', '0R', '0T', '0F'].map((end) => SYSTEM_TEMPLATE + end)

/** All of them as a list is narrowed by them. */
export const kindChoices = [
  { title: '全部类型', value: '' },
  ...'01 03 05 07 09 0B 0D 0F 0H 0K 0M 0P 0T 0V 0X 0R'.split(' ').map((end) => {
    const { name, id } = kinds.find(({ id }) => id === SYSTEM_TEMPLATE + end)!
    return { title: name, value: id }
  }),
]
