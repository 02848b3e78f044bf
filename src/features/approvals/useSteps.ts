/*
 * Reads the approval steps of one application and joins to each the files of its approver. The
 * steps come first; the ids of those who have decided are derived from them, and where there are
 * some, they set off the second read. Both reads are told not to start by themselves, so the
 * caller begins with `reload`.
 */
import { computed, watch } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { allow } from '@/components/record/activity'
import { qorvel } from '@/core/api/qorvel'
import { ApproveStatus } from '@/core/enums'
import type { ApplyApprove } from './records'

const { GetApplyApproves, GetApproveFiles } = qorvel.Affair.AffApply

const hasDecided = ({ IsApply, DataStatus }: ApplyApprove) =>
  !IsApply && (DataStatus === ApproveStatus.Agreed || DataStatus === ApproveStatus.Rejected)

/** The history of an application. The files of those who have decided follow on their own. */
export function useSteps(AffairId: string) {
  const { answer: approves, reload } = useAnswer(() => GetApplyApproves({ AffairId }), { start: false })
  const decided = computed(() => (approves.value ?? []).filter(hasDecided).map(({ ApproveId }) => ApproveId))

  const { answer: files, reload: readFiles } = useAnswer(
    () => GetApproveFiles({ AffairId, ApproveIds: decided.value.join('|') }),
    { start: false },
  )
  // Each new answer makes a new array, so the files are read again even where the same people have
  // decided.
  watch(decided, (ids) => (ids.length ? readFiles() : undefined))

  const filesOf = ({ ApproveId }: ApplyApprove) => allow(files.value?.find(({ Id }) => Id === ApproveId)?.Data)
  // The steps do not wait for their files: until those are read, `files.value` is undefined and
  // the steps come without them.
  const steps = computed(() => approves.value?.map((step) => ({ ...step, Files: filesOf(step) })))
  return { steps, reload }
}
