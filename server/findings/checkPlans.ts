/*
 * Stores the check plans of both editions, decides who may see or change them, and serves them to
 * the lists, the reader and the editor. A plan starts as a draft that a save overwrites as a
 * whole; submitting it closes it for good, publishes a notice and sends reminders. The endpoints
 * reach a single plan through find, or through draft when it is to be changed, so the checks on
 * visibility, role and state sit in those two. Loading the module also registers the sample
 * reminders of each edition.
 */
import type { Paging } from '@/components/lists/usePagedList'
import type { PlanChoice, PlanDraft, PlanRow, PlanToRead } from '@/features/checks/plans'
import type { PlanItem } from '@/features/checks/records'
import { endpoints, refuse, type Call, type Params } from '../lib/api'
import type { Group } from '../lib/organisation'
import { reference } from '../lib/persons'
import { remindAll, sampleReminders } from '../lib/reminders'
import { contains, dateTime, inPeriod, nextNumber, paged, table } from '../lib/store'
import { findNotice, notices } from '../notices/notices'
import { headTexts, readHead, readPersons } from './checkHead'
import { newItemId, samplePlans, type StoredItem, type StoredPlan } from './checkPlanSamples'
import { both, stepIn, type Edition, type Prefix } from './dangerSources'

type Plan = StoredPlan & { SecCheckPlanId: string }

/** What is to be checked, by whom and when. */
export const checkPlans = both((edition) =>
  table('SecCheckPlanId', (group) => samplePlans(edition, group), `${edition} plan`),
)

/** 0 draft, 1 not begun, 2 going on, 3 over. */
export function planStatus({ Submitted, StartDate, EndDate }: StoredPlan) {
  // The first ten characters compare as text, so the time of day does not count: an EndDate of
  // today still gives 2, one of yesterday 3, and a StartDate of tomorrow 1.
  const today = dateTime().slice(0, 10)
  if (!Submitted) return 0
  if (StartDate.slice(0, 10) > today) return 1
  return EndDate.slice(0, 10) < today ? 3 : 2
}

/** Those that take place within a period, at least in part, as the user narrows lists and figures. */
export function plansOfPeriod(edition: Edition, group: Group, params: Params) {
  // Without this parameter plans of every nature pass; with it, one nature in common is enough.
  const natures = params.SecCheckPropIds?.split('|')
  return checkPlans[edition](group).all.filter(
    (plan) =>
      inPeriod(params, plan.StartDate, plan.EndDate) &&
      (!natures || plan.SecCheckProps.some(({ SecCheckPropId }) => natures.includes(SecCheckPropId))),
  )
}

/** Those whom a plan concerns. */
const involved = ({ CheckPersons, NotifyParts }: StoredPlan) =>
  [...CheckPersons, ...NotifyParts].map(({ PersonnelId }) => PersonnelId)

/**
 * Whoever may add plans may also see the drafts of others; a worker sees a draft only when named
 * as checker or as somebody to notify.
 */
const mayAdd = ({ person }: Call) => person.Role !== 'worker'
const maySee = (call: Call, plan: Plan) =>
  plan.Submitted || mayAdd(call) || involved(plan).includes(call.person.PersonnelId)
export const plansOf = (edition: Edition, call: Call) =>
  checkPlans[edition](call.group).all.filter((plan) => maySee(call, plan))

/** Tells those whom a submitted plan concerns; a sample plan does so when somebody first opens it. */
function announce(edition: Edition, group: Group, plan: Plan) {
  // The right side of ??= runs only while the plan has no notice id, so repeated calls publish one
  // notice and return the same id. The notice bears the date and author of the plan, not those of
  // whoever opens it.
  const { PlanName, CreatePerson, StartDate, EndDate } = plan
  plan.GroupNoticeId ??= notices(group).add({
    Title: `检查计划：${PlanName}`,
    Content: `${StartDate.slice(0, 10)}至${EndDate.slice(0, 10)}进行检查，共${plan.SecCheckItems.length}项，请提前准备。`,
    ClassifyName: edition === 'safety' ? '安全通知' : '环保通知',
    PublishPerson: CreatePerson.LocationName,
    PublishDate: plan.CreateDate,
    CreatePersonId: CreatePerson.PersonnelId,
    IsTop: false,
    Receivers: involved(plan),
    Files: [],
    views: new Map(),
  }).GroupNoticeId
  return plan.GroupNoticeId
}

