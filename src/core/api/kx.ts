/*
 * Lists by family what can be called on one server and turns the list into an object of functions,
 * so that `kx.Group.GetStationsTree(options)` sends a GET to `/and/Group/GetStationsTree` below
 * the address from the settings. The words of the table serve twice: at run time they make the
 * paths, and as literal types they decide which names, arguments and answers the compiler accepts.
 * The families in `twins` are spread in at the top and again below `Security`, so a change there
 * alters both places. The address is read once, when the module loads, and a later change of the
 * setting does not reach the catalogue.
 */
import { client } from '@/core/http/client'
import { settings } from '@/core/settings'
import { buildCatalogue, type Table } from './catalogue'

/** The families that the safety editions have once more, below `Security`. */
const twins = {
  SecCheck: {
    get: `
      GetTemplateItemTree GetTemplateTreeRemark GetTemplateItemsRemark GetTemplateFilePdfPreview
      GetSecCheckPlanEditDetail GetSecCheckPlans GetSecCheckItemPlans GetSecCheckPlanDetail GetSecChecks
      GetSecCheckDetail GetSecCheckRptDetail DeleteSecCheck GetSecCheckItems GetSecCheckRptItems CanByCheckSignatured
      GetSecCheckItemRects GetSecCheckItemRectDetail GetSecCheckStastistic`,
    getOptionsOnly: `
      GetRectCount GetSecCheckPropTree GetSecCheckItemTree GetTemplateTree HasPermAddPlan GetSelectSecCheckPlans
      HasPermAddSecCheck GetByCheckType GetCount`,
    post: `
      SaveSecCheckPlan DeleteSecCheckPlan SaveSecCheck UpdateSecCheckLocation AddSecCheckCopyTo AddNewSecCheckItem
      DeleteSecCheckItem DeleteSecCheckItemFile ExportToFolder SaveByCheckSignatured`,
    uploadOrPost: 'AddRect ReCheckRect',
    upload: 'AddSecCheckItemFiles',
  },
  HidTrouble: {
    get: 'GetDangerSrcItems GetDangerSrcItemStatistics GeHidTroAnalysis GetHidTroubles GetHidTroubleDetail',
  },
  AffCheckHitTro: {
    get: `
      GetCheckDangerSrcs GetCheckDangerSrcsDetail GetHidTrouble GetHidTroubleRpt GetHidTroubleRects
      GetHidTroubleRectDetail GetHidTroubleChecks NeedSignature GetHidTroubles GetCheckDetail GetHidTroubleRpts
      GetSetHidTroubleRectDetail GetAffCheckHitTroRptRects GetAffCheckHitTroRptRectHistorys
      GetAffCheckHitTroRptReChecks GetAffCheckHitTroRptDetail GetNeerAffCheckHitTroRpts GetCheckHistory`,
    getOptionsOnly: 'GetStatisticsPerm GetCounts GetCount',
    post: 'SaveSignature CheckNormal CheckAbnormal SetHidTroubleRect AddRect ReCheckRect',
    uploadOrPost: 'CheckAbnormalRpt CheckAbnormalRptTemp SaveHidTroubleRect',
  },
  Inspection2: {
    post: `
      GetInspectionDangerSrcs GetInspectionRimindInfo GetInspectionEditDetailByDangerSrc GetInspectionEditDetail
      DeleteInspection GetInspectionHistorys GetAllHidTroubleInspections GetMyHidTroubleInspections
      GetInspectionDetail GetInspectionRects GetInspectionReChecks`,
    postParametersOnly: 'GetCount',
    uploadOrPost: 'SaveInspection AddRect ReCheckRect',
  },
  RewardAndPunish: {
    get: 'GetRewardAndPunishs GeRewardAndPunishEditDetail GetRewardAndPunishDetail GetSelectSecCheckItemResult',
    getParametersOnly: 'HasPermAddRewardAndPunish',
    post: 'DeleteRewardAndPunish AddRewardAndPunishCopyTo',
    uploadOrPost: 'SaveRewardAndPunish AddRewardAndPunishAddt',
  },
} as const satisfies Table

