import { containsText } from '../../../models/diacritics'
import type { DocumentListItem } from '../../../services/documents/DocumentListItem'
import type { DraftLine } from '../../../services/reports/reportDraft'

/** A document of the report. If it was received twice, it has two rows in the search, and both can be ticked. */
export interface ReportLine extends DraftLine {
  /** The `documentInStaffId` of each ticked row. */
  readonly tickedIds: readonly number[]
}

/** A row of the search, with the latest comment on the document. */
export interface FoundDocument {
  readonly document: DocumentListItem
  readonly comment: string | null
}

export const tickedIdsOf = (lines: readonly ReportLine[]): ReadonlySet<number> =>
  new Set(lines.flatMap(({ tickedIds }) => tickedIds))

/** Ticks all these rows, or unticks them if all of them are ticked. A line without any tick is removed. */
export function withTicks(
  lines: readonly ReportLine[],
  rows: readonly FoundDocument[],
): readonly ReportLine[] {
  const ticked = tickedIdsOf(lines)
  const added = rows.filter(({ document }) => !ticked.has(document.documentInStaffId))
  if (added.length > 0) return added.reduce(withTick, lines)
  const taken = new Set(rows.map(({ document }) => document.documentInStaffId))
  return lines
    .map((line) => ({ ...line, tickedIds: line.tickedIds.filter((id) => !taken.has(id)) }))
    .filter(({ tickedIds }) => tickedIds.length > 0)
}

function withTick(lines: readonly ReportLine[], { document, comment }: FoundDocument): readonly ReportLine[] {
  const { documentId, documentInStaffId, code, title, isImportant } = document
  const line = lines.find((each) => each.documentId === documentId)
  if (!line)
    return [...lines, { documentId, code, title, comment, isImportant, tickedIds: [documentInStaffId] }]
  return lines.with(lines.indexOf(line), { ...line, tickedIds: [...line.tickedIds, documentInStaffId] })
}

export function withLineAt(lines: readonly ReportLine[], documentId: number, place: number) {
  const line = lines.find((each) => each.documentId === documentId)
  return line ? lines.filter((each) => each !== line).toSpliced(place, 0, line) : lines
}

export const importantOnes = (lines: readonly ReportLine[]) =>
  lines.filter(({ isImportant }) => isImportant === 1)

export const linesWith = (lines: readonly ReportLine[], text: string) =>
  lines.filter(({ documentId, code, title }) => containsText(`${documentId}\n${code}\n${title}`, text.trim()))
