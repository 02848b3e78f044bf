/*
 * Keeps rewards and penalties that cite a check result, once for each of two editions with their
 * own records and address prefix. An award starts as a draft that only its author sees and edits,
 * or is submitted at once; after that its fields are fixed, and only copies and, for penalties,
 * further fines can be added. The handlers reach a single award through find, ownDraft or
 * findToAddTo, which hold these rules, so a new handler should take the one that fits. Rows and
 * totals are worked out anew for each caller.
 */
import type { Paging } from '@/components/lists/usePagedList'
import type { AddedFine, Award, AwardDraft, AwardRow, CheckedResult, SavedAward } from '@/features/checks/awards'
import type { PersonReference } from '@/components/forms/pick'
import { FileInModule } from '@/core/enums'
import { endpoints, refuse, type Call } from '../lib/api'
import { sampleFiles, saveFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, isManager, isOwn, persons, reference } from '../lib/persons'
import { contains, dateTime, inDays, inPeriod, nextNumber, numberOf, paged, table } from '../lib/store'
import { addCopies, namesOf, readPersons } from './checkHead'
import { checkedResults } from './checkReports'
import { both, type Edition, type Prefix } from './dangerSources'

interface StoredAward {
  RewardAndPunishNo: string
  AffairId: string
  /**
   * Copied from the cited result when the award is saved, so a later change of the result's name
   * shows only after another save.
   */
  AffairName: string
  IsReward: boolean
  Reason: string
  Amount: number
  DateOf: string
  GroupInCharge: string
  PersonInCharge: string
  Signer: PersonReference
  CopyTos: PersonReference[]
  CreatePerson: PersonReference
  Files: FileRecord[]
  AddTos: (AddedFine & { Amount: number; Files: FileRecord[] })[]
  /**
   * Goes from false to true once; from then on ownDraft refuses, so no save can set it back.
   */
  Submitted: boolean
}

const reasons = {
  true: ['现场管理规范，连续三个月检查无问题。', '及时发现并上报隐患，避免了事故。'],
  false: ['未按要求整改，同类问题重复出现。', '违反现场安全规定，经提醒后仍未纠正。'],
}

function samples(edition: Edition, group: Group): StoredAward[] {
  const results = checkedResults(edition, group)
  const [checker, manager, admin] = [holder(group, 'checker'), holder(group, 'manager'), holder(group, 'admin')]
  // Without results to cite there are no samples, otherwise 32. Places 2 and 4 stay drafts, one a
  // penalty and one a reward.
  return Array.from({ length: results.length && 32 }, (_, place) => {
    const IsReward = place % 3 === 1
    // Rewards cite results with CheckStatus 0, penalties the others. place % 8 reaches up to the
    // eighth match, so there must be eight results of either kind, or the destructuring fails.
    const { SecCheckItemId, SecCheckItemName, ByCheck } = results
      .filter(({ CheckStatus }) => !CheckStatus === IsReward)
      .at(place % 8)!
    // Four days apart, the latest first: place 0 is yesterday, place 1 five days ago. The added
    // fine below is dated one day after its penalty.
    const DateOf = inDays(-1 - 4 * place)
    const photos = { group, author: checker, module: FileInModule.Affair, date: DateOf }
    return {
      RewardAndPunishNo: numberOf('JC', DateOf, (place % 3) + 1),
      AffairId: SecCheckItemId,
      AffairName: SecCheckItemName,
      IsReward,
      Reason: reasons[`${IsReward}`][place % 2]!,
      Amount: [200, 500, 1000, 150.5][place % 4]!,
      DateOf,
      GroupInCharge: ByCheck,
      PersonInCharge: ['刘强', '孙丽华', '赵国平'][place % 3]!,
      Signer: reference(place % 2 ? admin : manager),
      CopyTos: place % 4 ? [reference(admin)] : [],
      CreatePerson: reference(checker),
      Files: sampleFiles(photos, ...(place % 4 === 3 ? [] : [`检查现场${place % 12}`, `检查现场${(place + 5) % 12}`])),
      AddTos:
        IsReward || place % 4
          ? []
          : [
              {
                Reason: '复查时仍未整改，追加罚款。',
                Amount: 300,
                CreateDate: inDays(-4 * place, '14:10:00'),
                Files: sampleFiles(photos, `复查${place % 12}`),
              },
            ],
      Submitted: place !== 2 && place !== 4,
    }
  })
}

