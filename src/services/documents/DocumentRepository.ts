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

  /** Returns the documents even if the reply has an error code. */
  async searchDocuments(
    { page, size }: PageRequest,
    params: DocumentBodyParams | FilteredSearchParams,
    signal?: AbortSignal,
  ): Promise<Page<DocumentListItem>> {
    const body = params.status === -1 ? { ...params.toJson(), status: null } : params
    const options = { query: { page, size }, signal }
    return pageOf(DocumentListItem, await this.#dataOf('document/v1.0/search', body, options))
  }

  /** Finds a received document by its id, if it came in the last three months. */
  async findDocument(documentId: number, signal?: AbortSignal) {
    const found = await this.#find({ keyword: `${documentId}` }, { signal })
    return found.find((document) => document.documentId === documentId)
  }

  /** Finds a document that was reported to leaders, even if they haven't received it. */
  async findReportedDocument(documentId: number) {
    const found = await this.#find({ id: documentId })
    return found.find((document) => document.documentId === documentId)
  }

  /**
   * Whether a document of the last three months is on this tab. Compares the person's own entries, because people may
   * have received a document twice.
   */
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

  /** Returns no documents if the service refuses to open the folder. */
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

  /** Moves the person's documents to another tab: received or skipped. */
  async sendToFolder(documentFolderType: number, documentInStaffIds: readonly number[]) {
    const body = { documentInStaffIds, documentFolderType }
    await this.client.ask('document/v1.0/send-to-folder', body, { failure: 'error' })
  }

  /** Deletes documents that the person has created and nobody else has received. */
  async deleteDocuments(documentIds: readonly number[]) {
    await this.client.ask('document/v1.0/delete', { documentIds })
  }

  async markImportant(documentIds: readonly number[], isImportant: boolean) {
    const body = { documentIds, isImportant: isImportant ? 1 : 0, type: 1 }
    await this.client.ask('document/v1.0/web/is-important', body)
  }

  /** Sends the document to A05, a receiver outside the bank. The service calls A05 the `destination` 2. */
  async sendDocument(documentId: number) {
    await this.client.ask('document/v1.0/send-document', { documentId, destination: 2 })
  }

  // ---- an open document ----

  /** From a report, people can open documents that they never received. So `staffIdVof2` is always 0 then. */
  async getDetailInfo({ documentId, staffIdVof2, reportId }: OpenedDocument, signal?: AbortSignal) {
    const body = { documentId, staffIdVof2: reportId === null ? staffIdVof2 : 0, reportId }
    return DocumentDetail.fromJson(await this.client.ask('document/v1.0/detail/info', body, { signal }))
  }

  /** Whether the document has been deleted. The service then says that the person may not read it. */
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

  /** Whether the bank is still delivering the document. */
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

  /** Returns all groups, each with its first members. */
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

  /**
   * Returns the units that have received the document. The service refuses the call if there are none. It expects two
   * keys for sorting that differ only in their first letter.
   */
  async getTransferredOrgs({ page, size }: PageRequest, documentId: number, signal?: AbortSignal) {
    const query = { sort: 'receiveDate,asc', Sort: 'documentInStaffId,asc', page, size }
    const asked = this.client.ask('document/v1.0/transferred-org', { documentId }, { query, signal })
    return pageOf(DocumentStaffLine, await unlessRefused(asked, {}))
  }

  /** Returns the data of the reply, whatever its code is. */
  async #dataOf(path: ServicePath, body: unknown, options: BodyOptions) {
    return (await this.client.post(path, body, options)).decodedData()
  }
}

/** A document that people have opened. */
export interface OpenedDocument {
  readonly documentId: number
  /** The person whose mailbox contains the document. 0 if it isn't opened from a mailbox. */
  readonly staffIdVof2: number
  /** The report from which the document was opened, or null. */
  readonly reportId: number | null
}

/** A document that people can read because another one refers to it. */
export interface ReferredDocument {
  readonly documentId: number
  readonly referringDocumentId: number
}

/** The body of calls about the transfers of a document: a transfer request with nothing but its id. */
const transferOf = (documentId: number) => new TransferRequest({ documentId })
