const names = (text: string) => new Set(text.match(/\w+/g))

/** Lists of records. Where another record has a text by the same name, an empty list reads as no text. */
const lists = names(`
  Affairs Apps Approvers AreaStatistics ChangedItems CheckGroups CheckPersons Childs ClassifyCount ClassifyRectCount
  Classifys ClientIds CopyTos Data Facilitys FieldTexts FieldValuesText Fields Files Folders Forms Froms Functions
  GroupAreaReports GroupNames GroupReports HidTroubleFiles HidTroubles Imgs Industrys Informations Initials Items Items2
  LabelIds Labels List List1 List2 List3 Milestones Msgs MyRiskStatistics NotifyParts PagingData Participants Persons
  Points1 Points2 Points3 Projects Props Receivers Records RectFiles RectOrCheckItems RectStationStatistics Results Reviews
  RiskStatistics RptFiles Scores ScoringPersons ScoringProps Scorings ScoseItems SecCheckItems SecCheckProps
  SharePersonnels StationCheckStatistics StationChecks StationReports TemplateItemIds Texts TopApps Tos ValuesText
`)

/** Functions that answer with a list. */
const listings = names(`
  AddFile AddFiles AddParticipants AddRewardAndPunishCopyTo AddSecCheckCopyTo AssignProgress DeleteParticipants
  DeleteProgress GetAffFileGroups GetAffPersons GetAffairLogs GetApplyApproves GetApproveFiles GetAreaTree
  GetBaseGroups GetChatFiles GetCheckDangerSrcs GetCommens GetDateSettings GetFileLabels GetFolders GetGroupManagers
  GetGroupNoticeClassifys GetGroupOverlays GetGroupTemplateTree GetHistoryFiles GetHomeApps GetLabelTree GetLabels
  GetParticipants GetProductCapacitys GetProgressLogs GetProjectPersons GetProjectProgressTree GetPublicTemplateTree
  GetScoreFiles GetScoringPropTree GetSecCheckItemPlans GetSecCheckItems GetSecCheckPropTree GetSecCheckRptItems
  GetSelectSecCheckPlans GetStationsTree GetTemplateConfigs GetTemplateItemTree GetTemplateTree GetTemplates
  GetToDoList GetTypeAndGroupTemplateTree GetTypeAndPublicTemplateTree GetTypeBasicCodes GetTypesBasicCodes
  GetWaitChecks UpdateProgress UploadTemplateFile WatermarkImgs
`)

/** Small records that pages read from without asking. No person that a form sends back: there `{}` would be somebody. */
const records = names(`
  ActDate CreatePerson DataStatusCount MarkGradeCount OptionPerm OtherData PlanDate Publisher Workload
`)

const emptyOf = (name: string) => (lists.has(name) || listings.has(name) ? [] : records.has(name) ? {} : undefined)

/** Puts in place what a null stands for, by the name of its member: servers write it for all that is empty. */
function fill(holder: Record<string, unknown>) {
  for (const [name, value] of Object.entries(holder)) {
    if (value && typeof value === 'object') fill(value as Record<string, unknown>)
    // a row that is null stays: the others keep their places
    else if (value === null && !Array.isArray(holder)) holder[name] = emptyOf(name)
  }
}

/** The same for a whole answer, by the name of its function. Where there is no record, null says that this is known. */
export function readNulls<T>(answer: T, path: string) {
  const name = path.slice(path.lastIndexOf('/') + 1)
  const holder = { [name]: answer }
  fill(holder)
  return (holder[name] ?? null) as T
}
