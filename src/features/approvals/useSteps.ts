import { reactive } from 'vue'
import type { FileRecord } from '@/components/photos/fileList'
import { allow } from '@/components/record/activity'
import { qorvel } from '@/core/api/qorvel'
import { ApproveStatus } from '@/core/enums'
import type { ApplyApprove } from './records'

const { GetApplyApproves, GetApproveFiles } = qorvel.Affair.AffApply

/** The history of an application. The files of those who have decided follow on their own. */
export async function readSteps(AffairId: string) {
  const { result } = await GetApplyApproves({ AffairId })
  const steps = reactive(result.map((step) => ({ ...step, Files: [] as FileRecord[] })))
  readFiles(AffairId, steps)
  return { result: steps }
}

async function readFiles(AffairId: string, steps: ApplyApprove[]) {
  const decided = steps.filter(
    ({ IsApply, DataStatus }) =>
      !IsApply && (DataStatus === ApproveStatus.Agreed || DataStatus === ApproveStatus.Rejected),
  )
  if (!decided.length) return
  const ApproveIds = decided.map(({ ApproveId }) => ApproveId).join('|')
  const { result } = await GetApproveFiles({ AffairId, ApproveIds })
  for (const { Id, Data } of result) {
    const step = decided.find(({ ApproveId }) => ApproveId === Id)
    if (step) step.Files = allow(Data)
  }
}
