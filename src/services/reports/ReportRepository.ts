import { formatDate } from '../../models/dates'
import { PageRequest, pageOf } from '../../models/paging'
import { ApiClient } from '../../network/ApiClient'
import type { Page } from '../../state/PagedList'
import { registry } from '../../state/ServiceRegistry'
import { LeadingReportComment } from './LeadingReportComment'
import { ReportEntry, type ReportSearch } from './ReportEntry'
import { ReportLeader, ReportNoteItem, ReportNotePage } from './ReportNotePage'
import { type ReportDraft, ReportedDocument, ReportNoteRecipients } from './reportDraft'

/** The daily reports of staff to their leaders. The service calls them "report notes". */
export class ReportRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  // ---- the report of a day ----

  /** Returns the figures of the report of a day, such as "2024-03-05". Null returns those of the latest report. */
  async getReportNoteCount(reportDate: string | null, signal?: AbortSignal) {
    return ReportEntry.fromJson(await this.client.ask('report-note/v1.0/count', { reportDate }, { signal }))
  }

  /** Returns the leaders who received a report on that day. */
  async getSelectedLeaderReport(day: Date, signal?: AbortSignal) {
    const body = { reportDate: formatDate('yyyy-MM-dd', day) }
    const found = await this.client.ask('report-note/v1.0/selected-leader', body, { signal })
    return ReportLeader.listFromJson(found ?? [])
  }

  async getReportNoteList(
    { page, size }: PageRequest,
    { reportId, keyword, onlyImportant, textGroupId, organGroupId }: LineSearch,
    signal?: AbortSignal,
  ) {
    const body = {
      reportId,
      keyword,
      isNote: onlyImportant ? 1 : null,
      organGroupIds: organGroupId === null ? null : [organGroupId],
      textGroupIds: textGroupId === null ? null : [textGroupId],
    }
    const options = { query: { page, size }, signal }
    return ReportNotePage.fromJson(await this.client.ask('report-note/v1.0/get-list', body, options))
  }

  async getReportLines(reportId: number, signal?: AbortSignal) {
    const everything = { keyword: '', onlyImportant: false, textGroupId: null, organGroupId: null }
    const page = new PageRequest({ size: 1000 })
    const { listReport } = await this.getReportNoteList(page, { reportId, ...everything }, signal)
    return ReportNoteItem.listFromJson(listReport.content)
  }

  // ---- comments of the leader ----

  async getReportComments(
    { page, size }: PageRequest,
    reportId: number,
    signal?: AbortSignal,
  ): Promise<Page<LeadingReportComment>> {
    const options = { query: { page, size }, signal }
    const found = await this.client.ask('report-note/v1.0/get-comment', { reportId }, options)
    return pageOf(LeadingReportComment, found)
  }

  async commentReport(reportId: number, comment: string) {
    await this.client.ask('report-note/v1.0/comment', { reportId, comment })
  }

  // ---- a new report ----

  /** Returns the receivers of the person's latest report. */
  async filterReportNotes(signal?: AbortSignal) {
    return ReportNoteRecipients.fromJson(await this.client.ask('report-note/v1.0/filter', {}, { signal }))
  }

  /** Returns the latest comments on these documents. */
  async findReportNotesByIds(documentIds: readonly number[], signal?: AbortSignal) {
    if (documentIds.length === 0) return []
    const found = await this.client.ask('report-note/v1.0/find-ids', documentIds, { signal })
    return ReportedDocument.listFromJson(found ?? [])
  }

  async saveReportNote({ leaderIds, receiverIds, reportDate, lines }: ReportDraft) {
    await this.client.ask('report-note/v1.0/save', {
      employeeTo: leaderIds,
      employeeCC: receiverIds,
      reportDate,
      documentReports: lines.map(({ documentId, code, title, comment, isImportant }, orderNum) => ({
        documentId,
        documentCode: code,
        documentTitle: title,
        comment,
        isNote: isImportant,
        orderNum,
      })),
    })
  }
}

interface LineSearch extends Omit<ReportSearch, 'date' | 'leaderId'> {
  readonly reportId: number
}
