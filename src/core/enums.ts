/** Numbers and ids that the app and its servers share. */

export const CodeType = {
  Industry: 9,
  EnergyType: 10,
  AccidentType: 11,
  InjuryLevel: 12,
  RiskLevel: 13,
  ControlLevel: 14,
  Manager: 15,
  CheckType: 16,
  SurroundingsItemType: 17,
  EnterpriseScale: 35,
  SurroundingsSensitivityType: 62,
} as const

export const ApplyStatus = { WaitSubmit: 0, Approving: 1, Agreed: 2, Rejected: 3, Canceled: 4 } as const

/** Begins the ids of the kinds of application that every group has. */
export const SYSTEM_TEMPLATE = '000000000000000GW41E00009AJ10A'

/** The state of one step of an approval. */
export const ApproveStatus = { Waiting: 0, Processing: 1, Agreed: 2, Rejected: 3, Canceled: 4 } as const

export const AffType = {
  Normal: 0,
  Project: 1,
  Apply: 2,
  Project2: 3,
  Schedule: 4,
  Meeting: 5,
  Plan: 6,
  ProjectTask: 7,
  Project2Task: 8,
} as const

/** Single bits: a query adds up the states that it asks for. */
export const AffStatus = {
  NotStart: 1,
  Underway: 2,
  InThePause: 4,
  Completed: 8,
  Deferred: 16,
  DeferredCompleted: 32,
  Canceled: 64,
} as const

export const AffChatType = {
  Normal: 0,
  Image: 1,
  Voice: 2,
  File: 3,
  ImageAndText: 4,
  Video: 5,
  Affair: 6,
  TextAndFile: 7,
} as const

export const AffMarkGrade = { Normal: 0, Urgency: 1, VeryUrgent: 2 } as const

export const FileInModule = {
  None: 0,
  Affair: 1,
  Folder: 2,
  GroupIntroduction: 3,
  FolderPublicGFile: 4,
  FolderPublicFile: 5,
  History: 6,
  AffTemplate: 7,
  GroupNoticeFile: 8,
  Certification: 9,
  SecCheckTemplate: 10,
  FolderEnterpriseFile: 11,
  AffProjectProgressFile: 12,
  TemporaryFile: 255,
} as const
