import { containsText } from '../../src/models/diacritics'
import { CategoryReport, ReportEntry } from '../../src/services/reports/ReportEntry'
import { ReportLeader, ReportNoteItem, ReportNotePage } from '../../src/services/reports/ReportNotePage'
import type { Bank } from '../Bank'
import { type Call, type Calls, Refusal } from '../Call'
import { textGroupNames } from '../data/documentKinds'
import type { Person } from '../data/Person'
import { inventReports, type PracticeReport, type ReportLine } from '../data/reports'
import { timeOf } from '../dates'
import { documentsOf } from '../mailboxes'
import { pageOf } from '../paging'
import { userRecord } from '../records'

/** What the assistants report to their leaders, day by day. Only the two sides of a report see it. */
export const reportCalls: Calls = {
  /** Without a day the latest report. */
  'report-note/v1.0/count': ({ bank, person, body }: Call<{ reportDate: string | null }>) => {
    const report = reportsOf(bank, person).find(({ day }) => !body.reportDate || day === body.reportDate)
    if (!report) return new ReportEntry()
    const { day, lines } = report
    return new ReportEntry({
      reportReceiver: lines.length,
      reportNote: lines.filter(({ isImportant }) => isImportant).length,
      reportDate: day,
      textGroups: groupsOf(lines, ({ document: { textGroupId } }) => [
        textGroupId,
        textGroupNames[textGroupId - 1] ?? '',
      ]),
      organGroups: groupsOf(lines, ({ organGroup }) => [organGroup.id, organGroup.name]),
    })
  },

  'report-note/v1.0/selected-leader': ({ bank, person, body }: Call<{ reportDate: string }>) =>
    reportsOf(bank, person)
      .filter(({ day }) => day === body.reportDate)
      .map(
        ({ id, leader }) =>
          new ReportLeader({
            leaderId: leader.id,
            reportId: id,
            fullName: leader.fullName,
            userName: leader.userName,
            positionName: leader.position,
          }),
      ),

  'report-note/v1.0/get-list': ({ bank, person, body, query }: Call<ReportLinesBody>) => {
    const report = reportsOf(bank, person).find(({ id }) => id === body.reportId)
    if (!report) throw new Refusal('403', 'Bạn không có quyền xem báo cáo này')
    const found = report.lines.filter(
      ({ document, comment, isImportant, organGroup }) =>
        (!body.isNote || isImportant) &&
        (body.organGroupIds?.includes(organGroup.id) ?? true) &&
        (body.textGroupIds?.includes(document.textGroupId) ?? true) &&
        containsText([document.code, document.title, comment].join('\n'), body.keyword.trim()),
    )
    return new ReportNotePage({
      reportId: report.id,
      listReport: pageOf(found, query, (line) => lineRecord(report, line)),
      employeeTo: [userRecord(report.leader)],
    })
  },
}

interface ReportLinesBody {
  readonly reportId: number
  readonly keyword: string
  readonly isNote: number | null
  readonly organGroupIds: readonly number[] | null
  readonly textGroupIds: readonly number[] | null
}

const reportsOf = (bank: Bank, person: Person) =>
  bank
    .keep('reports', () => inventReports(bank.now(), documentsOf(bank)))
    .filter(({ writer, leader }) => writer === person || leader === person)

function groupsOf(lines: readonly ReportLine[], groupOf: (line: ReportLine) => readonly [number, string]) {
  const groups = new Map(lines.map(groupOf))
  return [...groups].map(([id, name]) => {
    const count = lines.filter((line) => groupOf(line)[0] === id).length
    return new CategoryReport({ id, name, count, countPercent: count / lines.length })
  })
}

const lineRecord = (report: PracticeReport, { id, document, comment, isImportant }: ReportLine) =>
  new ReportNoteItem({
    documentReportNoteId: id,
    documentId: document.id,
    documentReportId: report.id,
    documentCode: document.code,
    documentTitle: document.title,
    commentContent: comment,
    createDate: timeOf(document.signedAt),
    creatorId: report.writer.id,
    reportDate: report.day,
    isNote: Number(isImportant),
  })