/**
 * Shared by the sample reminders and by submit, which adds the sender.
 */
const news = (edition: Edition, { SecCheckPlanId }: Plan) => ({
  RemindType: 4,
  SubFunc: stepIn(edition, 1),
  RemindId: SecCheckPlanId,
  Message: '您有一次新的检查，请查看检查计划。',
})

function inEdition(edition: Edition, prefix: Prefix) {
  const plans = checkPlans[edition]

  // A person gets at most one sample reminder per edition, for the first submitted plan that
  // concerns them.
  sampleReminders[`${edition} plans`] = (group, { PersonnelId }) =>
    plans(group)
      .all.filter((plan) => plan.Submitted && involved(plan).includes(PersonnelId))
      .slice(0, 1)
      .map((plan) => news(edition, plan))

  // An id of undefined brings in the default, so draft can hand on its own optional id and still
  // fall back to the parameter.
  function find(call: Call, id = call.params.SecCheckPlanId) {
    const plan = plans(call.group).get(id)
    if (!maySee(call, plan)) throw refuse('该检查计划尚未提交！')
    return plan
  }

  // The order decides the message: a worker named in a draft passes find and is stopped by the
  // role, while a submitted plan is refused even to those who may add plans.
  function draft(call: Call, id?: string) {
    const plan = find(call, id)
    if (!mayAdd(call)) throw refuse('无权限编辑检查计划！')
    if (plan.Submitted) throw refuse('该检查计划已提交，不能再修改！')
    return plan
  }

  const rowOf = (plan: Plan): PlanRow => {
    // Rows carry the natures as one joined text, so the field is renamed here to keep it apart
    // from the list in the plan.
    const { SecCheckProps: SecCheckPropName, ...texts } = headTexts(plan)
    const { SecCheckPlanId, PlanNo, PlanName, Project, StartDate, EndDate } = plan
    return {
      SecCheckPlanId,
      PlanNo,
      PlanName,
      DataStatus: planStatus(plan),
      SecCheckPropName,
      ...texts,
      Project,
      StartDate,
      EndDate,
    }
  }

  /** All items are sent each time: one that is new has no id, however often it was saved. */
  function readItems(sent: PlanItem[] = [], known: StoredItem[] = []) {
    // An id is kept only if this very plan already has it; an absent or foreign one is replaced by
    // a new id. Known items that are not sent again are dropped, and positions are counted afresh
    // from 1.
    const ids = new Set(known.map(({ SecCheckItemPlanId }) => SecCheckItemPlanId))
    return sent.map((item, place): StoredItem => ({
      SecCheckItemPlanId: ids.has(item.SecCheckItemPlanId ?? '') ? item.SecCheckItemPlanId! : newItemId(),
      SecCheckItemName: item.SecCheckItemName,
      TemplateId: item.TemplateId ?? '',
      ParentTemplateItemId: item.ParentTemplateItemId ?? '',
      TemplateItemIds: item.TemplateItemIds ?? [],
      PeerSort: place + 1,
    }))
  }

  // Needs a plan that is already stored, since the reminder carries its id and the notice states
  // how many items it has.
  function submit(call: Call, plan: Plan) {
    plan.Submitted = true
    announce(edition, call.group, plan)
    const reminder = { ...news(edition, plan), FromPerson: call.person.PersonnelId }
    remindAll(call, [...plan.CheckPersons, ...plan.NotifyParts], reminder)
  }

  return endpoints(`${prefix}SecCheck/`, {
    HasPermAddPlan: mayAdd,

    GetSecCheckPlans(call): Paging<PlanRow> {
      const { group, params } = call
      // plansOfPeriod lets drafts through whoever asks, so maySee has to be applied here.
      const found = plansOfPeriod(edition, group, params).filter(
        (plan) => maySee(call, plan) && contains(params.KeyWords, plan.PlanName, plan.PlanNo),
      )
      return paged(found, params, rowOf)
    },

    // The picker reads the natures as SecCheckProp, so the text of the row is repeated under that
    // name.
    GetSelectSecCheckPlans: ({ group }): PlanChoice[] =>
      plans(group)
        .all.filter(({ Submitted }) => Submitted)
        .map(rowOf)
        .map((plan) => ({ ...plan, SecCheckProp: plan.SecCheckPropName })),

    GetSecCheckPlanDetail(call): PlanToRead {
      const plan = find(call)
      // Reading a submitted sample plan may thus create its notice; a draft has none to look up,
      // and its view count is 0.
      const notice = findNotice(call, plan.Submitted ? announce(edition, call.group, plan) : undefined)
      // The copy goes into a fresh object, so emptying SecCheckItems leaves the stored plan
      // untouched.
      return Object.assign({}, plan, {
        DataStatus: planStatus(plan),
        GroupNoticeId: notice?.GroupNoticeId,
        GroupNoticeViewCount: notice?.views.size ?? 0,
        // they come some at a time
        SecCheckItems: [],
      })
    },

    GetSecCheckItemPlans(call): PlanItem[] {
      // PeerSort is the last position the caller has: -1 starts at the front, and 30 with a
      // PageSize of 30 gives items 31 to 60. An absent or zero PageSize means 30.
      const { PeerSort, PageSize } = call.params
      return find(call)
        .SecCheckItems.filter((item) => item.PeerSort > Number(PeerSort ?? -1))
        .slice(0, Number(PageSize) || 30)
    },

    // Hands out the items in full, unlike the detail for readers, because a save replaces the
    // whole list.
    GetSecCheckPlanEditDetail: (call): Omit<PlanDraft, 'SMSRemind'> => draft(call),

    SaveSecCheckPlan(call): PlanRow {
      const { group, person } = call
      const sent = call.json('SecCheckPlanJson')
      const known: Plan | undefined = sent.SecCheckPlanId && draft(call, sent.SecCheckPlanId)
      // Only a new plan can fail here, as draft has already checked the role for a known one.
      if (!mayAdd(call)) throw refuse('无权限新增检查计划！')
      const { PlanName, StartDate, EndDate, OpType } = sent
      if (!PlanName) throw refuse('请输入计划名称！')
      if (!StartDate || !EndDate || StartDate > EndDate) throw refuse('请选择检查日期！')

      // Hides the function news inside this method; submit, defined outside, still uses that
      // function.
      const news = {
        ...readHead(edition, group, sent),
        PlanName,
        StartDate,
        EndDate,
        NotifyParts: readPersons(group, sent.NotifyPartyIds),
        SecCheckItems: readItems(sent.SecCheckItems, known?.SecCheckItems),
      }
      const { CheckPersons, CheckGroups, SecCheckItems } = news
      const isWhole = CheckPersons.length && CheckGroups.length && SecCheckItems.every((item) => item.SecCheckItemName)
      // A draft may have gaps. This is the last refusal and comes before anything is written, so a
      // rejected save leaves the stored plan as it was.
      if (OpType === 1 && !isWhole) throw refuse('请填写完整后再提交！')

      const { all, add } = plans(group)
      // A known plan is changed in place and keeps its id, number, author and creation date, which
      // news does not contain.
      const plan = known
        ? Object.assign(known, news)
        : add({
            ...news,
            PlanNo: nextNumber('JH', all, 'PlanNo'),
            CreatePerson: reference(person),
            CreateDate: dateTime(),
            Submitted: false,
          })
      // Comes after storing, because only add gives a new plan the id that the reminder needs.
      if (OpType === 1) submit(call, plan)
      return rowOf(plan)
    },

    // Going through draft limits deletion to plans not yet submitted and to those who may add
    // plans.
    DeleteSecCheckPlan(call) {
      plans(call.group).remove(draft(call, call.params.SecCheckPlanId).SecCheckPlanId)
    },
  })
}

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
