/*
 * Finds the page that handles a reminder. The table is built once, when the module loads, with the
 * rows of applications 4, 6 and 7 doubled for the safety edition. `pageOf` takes the first row
 * that fits application and step, and the row also names the query parameter for the id.
 */
import type { Reminder } from './records'

/** A page that handles reminders, with the name under which it takes the id of the record. */
type Row = [RemindType: number, SubFunc: number, path: string, id: string]

/**
 * In a row, this fits whatever step the reminder carries.
 */
const anyStep = 0
const affair = '/pages/index/affairs/my_responsible/transaction_details/transaction_details'
const project = '/pages/xmkb/progress_detail/progress_detail'
const application = '/pages/index/approve/my_application/my_application_detail/my_application_detail'

/** The safety edition has the same pages in a folder of its own; its steps are higher by 10. */
const inBothEditions = (folder: string, safetyFolder: string, rows: Row[]) =>
  rows.flatMap(([type, step, page, id]): Row[] => [
    [type, step, `/pages/APPS/${folder}/${page}`, id],
    [type, step + 10, `/pages/APPS/${safetyFolder}/${page}`, id],
  ])

/**
 * Rows given to `inBothEditions` also yield a step 10 higher: [4, 3] becomes [4, 13] under
 * FUN_SecCheck as well. An ordinary step above 10 would therefore collide with a derived one.
 */
export const reminderPages: Row[] = [
  [1, anyStep, '/pages/index/job_report/job_report', 'person'],
  [2, anyStep, affair, 'AffairId'],
  [3, 1, project, 'AffairId'],
  [3, 2, project, 'AffairId'],
  [3, 3, affair, 'AffairId'],
  [3, 4, affair, 'AffairId'],
  [5, 1, application + '?range=1', 'AffairId'],
  [5, 2, application + '?range=1', 'AffairId'],
  [5, 3, application + '?range=0', 'AffairId'],
  [5, 4, application + '?range=2', 'AffairId'],
  ...inBothEditions('safetyCheck', 'FUN_SecCheck', [
    [4, 1, 'checkPlan/checkPlanDetail/checkPlanDetail', 'SecCheckPlanId'],
    [4, 2, 'check/safetyCheckReport/safetyCheckReport', 'SecCheckId'],
    [4, 3, 'safetyRectify/safetyRectifyDetail/safetyRectifyDetail', 'SecCheckItemResultId'],
  ]),
  ...inBothEditions('FUN_HiddenDangersCheck', 'FUN_SecHiddenDangersCheck', [
    [6, 1, 'LssueRectification/LssueRectificationDetailEdit/LssueRectificationDetailEdit', 'AffairId'],
    [6, 2, 'MyRectification/RectificationReply/RectificationReply', 'AffairId'],
    [6, 3, 'MyRecheck/RecheckReply/RecheckReply', 'AffairId'],
    [6, 4, 'RectificationFile/RectificationFileDetail/RectificationFileDetail', 'AffairId'],
  ]),
  ...inBothEditions('FUN_Patrol', 'FUN_SecInspection', [
    [7, 2, 'MyRectification/RectificationReply/RectificationReply', 'InspectionId'],
    [7, 3, 'MyRecheck/RecheckReply/RecheckReply', 'InspectionId'],
    [7, 4, 'RectificationFile/RectificationFileDetail/RectificationFileDetail', 'InspectionId'],
  ]),
]

/** Where a reminder leads, if anywhere. Work reports are listed by their author. */
export function pageOf({ RemindType, SubFunc, RemindId, FromPerson }: Reminder) {
  const row = reminderPages.find(([type, step]) => type === RemindType && (step === anyStep || step === SubFunc))
  if (!row) return
  // A path may already carry a query of its own, such as `?range=1`; it stays part of the path,
  // apart from the `query` object.
  const [, , path, id] = row
  // The name 'person' doubles as the marker for rows that need the author instead of the record.
  // An empty or null author becomes undefined, so the work reports then open without a person.
  return { path, query: { [id]: id === 'person' ? FromPerson || undefined : RemindId } }
}