const awards = both((edition) => table('RewardAndPunishId', (group) => samples(edition, group), `${edition} award`))
type Row = StoredAward & { RewardAndPunishId: string }

const mayAdd = ({ person }: Call) => person.Role !== 'worker'
const mayEdit = (call: Call, award: Row) => !award.Submitted && isOwn(call, award)
/**
 * Open to the author, any manager and the signer, but not before the award is submitted.
 */
const mayAddTo = (call: Call, award: Row) =>
  award.Submitted &&
  (isOwn(call, award) || isManager(call.person) || award.Signer.PersonnelId === call.person.PersonnelId)

/**
 * CanEdit depends on who asks, so a row is made for the caller and can't be shared between
 * persons.
 */
const rowOf = (call: Call, award: Row): AwardRow => {
  const { RewardAndPunishId, RewardAndPunishNo, IsReward, AffairName, GroupInCharge, DateOf, Signer } = award
  return {
    RewardAndPunishId,
    RewardAndPunishNo,
    IsReward,
    AffairName,
    GroupInCharge,
    DateOf,
    Signer,
    // 0.1 + 0.2 is to be 0.3
    TotalAmount: Number(award.AddTos.reduce((sum, { Amount }) => sum + Amount, award.Amount).toFixed(2)),
    CanEdit: mayEdit(call, award),
  }
}

function readAmount(text: unknown) {
  // Exactly two decimals are needed: '100.10' gives 100.1, while '100', '100.1', '-5.00' and a
  // missing amount are refused. '0.00' passes.
  if (!/^\d+\.\d\d$/.test(`${text}`)) throw refuse('金额格式不正确！')
  return Number(text)
}

