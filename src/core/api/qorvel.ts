/*
 * Builds the callable catalogue of a second server, whose paths start with `/uni/`, from a table
 * of function names. Callers follow the table's families, while `moved` translates the places
 * where the server's folders differ, so callers need not know of them. Both are literal constants,
 * because the compiler works out each function's final path from them and looks up its answer type
 * there. The finished object also gets `Log`, which goes straight to the client and has no path.
 */
import { client } from '@/core/http/client'
import { settings } from '@/core/settings'
import { buildCatalogue, type Table } from './catalogue'

/**
 * A family may hold kinds and further families side by side, as `Group` does with `Company`; each
 * level adds a folder to the path. Watch the order of arguments when a call is carried over from
 * the other catalogue: `Personnel.AddFeedBack` takes its files first here and its parameters first
 * there. `GetData` under `CustomPage` is an ordinary function with a fixed path, unlike the
 * `GetData` of the catalogue itself, which is given one.
 */
const table = {
  Login: {
    get: 'GetVersion GetAppQRCodeUrl GetVerificationCode SaveApply GetResetPwdValidateCode ResetPwd Logout',
    post: 'CheckLogin',
  },
  Home: {
    get: 'GetGeneralInfo GetToDoList GetExplain',
    getOptionsOnly: 'GetHomeApps GetApps',
    post: 'SetTopApps',
  },
  Group: {
    get: `
      GetCurrentBaseGroup SetCurrentBaseGroup GetBaseGroups GetPersonsPageInfo GetPersonsPageData GetDateSettings
      GetGroupManagers Geocoder`,
    getOptionsOnly: 'GetGroupTreePerson GetGroupTree GetGroupPersonLastModifyDate HasPersonPerm',
    Company: {
      get: 'GetClassifyTree GetCompanys GetGroupCompanyDetail CloseCompany DeleteGroupCompany',
      getOptionsOnly: 'HasPerm CanAutoAdd',
      uploadOrGet: 'AddCompany UpdateCompany',
    },
  },
  Personnel: {
    get: 'GetIsManager GetMyInfo GetPersonTip SetMyInfo',
    filesFirstUploadOrPost: 'AddFeedBack',
  },
  Affair: {
    AffItem: {
      get: `
        GetAffairs GetAffairItem GetAffairDetail GetAffairLogs GetChats GetChatFiles GetWorkload GetComplateInfo
        GetProgressLogs GetModuleFileItems GetAffairCout GetWaitChecks GetCheckHistorys GetAffFileGroups
        GetBrowsingHistorys`,
      getOptionsOnly: 'GetMyAffCount',
      post: 'UpdateAffair CheckPass',
      uploadOrPost: 'AddAffair AddChat AddProFeedback AddFile SubmitCheck CheckReject',
    },
    AffPerson: {
      get: 'GetAffPersons',
      post: 'AddAffairPerson SaveAffairPersonnels',
    },
    AffApply: {
      get: 'GetApplys GetApplyApproves GetApplyDetail',
      getOptionsOnly: 'GetApplyNewCount',
      getAlone: 'GetTemplateConfigs GetTemplates',
      post: 'CancelAffApply WithdrawAffApply SubmitApproval SaveAllographer GetApproveFiles',
      uploadOrPost: 'AddApply UpdateApply Agree Reject',
    },
    AffLabel: {
      getOptionsOnly: 'GetLabelTree',
    },
    AffTemplate: {
      get: 'GetPublicTemplateTree GetGroupTemplateTree',
      getOptionsOnly: 'GetTypeAndPublicTemplateTree GetTypeAndGroupTemplateTree',
    },
  },
  Project: {
    get: `
      GetSelectProjects GetProjects GetProjectItem GetProjectDetail GetPersonProjects GetProjectProgressTree
      GetProjectEditDetail GetProjectProgressDetail GetProgressFillAddItem GetProgressFillItems
      GetProgressAffairChangeItem GetProjectView GetProjectMilestones GetParticipants`,
    getOptionsOnly: 'HasPermAddProject GetProjectCount GetProjectPersons',
    post: `
      UpdateProject DeleteProject AddProgressFill ChangeAffair DeleteProgress AddParticipants DeleteParticipants
      AddCopyTos`,
    uploadOrPost: 'AddProject AddProgress UpdateProgress AssignProgress',
  },
  Case: {
    get: 'GetCases GetCaseItem ReadCase',
    post: 'AddConsult',
  },
  File: {
    get: `
      GetLabels GetFileLabels GetFileUseLogs GetFiles SelectFiles GetPdfPreview DownLoadFile GetFolders GetFilePerm
      GeapitoryFiles GetRemark GetSelectFiles GetHistoryFiles`,
    post: `
      DeleteTemplateFile AddLabel DeleteLabel UpdateLabel AddFileLabel DeleteFileLabel SaveFileLabels FolderRename
      FileRename DeleteFile MoveFile CopyFile AddFolder DeleteFolder MoveFolder SetFolderPerm SetFoldersPerm
      SaveRemark`,
    filesFirstUploadOrPost: 'AddFiles',
    filesFirstUpload: 'UploadTemplateFile',
  },
  Routine: {
    WorkReport: {
      get: 'GetWorkReports GetCopyInfo GetDetail GetBrowsingHistorys GetPreOrNext',
      getOptionsOnly: 'GetEditDetail',
      post: 'DeleteWorkReport',
      uploadOrPost: 'AddWorkReport UpdateWorkReport AddReview',
    },
  },
  EditLock: {
    get: 'Lock UnLock',
  },
  BasicCode: {
    get: 'GetTypeBasicCodes GetTypesBasicCodes GetBasicCodeName',
  },
  CustomPage: {
    get: 'GetPage GetDetail GetList GetData',
    post: 'Save Remove',
  },
  Score: {
    get: 'GetScorings GetScoringDetail DeleteScoring CanByScoreSignatured GetScoringScore GetScoreFiles',
    getOptionsOnly: 'GetScoringPropTree HasPermEditScoring',
    post: 'SaveScoring AddScoringCopyTo SaveByScoreSignatured SaveScoringScores',
  },
  AppMsg: {
    get: 'GetMsgs',
    getOptionsOnly: 'CountGroupMsg',
    post: 'ReadMsg ReadMsgs DeleteMsgs',
  },
} as const satisfies Table

/**
 * Keys are places in the catalogue, without the root. One that ends in "/" moves a folder, any
 * other a single function, and the function's entry is looked up first. Its value is the full new
 * path, to which no folder is added. `Group.Company.GetCompanys` finds no entry of its own, so
 * "GroupCompany/" plus the name gives `/uni/GroupCompany/GetCompanys`; without the closing slash
 * the two would run together. A folder must match exactly: an entry for "Group/" would leave
 * "Group/Company/" where it is.
 */
const moved = {
  'Home/GetApps': 'Home/GetUniQorvelApps',
  'Group/Company/': 'GroupCompany/',
  'Affair/AffLabel/': 'Affair/AffItem/',
  'Project/': 'Affair/AffProject/',
} as const

/** The server of the group: people, affairs, approvals, projects and files. */
export const qorvel = Object.assign(buildCatalogue(client, { base: settings.qorvelUrl }, '/uni/', table, moved), {
  // The catalogue is the target of `Object.assign`, so its families stay unbuilt until used; as a
  // source, each would be read and built at once. The name must not be that of a family, since
  // families have no setter and the assignment would throw.
  Log: (text: string) => client.log(text),
})
