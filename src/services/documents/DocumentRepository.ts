import { latestDays } from '../../models/dates'
import { PageDataCommon, PageRequest, pageOf } from '../../models/paging'
import { UserInfo } from '../../models/UserInfo'
import { ApiClient, type BodyOptions } from '../../network/ApiClient'
import { refusalOf } from '../../network/refusalOf'
import type { ServicePath } from '../../network/servicePaths'
import { unlessRefused } from '../../network/unlessRefused'
import type { Page } from '../../state/PagedList'
import { registry } from '../../state/ServiceRegistry'
import { DetailFileAttach } from '../files/DetailFileAttach'
import { DocumentBodyParams, type FilteredSearchParams } from './DocumentBodyParams'
import { DocumentDetail } from './DocumentDetail'
import { DocumentListItem } from './DocumentListItem'
import { DocumentStatusFilter } from './DocumentStatusFilter'
import { DocumentTab } from './DocumentTab'
import {
  AttachedDocument,
  DocumentGroupLine,
  DocumentReceiver,
  DocumentStaffLine,
  ReceiverUser,
} from './DocumentTransfers'
import type { FolderDocumentFilter } from './FolderDocumentFilter'
import { DocumentDetailInfoModel } from './ProcessingStep'
import { ReceivedDocument } from './ReceivedDocument'
import { TransferRequest } from './TransferRequest'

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
    const options = { query: { page, size }, signal }
    return pageOf(DocumentListItem, await this.#dataOf('document/v1.0/search', body, options))
  }

  /** A received document of which only the id is known, when it came in the last three months. */
  async findDocument(documentId: number, signal?: AbortSignal) {
    const found = await this.#find({ keyword: `${documentId}` }, { signal })
    return found.find((document) => document.documentId === documentId)
  }

  /** One that somebody has reported to leaders: it need not have been sent to them. */
  async findReportedDocument(documentId: number) {
    const found = await this.#find({ id: documentId })
    return found.find((document) => document.documentId === documentId)
  }

  /** Whether a document of the last three months lies under this tab. Somebody may have got it twice. */
  async isUnder(
    documentTypeId: number,
    { documentId, documentInStaffId }: DocumentListItem,
    signal?: AbortSignal,
  ) {
    const found = await this.#find({ keyword: `${documentId}` }, { documentTypeId, signal })
    return found.some((document) => document.documentInStaffId === documentInStaffId)
  }

  async #find(
    by: { keyword: string } | { id: number },
    {
      documentTypeId = DocumentTab.received,
      signal,
    }: { documentTypeId?: number; signal?: AbortSignal | undefined } = {},
  ) {
    const body = new DocumentBodyParams({
      statusDocument: [documentTypeId],
      statusProcessing: [-1],
      ...latestDays(),
      ...by,
    })
    return (await this.searchDocuments(new PageRequest(), body, signal)).rows
  }

  /** A folder that the service refuses to open is an empty one. */
  async getFolderDocuments(
    { page, size }: PageRequest,
    filter: FolderDocumentFilter,
    signal?: AbortSignal,
  ): Promise<Page<ReceivedDocument>> {
    const options = { query: { page, size }, signal }
    const found = await unlessRefused(this.client.ask('document/v1.0/web/folder', filter, options), {})
    const { content, totalElements } = PageDataCommon.fromJson(found)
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

  /** Only the person's own ones, which nobody else has got. */
  async deleteDocuments(documentIds: readonly number[]) {
    await this.client.ask('document/v1.0/delete', { documentIds })
  }

  async markImportant(documentIds: readonly number[], isImportant: boolean) {
    const body = { documentIds, isImportant: isImportant ? 1 : 0, type: 1 }
    await this.client.ask('document/v1.0/web/is-important', body)
  }

  /** To A05, the second destination of the service. */
  async sendDocument(documentId: number) {
    await this.client.ask('document/v1.0/send-document', { documentId, destination: 2 })
  }

  // ---- an open document ----

  /** A report shows its documents to people who never received them: then nobody's own entry is asked for. */
  async getDetailInfo({ documentId, staffIdVof2, reportId }: OpenedDocument, signal?: AbortSignal) {
    const body = { documentId, staffIdVof2: reportId === null ? staffIdVof2 : 0, reportId }
    return DocumentDetail.fromJson(await this.client.ask('document/v1.0/detail/info', body, { signal }))
  }

  /** Nobody may read what was deleted. Any other refusal says nothing about it. */
  async isGone(document: OpenedDocument, signal?: AbortSignal) {
    try {
      await this.getDetailInfo(document, signal)
      return false
    } catch (error) {
      if (refusalOf(error)?.code === '1234') return true
      throw error
    }
  }

  async getDetailFiles({ documentId, staffIdVof2, reportId }: OpenedDocument, signal?: AbortSignal) {
    const body = { documentId, staffIdVof2, reportId }
    return DetailFileAttach.fromJson(await this.client.ask('document/v1.0/detail/files', body, { signal }))
  }

  async getDetailComments({ documentId, staffIdVof2 }: OpenedDocument, signal?: AbortSignal) {
    const body = { documentId, staffIdVof2 }
    return DocumentDetailInfoModel.fromJson(
      await this.#dataOf('document/v1.0/detail/comments', body, { signal }),
    )
  }

  async getDetailInfoRef(document: ReferredDocument, signal?: AbortSignal) {
    return DocumentDetail.fromJson(
      await this.client.ask('document/v1.0/detail/info/ref', document, { signal }),
    )
  }

  async getDetailFilesRef(document: ReferredDocument, signal?: AbortSignal) {
    return DetailFileAttach.fromJson(
      await this.client.ask('document/v1.0/detail/files/ref', document, { signal }),
    )
  }

  /** Whether the bank is still handing the document out. */
  async getTransferringGroups(documentId: number, signal?: AbortSignal) {
    const found = await this.client.ask('document/v1.0/group/transferring', { documentId }, { signal })
    return DocumentDetail.fromJson(found).isTransferring
  }

  // ---- where a document came from, and where it went ----

  async getAttachedDocuments(documentId: number, signal?: AbortSignal) {
    const path = 'document/v1.0/get-list-attach-document'
    return AttachedDocument.listFromJson(await this.#dataOf(path, transferOf(documentId), { signal }))
  }

  async getForwarders(
    { page, size }: PageRequest,
    { documentId, staffIdVof2 }: OpenedDocument,
    signal?: AbortSignal,
  ) {
    const options = { query: { page, size }, signal }
    const body = { staffIdVof2, documentId }
    return pageOf(DocumentReceiver, await this.client.ask('document/v1.0/group/forwarder', body, options))
  }

  async getDocumentReceivers({ page, size }: PageRequest, documentId: number, signal?: AbortSignal) {
    const path = 'document/v1.0/get-list-document-receiver'
    const options = { query: { page, size }, signal }
    return pageOf(ReceiverUser, await this.#dataOf(path, transferOf(documentId), options))
  }

  /** All of them, each with its first members. */
  async getTransferredGroups(documentId: number, signal?: AbortSignal) {
    const options = { query: { page: 0, size: 1000 }, signal }
    const path = 'document/v1.0/group/transferred'
    return pageOf(DocumentGroupLine, await this.#dataOf(path, transferOf(documentId), options))
  }

  async getTransferredMembers(
    { page, size }: PageRequest,
    group: { readonly groupId: number; readonly documentId: number },
    signal?: AbortSignal,
  ) {
    const options = { query: { page, size }, signal }
    return pageOf(UserInfo, await this.#dataOf('document/v1.0/group/transferred-members', group, options))
  }

  /** The units. The service refuses where there are none. It reads two keys to sort by, told apart by case. */
  async getTransferredOrgs({ page, size }: PageRequest, documentId: number, signal?: AbortSignal) {
    const query = { sort: 'receiveDate,asc', Sort: 'documentInStaffId,asc', page, size }
    const asked = this.client.ask('document/v1.0/transferred-org', { documentId }, { query, signal })
    return pageOf(DocumentStaffLine, await unlessRefused(asked, {}))
  }

  /** The data of the reply, whatever its code says. */
  async #dataOf(path: ServicePath, body: unknown, options: BodyOptions) {
    return (await this.client.post(path, body, options)).decodedData()
  }
}

/** A document as somebody opened it. */
export interface OpenedDocument {
  readonly documentId: number
  /** The person's own entry; 0 when it is looked at as nobody's own. */
  readonly staffIdVof2: number
  /** The report in which it was found. */
  readonly reportId: number | null
}

/** A document that only shows through the one that refers to it. */
export interface ReferredDocument {
  readonly documentId: number
  readonly referringDocumentId: number
}

/** How the services want a document whose transfers are asked for: as a transfer that says nothing else. */
const transferOf = (documentId: number) => new TransferRequest({ documentId })