/**
 * Each name goes into the path as it is written, so correcting an odd spelling such as
 * `GeapitoryFiles` would call another address. The kind above a name sets its arguments and verb:
 * without files, `EnterpriseFile.AddFiles` is a GET and `File.AddFiles` a POST. Separate names
 * with blanks or line breaks only, because the types split at nothing else. Within a family a name
 * belongs under one kind; if repeated, the later kind wins at run time. A family written here
 * under the name of one in `twins` would replace it whole, not add to it.
 */
const table = {
  ...twins,
  GroupNotice: {
    get: 'GetGroupNotices GetGroupNotice GetGroupNoticeViews',
    getOptionsOnly: 'GetCanAddNotice GetGroupNoticeClassifys GetPdfPreview DownLoadFile',
    post: `
      CloseGroupNotice PublishGroupNotice DeleteGroupNotice RemindView AddGroupNoticeClassify
      UpdateGroupNoticeClassify DeleteGroupNoticeClassify SelectFileToNotice DeleteFile`,
    uploadOrPost: 'AddGroupNotice UpdateGroupNotice',
  },
  Information: {
    get: 'GetInformations GetPublicInformations ReadInformation',
  },
  EnvHidTrouble: {
    get: 'GetEnvDangerSrcItems GetEnvDangerSrcItemStatistics GeHidTroStatistics',
  },
  IndSys: {
    get: 'GetIndSysRpts GetRptDetail GetLastRptDetail GetGroupEvaluation GetGroupsSpecialtyEvaluation',
    getOptionsOnly: 'GetCount GetMyIndSyses GetIndSysMonitor',
    uploadOrPost: 'AddRpt UpdateRpt',
  },
  Snapshot: {
    get: 'GetCommens CommentSnapshot GetSnapshot',
    post: 'LikeSnapshot DeleteSnapshot',
    uploadOrPost: 'AddSnapshot UpdateSnapshot',
  },
  GroupArea: {
    get: 'GetAreaTree GetAreaName',
    getOptionsOnly: 'HasGroupArea',
  },
  EnterpriseFile: {
    get: 'GetFiles GetPdfPreview DownLoadFile AddFolder',
    uploadOrGet: 'AddFiles',
  },
  File: {
    get: `
      GetLabels GetFileLabels GetFilePerm GetFiles GetPdfPreview DownLoadFile GeapitoryFiles GetRemark
      GetNewPublicFiles`,
    post: `
      AddLabel DeleteLabel UpdateLabel AddFileLabel DeleteFileLabel FolderRename AddFolder DeleteFolder SetFolderPerm
      SetFoldersPerm FileRename DeleteFile MoveFile CopyFile SaveRemark`,
    uploadOrPost: 'WatermarkImgs AddFiles',
  },
  Inspection: {
    post: 'GetInspections GetInspectionRptDetail GetInspectionDetail DeleteInspection HasPermAddInspection',
    uploadOrPost: 'AddRect ReCheckRect SaveInspection',
  },
  Case: {
    get: 'GetCases',
  },
  Message: {
    get: 'GetSysMsgs',
    getOptionsOnly: 'GetMsgCount ResetMsgCount',
  },
  Group: {
    get: 'GetGroupTreePerson AddPerson',
    getOptionsOnly: 'GetStationsTree',
  },
  Login: {
    get: 'Logout',
    post: 'GetValidateCode resetPwd',
  },
  Personnel: {
    uploadOrPost: 'AddFeedBack',
  },
  PollutionSrc: {
    get: `
      HasPerm GetCompanyPollutionSrc GetPollutionSrcItem GetPollutionSrcs GetPollutionSrcDetail GetEmergencyMgrDetail
      GetSurroundingsDetail GetNoiseDetail GetSolidWasteMgrDetail GetComplianceCheckDetail
      GetRainSewageDiversionDetail GetProductCapacitys GetProductCapacityDetail GetRawMaterials GetRawMaterialDetail
      GetIngredientss GetIngredientsDetail GetFuels GetFuelDetail GetProductionFacilitys GetProductionFacilityDetail
      GetWastegascontrols GetWastegascontrolDetail GetWastewatercontrols GetWastewatercontrolDetail
      GetWastegasEmissionsForms GetWastegasEmissionsFormDetail GetWastewaterEmissionsForms
      GetWastewaterEmissionsFormDetail GetWastegasOnlineMonitorDetail GetWastewaterOnlineMonitorDetail
      GetEnvironmentCredits GetEnvironmentCreditDetail GetCleanerProductions GetCleanerProductionDetail
      GetAdministrativePenaltys GetBuildingProjects GetEnvironmentalTaxs GetEnvironmentalTaxDetail
      GetChangeContinuationRecords GetChangeContinuationRecordDetail GetEnvironmentalMgrLedgers
      GetEnvironmentalMgrLedgerDetail GetComplianceReports GetComplianceReportDetail GetInformationDisclosures
      GetInformationDisclosureDetail GetRadiationLicensings GetRadiationLicensingDetail GetDischargePermit
      GetDischargePermitYearDetail GetDischargePermitMonthDetail GetDischargePermitRequireDetail
      GetDischargePermitWasteWaterDetail GetProductionFlow GetProductInfos GetProductInfoDetail
      GetWastegasEmissionsFormPCDPoints GetWastewaterEmissionsFormPCDPoints GetOverlays`,
    getOptionsOnly: 'GetPollutionSrcTo GetGroupOverlays',
    post: `
      SetTop AddPollutionSrc UpdatePollutionSrc SaveEmergencyMgr SaveSurroundings SaveNoise SaveSolidWasteMgr
      SaveComplianceCheck SaveRainSewageDiversion DeleteProductCapacity SaveProductCapacity DeleteRawMaterial
      SaveRawMaterial DeleteIngredients SaveIngredients DeleteFuel SaveFuel DeleteProductionFacility
      SaveProductionFacility DeleteWastegascontrol SaveWastegascontrol DeleteWastewatercontrol SaveWastewatercontrol
      DeleteWastegasEmissionsForm SaveWastegasEmissionsForm DeleteWastewaterEmissionsForm SaveWastewaterEmissionsForm
      SaveWastegasOnlineMonitor SaveWastewaterOnlineMonitor DeleteEnvironmentCredit SaveEnvironmentCredit
      DeleteCleanerProduction SaveCleanerProduction DeleteAdministrativePenalty SaveAdministrativePenalty
      DeleteBuildingProject SaveBuildingProject DeleteEnvironmentalTax SaveEnvironmentalTax
      DeleteChangeContinuationRecord SaveChangeContinuationRecord DeleteEnvironmentalMgrLedger
      SaveEnvironmentalMgrLedger DeleteComplianceReport SaveComplianceReport DeleteInformationDisclosure
      SaveInformationDisclosure DeleteRadiationLicensing SaveRadiationLicensing DeleteDischargePermitYear
      SaveDischargePermitYear DeleteDischargePermitMonth SaveDischargePermitMonth DeleteDischargePermitRequire
      SaveDischargePermitRequire DeleteDischargePermitWasteWater SaveDischargePermitWasteWater AddIchnographyFile
      DeleteIchnographyFile AddFlowChartFile DeleteFlowChartFile AddPCDProcess DeletePCDProcess DeleteProductInfo
      SaveProductInfo`,
  },
  Security: {
    ...twins,
    RandomSnap: {
      post: `
        GetRandomSnapRimindInfo GetRandomSnapEditDetailByDangerSrc GetRandomSnapEditDetail DeleteRandomSnap
        GetRandomSnapHistorys GetAllRandomSnaps GetMyRandomSnaps GetRandomSnapDetail GetRandomSnapRects
        GetRandomSnapReChecks GetCount`,
      uploadOrPost: 'SaveRandomSnap AddRect ReCheckRect',
    },
  },
} as const satisfies Table

/** The server of the compliance applications. */
export const kx = buildCatalogue(client, { base: settings.kxUrl }, '/and/', table, {
  'Security/SecCheck/GetByCheckType': 'SecCheck/GetByCheckType',
})