function inEdition(edition: Edition, prefix: Prefix) {
  const records = awards[edition]
  // Drafts of others are left out for managers too, in line with what find refuses.
  const visible = (call: Call) => records(call.group).all.filter((award) => award.Submitted || isOwn(call, award))

  // Gives undefined when the result no longer exists: a save is then refused, while the detail
  // merely lacks its CheckStatus.
  const cited = ({ group }: Call, id: string) =>
    checkedResults(edition, group).find(({ SecCheckItemId }) => SecCheckItemId === id)

  function find(call: Call, id = call.params.RewardAndPunishId) {
    const award = records(call.group).get(id)
    if (!award.Submitted && !isOwn(call, award)) throw refuse('该奖惩尚未提交！')
    return award
  }

  function ownDraft(call: Call, id?: string) {
    const award = find(call, id)
    // find has already refused the drafts of others, so what fails here has been submitted, as the
    // message says.
    if (!mayEdit(call, award)) throw refuse('该奖惩已提交，不能再修改！')
    return award
  }

  function findToAddTo(call: Call) {
    const award = find(call)
    if (!mayAddTo(call, award)) throw refuse('无权限操作该奖惩！')
    return award
  }

  return endpoints(`${prefix}RewardAndPunish/`, {
    HasPermAddRewardAndPunish: mayAdd,

    GetRewardAndPunishs(call) {
      const { IsReward, KeyWords } = call.params
      // IsReward arrives as text and is compared as text, so 'false' finds the penalties and a
      // request without it finds nothing.
      const found = visible(call).filter(
        (award) =>
          `${award.IsReward}` === IsReward &&
          contains(KeyWords, award.RewardAndPunishNo, award.Signer.LocationName) &&
          inPeriod(call.params, award.DateOf),
      )
      return paged(found, call.params, (award) => rowOf(call, award))
    },

    GetRewardAndPunishDetail(call): Award {
      const award = find(call)
      return {
        ...award,
        CheckStatus: cited(call, award.AffairId)?.CheckStatus,
        CopyTos: namesOf(award.CopyTos),
        CanAddTo: mayAddTo(call, award),
      }
    },

    GeRewardAndPunishEditDetail: (call): AwardDraft => ownDraft(call, call.params.RewardAndPunishId),

    GetSelectSecCheckItemResult({ group, params }): Paging<CheckedResult> {
      const { SecCheckId, KeyWords } = params
      const found = checkedResults(edition, group).filter(
        (result) =>
          (!SecCheckId || result.SecCheckId === SecCheckId) &&
          contains(
            KeyWords,
            result.PlanName,
            result.CheckPersons,
            result.ByCheck,
            result.SecCheckItemName,
            result.Result,
          ),
      )
      return paged(found, params)
    },

    SaveRewardAndPunish(call): SavedAward {
      const sent = call.json('RewardAndPunishJson')
      if (!mayAdd(call)) throw refuse('无权限新增奖惩！')
      // With an id this is a change to the caller's own draft; without one, known stays falsy and
      // a new award is added below.
      const known = sent.RewardAndPunishId && ownDraft(call, sent.RewardAndPunishId)
      const result = cited(call, sent.AffairId)
      if (!result) throw refuse('请选择奖惩事由！')
      if (!sent.Signer) throw refuse('请选择签发人！')
      const { IsReward, Reason, PersonInCharge, GroupInCharge, DateOf, OpType, DeleteFiles } = sent
      // A draft may lack these four fields, but the cited result, the signer and a valid amount
      // are needed for drafts as well.
      if (OpType && !(Reason && PersonInCharge && GroupInCharge && DateOf)) throw refuse('请填写完整后再提交！')

      // Built in full before anything is stored, so that a refused amount leaves no half-made
      // award behind.
      const news = {
        AffairId: result.SecCheckItemId,
        AffairName: result.SecCheckItemName,
        IsReward,
        Reason,
        PersonInCharge,
        GroupInCharge,
        DateOf: DateOf ?? '',
        Amount: readAmount(sent.Amount),
        Signer: reference(persons(call.group).get(sent.Signer)),
        CopyTos: readPersons(call.group, sent.CopyToIds),
        Submitted: OpType === 1,
      }
      // The next number is worked out from all awards of the group in this edition, drafts
      // included.
      const { all, add } = records(call.group)
      const award =
        known ||
        add({
          ...news,
          RewardAndPunishNo: nextNumber('JC', all, 'RewardAndPunishNo'),
          CreatePerson: reference(call.person),
          Files: [],
          AddTos: [],
        })
      // This is what changes a known draft; for a new award it sets the same values again. Number,
      // author, files and added fines are not in news and so survive each save.
      Object.assign(award, news)
      const files = saveFiles(call, award.Files, FileInModule.Affair, { Removes: DeleteFiles })
      // Counted from the end, since DeleteFiles may have shortened the list: with one old file
      // left and two sent, slice(1) gives the two new ones. Without sent files it gives none,
      // where slice(-0) would give all. The pairs below rely on both lists having the same order.
      const added = files.slice(files.length - call.files.length)
      return {
        ListItem: rowOf(call, award),
        ClientIds: call.files.map(({ name }, place) => ({ ClientId: name, Id: added[place]!.FileId })),
      }
    },

    DeleteRewardAndPunish(call) {
      // Going through ownDraft means that a submitted award can't be deleted, not even by its
      // author.
      records(call.group).remove(ownDraft(call, call.params.RewardAndPunishId).RewardAndPunishId)
    },

    AddRewardAndPunishCopyTo: (call): PersonReference[] => addCopies(call, findToAddTo(call)),

    AddRewardAndPunishAddt(call): AddedFine {
      const { IsReward, AddTos } = findToAddTo(call)
      if (IsReward) throw refuse('只有处罚单可以追加罚款！')
      const { Reason, Amount } = call.params
      if (!Reason) throw refuse('请填写追罚事由！')
      // The amount is read before any file is saved, and the fine joins the award last, so a
      // refusal on the way leaves the award without it.
      const fine = { Reason, Amount: readAmount(Amount), CreateDate: dateTime(), Files: [] as FileRecord[] }
      saveFiles(call, fine.Files, FileInModule.Affair)
      AddTos.push(fine)
      return fine
    },
  })
}

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
