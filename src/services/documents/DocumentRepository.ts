import { latestDays } from '../../models/dates'
import { PageDataCommon, PageRequest } from '../../models/paging'
import { ApiClient } from '../../network/ApiClient'
import type { Page } from '../../state/PagedList'
import { registry } from '../../state/ServiceRegistry'
import { ReportEntry, type ReportSearch } from '../reports/ReportEntry'
import { ReportLeader, ReportNotePage } from '../reports/ReportNotePage'
import { DocumentBodyParams, type FilteredSearchParams } from './DocumentBodyParams'
import { DocumentListItem } from './DocumentListItem'
import { DocumentStatusFilter } from './DocumentStatusFilter'
import { DocumentTab } from './DocumentTab'
import type { FolderDocumentFilter } from './FolderDocumentFilter'
import { ReceivedDocument } from './ReceivedDocument'

/** The documents that people receive. */
export class DocumentRepository {
  constructor(private readonly client = registry.get(ApiClient)) {}

  async getStatusFilters(signal?: AbortSignal): Promise<DocumentStatusFilter> {
    return DocumentStatusFilter.fromJson(await this.client.ask('document/v1.0/filter', undefined, { signal }))
  }

  /** Only the data of the reply counts, whatever its code says. */
  async searchDocuments(
    { page, size }: PageRequest,
    params: DocumentBodyParams | FilteredSearchParams,
    signal?: AbortSignal,
  ): Promise<Page<DocumentListItem>> {
    const body = params.status === -1 ? { ...params.toJson(), status: null } : params
    const reply = await this.client.post('document/v1.0/search', body, { query: { page, size }, signal })
    const { content, totalElements } = PageDataCommon.fromJson(reply.decodedData())
    return { rows: DocumentListItem.listFromJson(content), total: totalElements }
  }

  /** A received document of which only the id is known, when it came in the last three months. */
  async findDocument(documentId: number, signal?: AbortSignal) {
    const body = new DocumentBodyParams({
      keyword: `${documentId}`,
      statusDocument: [DocumentTab.received],
      statusProcessing: [-1],
      ...latestDays(),
    })
    const { rows } = await this.searchDocuments(new PageRequest(), body, signal)
    return rows.find((document) => document.documentId === documentId)
  }

  /** A folder that the service refuses to open is an empty one. */
  async getFolderDocuments(
    { page, size }: PageRequest,
    filter: FolderDocumentFilter,
    signal?: AbortSignal,
  ): Promise<Page<ReceivedDocument>> {
    const reply = await this.client.post('document/v1.0/web/folder', filter, {
      query: { page, size },
      signal,
    })
    if (!reply.isSuccess) return { rows: [], total: 0, hasMore: false }
    const { content, totalElements } = PageDataCommon.fromJson(reply.decodedData())
    return {
      rows: content.map((item) => ReceivedDocument.fromFolder(item as Record<string, unknown>)),
      total: totalElements,
    }
  }

  /** Files documents of the signed-in person under a tab: received or skipped ones. */
  async sendToFolder(documentFolderType: number, documentInStaffIds: readonly number[]) {
    const body = { documentInStaffIds, documentFolderType }
    await this.client.ask('document/v1.0/send-to-folder', body, { failure: 'error' })
  }

  /** The figures of the report of a day, "2024-03-05"; without a day those of the latest one. */
  async getReportNoteCount(reportDate: string | null, signal?: AbortSignal) {
    return ReportEntry.fromJson(await this.client.ask('report-note/v1.0/count', { reportDate }, { signal }))
  }

  /** Who got a report on that day. */
  async getSelectedLeaderReport(reportDate: string, signal?: AbortSignal) {
    const found = await this.client.ask('report-note/v1.0/selected-leader', { reportDate }, { signal })
    return ReportLeader.listFromJson(found ?? [])
  }

  async getReportNoteList(
    { page, size }: PageRequest,
    { reportId, keyword, onlyImportant, textGroup, organGroup }: ReportSearch & { reportId: number },
    signal?: AbortSignal,
  ) {
    const body = {
      reportId,
      keyword,
      isNote: onlyImportant ? 1 : null,
      organGroupIds: organGroup && [organGroup.id],
      textGroupIds: textGroup && [textGroup.id],
    }
    const options = { query: { page, size }, signal }
    return ReportNotePage.fromJson(await this.client.ask('report-note/v1.0/get-list', body, options))
  }
}
