import { assignmentJson } from '@/components/findings/assignment'
import type { FileRecord } from '@/components/photos/fileList'
import type { PatrolDraft, PatrolItem } from './records'

/** What a patrol has looked at; last comes what none of the check items asks for. */
export const itemsOf = ({
  HidTroubles,
  HasOtherHidTrouble,
}: Pick<PatrolDraft, 'HidTroubles' | 'HasOtherHidTrouble'>): PatrolItem[] => [
  ...HidTroubles,
  { HidTroubleName: '其它隐患', HasHidTrouble: HasOtherHidTrouble },
]

/** A patrol in its editor, where "其它隐患" stands among the items. */
export interface EditedPatrol extends Omit<PatrolDraft, 'HasOtherHidTrouble'> {
  OtherInfo: string
  Files: FileRecord[]
  DegreeOfEmerg: number
}

export const isFound = ({ HidTroubles }: Pick<EditedPatrol, 'HidTroubles'>) =>
  HidTroubles.some(({ HasHidTrouble }) => HasHidTrouble)

const fine = '无隐患'

/** The description says by itself that all is in order, and no longer once something is not. */
export function fitDescription(patrol: EditedPatrol) {
  if (isFound(patrol)) {
    if (patrol.OtherInfo === fine) patrol.OtherInfo = ''
  } else patrol.OtherInfo ||= fine
}

/** A draft as the server has it, made ready to be changed. */
export function edit({ HasOtherHidTrouble, ...draft }: PatrolDraft): EditedPatrol {
  const { HidTroubles, OtherInfo, Files, DegreeOfEmerg, RectEndDate } = draft
  const patrol = {
    ...draft,
    HidTroubles: itemsOf({ HidTroubles, HasOtherHidTrouble }),
    OtherInfo: OtherInfo ?? '',
    Files: Files ?? [],
    DegreeOfEmerg: DegreeOfEmerg === 1 || DegreeOfEmerg === 2 ? DegreeOfEmerg : 0,
    RectEndDate: RectEndDate?.slice(0, 10),
  }
  fitDescription(patrol)
  return patrol
}

/** What no check item asks for has to be described. */
export const hasOther = ({ HidTroubles }: EditedPatrol) => HidTroubles.at(-1)!.HasHidTrouble

/** The items as the server has them by now, with what the user has found since. */
export const mergeItems = (own: PatrolItem[], before: PatrolItem[], now: PatrolItem[]) =>
  now.map((item) => {
    const [found, known] = [own, before].map(
      (items) => items.find(({ HidTroubleId }) => HidTroubleId === item.HidTroubleId)?.HasHidTrouble,
    )
    return found === undefined || found === known ? item : { ...item, HasHidTrouble: found }
  })

/** As the server takes it: who puts things right only where there is something. */
export function patrolJson(patrol: EditedPatrol, OpType: 0 | 1, Files: object) {
  const { InspectionId, DangerSrcId, OtherInfo, HidTroubles, CheckProp, DegreeOfEmerg } = patrol
  const { RectEndDate, ...persons } = assignmentJson(patrol)
  return {
    InspectionId,
    OpType,
    DangerSrcId,
    OtherInfo,
    HidTroubles: HidTroubles.flatMap(({ HidTroubleId, HasHidTrouble }) =>
      HasHidTrouble && HidTroubleId ? HidTroubleId : [],
    ),
    HasOtherHidTrouble: hasOther(patrol),
    CheckPropId: CheckProp?.Id ?? '',
    Files,
    ...(isFound(patrol) && { DegreeOfEmerg, RectEndDate, ...persons }),
  }
}
