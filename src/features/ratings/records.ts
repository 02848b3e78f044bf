/*
 * Describes rating reports and turns an edited one into the JSON that the server takes. A report
 * is a short row in the list and a fuller record in the editor, where a new one starts from
 * `newRating`. On saving, `ratingJson` reduces labels and people to their ids. The conditions of
 * the list, the tag of a status and the answer types of the score requests are kept here too.
 */
import type { ReadScores, ScoreResult } from './scoring'
import type { Paging } from '@/components/lists/usePagedList'
import type { FileRecord } from '@/components/photos/fileList'
import type { Named } from '@/core/records'
import type { PersonReference, Project } from '@/components/forms/pick'
import type { Tag } from '@/components/display/facts'

/** A rating report as the list has it. */
export interface RatingRow {
  ScoringId: string
  ScoringNo: string
  /** 0 open, 1 completed. */
  DataStatus: number
  /** The rated company. */
  ByScore: string
  TemplateName: string
  Score: number
}

/** A rating report as its editor has it. */
export interface Rating {
  ScoringId: string | null
  /**
   * Partial because a new report has only an empty name here; while `Id` is missing,
   * `JSON.stringify` leaves `TemplateId` out.
   */
  Template: Partial<Named>
  TotalScore: number
  ScoringProps: Named[]
  StartDate: string
  EndDate: string
  ByScore: string
  /** Empty where the company was typed. */
  ByScoreId: string
  ScoringPersons: PersonReference[]
  CopyTos: PersonReference[]
  /**
   * Without a project, or with an empty id, `ratingJson` sends no `ProjectId` at all.
   */
  Project?: Partial<Project> | null
  CanEdit: boolean
  CanComplate: boolean
}

/**
 * A function, not a constant, so that each new report has arrays and objects of its own to edit.
 */
export const newRating = (): Rating => ({
  ScoringId: null,
  Template: { Name: '' },
  TotalScore: 0,
  ScoringProps: [],
  StartDate: '',
  EndDate: '',
  ByScore: '',
  ByScoreId: '',
  ScoringPersons: [],
  CopyTos: [],
  Project: { AffName: '' },
  CanEdit: true,
  CanComplate: true,
})

/** A report as the server takes it. */
export const ratingJson = (rating: Rating, OpType: 0 | 1, Signature?: string) =>
  JSON.stringify({
    OpType,
    ScoringId: rating.ScoringId,
    ProjectId: rating.Project?.AffairId || undefined,
    TemplateId: rating.Template.Id,
    TemplateName: rating.Template.Name,
    TotalScore: rating.TotalScore,
    StartDate: rating.StartDate,
    EndDate: rating.EndDate,
    ByScoreId: rating.ByScoreId,
    ByScore: rating.ByScore,
    ScoringPropIds: rating.ScoringProps.map(({ Id }) => Id),
    ScoringPersonIds: rating.ScoringPersons.map(({ PersonnelId }) => PersonnelId),
    CopyToIds: rating.CopyTos.map(({ PersonnelId }) => PersonnelId),
    Signature,
  })

const tags: Record<number, Tag> = { 0: { text: '待完成' }, 1: { text: '已完成', tone: 'success' } }
/**
 * A status other than 0 or 1 has no tag.
 */
export const statusTag = ({ DataStatus }: RatingRow): Tag | undefined => tags[DataStatus]

/** What the list of reports is narrowed by. */
interface RatingConditions {
  StartDate: string
  EndDate: string
  Projects: Project[]
}

/**
 * One shared object: change a copy, and replace `Projects` instead of pushing to it, since a
 * shallow copy keeps the same array.
 */
export const anyRating: RatingConditions = { StartDate: '', EndDate: '', Projects: [] }

/**
 * Merges into the catalogue's interface by path; this is for type checking only and adds nothing
 * at run time.
 */
declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Score/GetScoreFiles': FileRecord[]
    '/uni/Score/GetScoringDetail': Rating
    '/uni/Score/GetScoringScore': ReadScores
    '/uni/Score/GetScorings': Paging<RatingRow>
    '/uni/Score/HasPermEditScoring': boolean
    '/uni/Score/SaveScoring': RatingRow
    '/uni/Score/SaveScoringScores': ScoreResult
  }
}
