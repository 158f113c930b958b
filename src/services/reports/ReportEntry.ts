import { child, cutInt, int, list, real, record, text } from '../../models/record'

/** A group of documents in a report. */
export class CategoryReport extends record(
  'CategoryReport',
  { id: cutInt(), name: text(), count: int(), countPercent: real() },
  { prints: ['id', 'name', 'count'] },
) {}

/** What was reported to the leaders on one day, in figures. */
export class ReportEntry extends record('ReportEntry', {
  /** The documents, and those among them that are marked as important. */
  reportReceiver: int(),
  reportNote: int(),
  /** "2024-03-05"; empty when nothing was reported. */
  reportDate: text(),
  textGroups: list(child(CategoryReport)),
  organGroups: list(child(CategoryReport)),
}) {}

/** What the screen of a report opens with. */
export interface ReportToOpen {
  readonly report: ReportEntry
  readonly onlyImportant?: boolean
  readonly textGroup?: CategoryReport | null
  readonly organGroup?: CategoryReport | null
  /** The leader who got this one is shown first. */
  readonly reportId?: number | null
}

export interface ReportSearch extends ReportFilter {
  readonly keyword: string
}

export interface ReportFilter {
  /** Null when nothing was reported. */
  readonly date: Date | null
  readonly leaderId: number | null
  readonly onlyImportant: boolean
  /** Null for all groups. */
  readonly textGroupId: number | null
  readonly organGroupId: number | null
}
