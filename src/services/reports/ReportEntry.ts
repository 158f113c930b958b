import { child, cutInt, int, list, real, record, text } from '../../models/record'

/** A group of documents in a report. */
export class CategoryReport extends record(
  'CategoryReport',
  { id: cutInt(), name: text(), count: int(), countPercent: real() },
  { prints: ['id', 'name', 'count'] },
) {}

/** The figures of the report to the leaders on one day. */
export class ReportEntry extends record('ReportEntry', {
  /** The number of documents, and how many of them are marked as important. */
  reportReceiver: int(),
  reportNote: int(),
  /** "2024-03-05". "" if nothing was reported. */
  reportDate: text(),
  textGroups: list(child(CategoryReport)),
  organGroups: list(child(CategoryReport)),
}) {}

/** What the screen of a report shows at first. */
export interface ReportToOpen {
  readonly report: ReportEntry
  readonly onlyImportant?: boolean
  readonly textGroup?: CategoryReport | null
  readonly organGroup?: CategoryReport | null
  /**
   * The id of the report that a push message is about. The screen then begins with the leader who has received that
   * report.
   */
  readonly reportId?: number | null
}

export interface ReportSearch extends ReportFilter {
  readonly keyword: string
}

export interface ReportFilter {
  /** Null if nothing was reported. */
  readonly date: Date | null
  readonly leaderId: number | null
  readonly onlyImportant: boolean
  /** Null for all groups. */
  readonly textGroupId: number | null
  readonly organGroupId: number | null
}
