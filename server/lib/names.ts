/** Surnames by the letter under which lists show them. */
const surnames: Record<string, string> = {
  A: '安艾',
  B: '白鲍毕',
  C: '陈程曹崔蔡常',
  D: '邓丁董杜戴',
  F: '冯范方傅樊',
  G: '郭高顾龚葛',
  H: '黄胡何韩侯洪贺',
  J: '蒋金贾江姜',
  K: '孔康柯',
  L: '李刘林梁罗陆卢廖黎',
  M: '马孟毛莫',
  N: '倪宁聂',
  O: '欧',
  P: '潘彭庞',
  Q: '钱秦邱齐',
  R: '任阮',
  S: '孙宋沈苏邵施',
  T: '唐田谭陶汤',
  W: '王吴魏汪武文',
  X: '徐许谢肖萧薛夏熊',
  Y: '杨叶余于袁姚阎尹',
  Z: '张赵周朱郑曾钟邹',
}

export const allSurnames = Object.values(surnames).join('')

const letters = new Map(Object.entries(surnames).flatMap(([letter, names]) => [...names].map((name) => [name, letter])))

/** The letter under which a person is listed; "#" for a surname that is not in the table. */
export const initialOf = (name: string) => letters.get(name[0]!) ?? name.match(/^[a-z]/i)?.[0].toUpperCase() ?? '#'

export const givenNames =
  '伟 芳 娜 敏 静 强 磊 军 洋 勇 艳 杰 涛 明 超 霞 平 刚 桂英 建国 建华 志强 志远 晓燕 晓明 海燕 海波 国庆 玉兰 秀英 文博 子涵 雨桐 浩然 俊杰 嘉怡 思远 立新 红梅 春华 永康 德胜 新民 天佑 欣然 梓萱 宏伟 振华 学文 丽华'.split(
    ' ',
  )

/** Names that a list has to cope with. */
export const unusualNames = ['欧阳震华', '艾合买提江·阿卜杜热合曼', '安娜 & 贝拉', 'Christopher Montgomery-Williams']
