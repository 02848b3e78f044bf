/*
 * Describes what the servers send to the pickers, and enters it in the catalogue's `Answers` under
 * the address of each call. There are only types here, so nothing of it runs. `ProjectRow` goes
 * the other way: it is taken out of `Answers` and follows the catalogue when that changes.
 */
import type { Answers } from '@/core/api/catalogue'
import type { Person } from './treePickers'
import type { Department } from '@/components/persons/departmentTree'
import type { FileRecord } from '@/components/photos/fileList'
import type { ServerNode } from '@/core/treeTranslator'
import type { Named } from '@/core/records'
import type { Company, Process } from '@/components/forms/pick'

/* What the pickers read, as the servers send it. */

/** A company may have been entered with its name alone. */
export interface CompanyRow extends Company {
  /**
   * Each of these three may be missing, and `Industry` may come with only some of its fields.
   */
  Incorporator?: string
  UnifiedSocialCreditCode?: string
  Industry?: Partial<Named>
}

export interface ProcessRow extends Process {
  /** The kind of application; processes for contracts, invoices and visas have none. */
  TemplateConfigId: string | null
  IsUse: boolean
  Remark: string
  CreatePerson: { LocationName: string }
  /**
   * Date and time in one text, such as `2026-12-29 11:16:00`.
   */
  CreateDate: string
}

/** A project as lists have it. */
export type ProjectRow = Answers['/uni/Affair/AffProject/GetProjects']['PagingData'][number]

/**
 * A flat list without children; the picker of notice classes turns the id and the name into tree
 * items.
 */
export interface NoticeClass {
  GroupNoticeClassifyId: string
  ClassifyName: string
}

/**
 * Adds to the catalogue's own interface instead of replacing it, which works because this file has
 * imports and so is a module. An address that the catalogue has already cannot get another type
 * here.
 */
declare module '@/core/api/catalogue' {
  // Some trees come as a list of nodes, others as a single root. Readers of a root either take its
  // `Childs` or wrap it in a list before they translate it.
  interface Answers {
    '/and/File/WatermarkImgs': FileRecord[]
    '/and/Group/GetGroupTreePerson': Department
    '/and/Group/GetStationsTree': ServerNode[]
    '/and/GroupArea/GetAreaName': string
    '/and/GroupArea/GetAreaTree': ServerNode[]
    '/and/GroupNotice/GetGroupNoticeClassifys': NoticeClass[]
    '/uni/Affair/AffApply/GetTemplates': ProcessRow[]
    '/uni/Affair/AffItem/GetLabelTree': ServerNode[]
    '/uni/Affair/AffTemplate/GetGroupTemplateTree': ServerNode[]
    '/uni/Affair/AffTemplate/GetTypeAndGroupTemplateTree': ServerNode[]
    '/uni/Affair/AffTemplate/GetPublicTemplateTree': ServerNode[]
    '/uni/Affair/AffTemplate/GetTypeAndPublicTemplateTree': ServerNode[]
    '/uni/Group/Geocoder': string
    '/uni/Group/GetGroupTree': ServerNode<Person[]>
    '/uni/Group/GetGroupTreePerson': Department
    '/uni/GroupCompany/GetClassifyTree': ServerNode
    '/uni/Score/GetScoringPropTree': ServerNode[]
  }
}
