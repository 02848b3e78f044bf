/*
 * Turns an entry of a contract into what its detail page shows: title, facts, menu and sometimes a
 * button for the next step. There is one function for each kind of entry, called with the
 * direction, the row and a callback that shows the invoices. Plans and payments are worded for
 * incoming money and pass their texts through wordsOf, so one set serves both directions. Many of
 * the values are fixed samples and don't come from the row.
 */
import type { Facts } from '@/components/display/facts'
import { tellSample } from '@/components/display/tellSample'
import type { MenuEntry } from '@/components/sheets/DropDownMenu.vue'
import { sideOf, wordsOf } from './direction'
import type { Payment, Plan } from './samples'

interface EntryDetail {
  title?: string
  facts: Facts
  menu?: MenuEntry[]
  /** The button that adds a payment to a plan. */
  next?: string
}

const day = '2020-12-12'
/**
 * One object shared by all kinds of entry, so it must not be changed in place.
 */
const cancelled = { text: day, tag: { text: '已作废', tone: 'danger' } }

/**
 * An entry without a click of its own falls back on tellSample.
 */
const entry = (text: string, picture: string, click: MenuEntry['click'] = tellSample) => ({
  text,
  src: `/static/images/${picture}.png`,
  click,
})
const cancel = entry('作废', 'invalid_img')

export type EntryKind = 'plan' | 'payment' | 'invoice' | 'change'

/** What is known of each kind of entry. */
export const entryDetails: Record<
  EntryKind,
  (direction: string | undefined, row: any, showInvoices: () => void) => EntryDetail
> = {
  plan(direction, plan: Plan) {
    // Has to return early: sideOf would take a missing direction for 'get' and read the fields of
    // the receivable side.
    if (!direction) return { facts: { 项目: plan.ProjectName }, menu: [] }
    const say = wordsOf(direction)
    // For 'pay' this is PayPlan, so the name is read from PayPlanName. The const assertion keeps
    // the literal type, which lets the compiler check the keys built from it.
    const field = `${sideOf(direction)}Plan` as const
    // The labels are translated too: 计划收款日期 becomes 计划付款日期 for 'pay'.
    return {
      title: say('收款计划详情'),
      facts: {
        [say('计划收款日期')]: cancelled,
        [say('计划收款名称')]: plan[`${field}Name`],
        项目: plan.ProjectName,
        [say('计划收款金额')]: plan[`${field}Money`],
        [say('累计收款金额')]: plan[`${field}Total`],
        [say('收款计划详情')]: plan[`${field}Note`],
      },
      menu: [],
      next: say('新增合同收款'),
    }
  },

  payment(direction, payment: Payment, showInvoices) {
    const say = wordsOf(direction)
    return {
      title: direction && say('合同收款详情'),
      facts: {
        [say('收款日期')]: cancelled,
        [say('收款名称')]: '第一期工程款',
        项目: payment.ProjectName,
        关联发票: { text: '1 查看详情', open: showInvoices },
        [say('收款金额')]: payment.DoMoney,
        [say('收款部门')]: payment.DepartmentName,
        [say('收款人')]: payment.DoerName,
        联系人: '董欣然',
        联系电话: '13800000001',
      },
      menu: [cancel, entry('关联发票', 'redmark_img', showInvoices)],
    }
  },

  // The first argument is a kind of invoice here, not 'get' or 'pay'. 'inputInvoice' gives the 进项
  // texts and any other kind the 销项 ones; without a kind there is no title, no counterparty and an
  // empty menu.
  invoice(kind) {
    const buys = kind === 'inputInvoice'
    const tax = buys ? '进项' : '销项'
    return {
      title: kind && `${tax}发票详情`,
      facts: {
        开票日期: cancelled,
        开票性质: kind && `${tax}税`,
        合同: '扩建工程总包',
        ...(kind && { [buys ? '购买方' : '销售方']: '泰文诺化工有限公司' }),
        发票类型: '增值税专用',
        发票号: '032002000104',
        '价税合计(元)': '12,500,328.98',
        '税率(%)': '13',
        '税额(元)': '1,438,090.94',
      },
      menu: kind ? [cancel, buys ? entry('抵扣', 'deduction_img') : entry('红字', 'redmark_img')] : [],
    }
  },

  // Uses none of its arguments, and leaves out title and menu.
  change: () => ({
    facts: {
      变更日期: cancelled,
      变更性质: '追加',
      合同: '扩建工程总包',
      变更名称: '增设消防水池',
      变更类型: '产品追加',
      '变更金额(元)': { text: '1,000.00', tone: 'accent' },
      开始日期: day,
      结束日期: '2020-12-13',
      变更发起部门: '工程部',
    },
  }),
}
