/**
 * Supplies fixed contacts: eleven for the list, of which only the one at place 1 has another name,
 * and one detail record.
 */
const company = '苏州澄源环保设备有限公司'
const contact = { name: '沈立新', company, phone: '13800138021', explain: '负责环保设备的采购与售后' }

/** Stands for the persons outside the organisation. */
export const contacts = Array.from({ length: 11 }, (_, place) =>
  place === 1 ? { ...contact, name: '顾文博' } : contact,
)

export const contactDetail = {
  姓名: '外部联系人名字',
  电话: contact.phone,
  公司: '外部联系人公司名',
  职位: '外部联系人职位',
  邮箱: '外部联系人邮箱',
  地址: '外部联系人地址',
  说明: '外部联系人说明',
}
