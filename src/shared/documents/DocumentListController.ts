import type { PageRequest } from '../../models/paging'
import type { Outcome } from '../../network/Outcome'
import type { DocumentBodyParams } from '../../services/documents/DocumentBodyParams'
import {
  type DocumentFilterValues,
  type DocumentSearch,
  emptyFilter,
  isStillFound,
  searchBody,
} from '../../services/documents/DocumentFilterValues'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentRepository } from '../../services/documents/DocumentRepository'
import { DocumentTab } from '../../services/documents/DocumentTab'
import { documentFilterCatalog, statusFilters } from '../../services/documents/filterCatalogs'
import { eventBus } from '../../state/EventBus'
import { ListSearch } from '../../state/ListSearch'
import { PagedList } from '../../state/PagedList'
import { perSession } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { send } from '../../ui_kit/busy/send'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { DocumentTransferred } from './DocumentTransferred'

export const documentList = perSession(() => new DocumentListController())

/**
 * The list of the person's documents, which all areas share. They open it with a preset tab, and tell it what people do
 * with a document elsewhere.
 *
 *   void documentList().presetRequested({
 *     documentTypeId: DocumentTab.received,
 *     readStatusId: 0,
 *   })
 */
export class DocumentListController extends StateController<DocumentListState> {
  readonly documents = this.own(
    new PagedList<DocumentListItem, DocumentBodyParams>({
      load: (page, body, signal) => this.#search(page, body, signal),
      idOf: ({ documentInStaffId }) => documentInStaffId || null,
      keyOf: ({ statusDocument: [documentTypeId], groupDocumentId }) =>
        listKey(documentTypeId, groupDocumentId),
      isSameQuery: (shown, asked) => shown.sameSearch(asked),
      fits: isStillFound,
    }),
  )
  readonly search = this.own(
    new ListSearch<DocumentFilterValues>({
      filter: emptyFilter(),
      ask: () => this.documents.load(this.#body()),
    }),
  )

  constructor(private readonly repository = new DocumentRepository()) {
    super({
      documentTypeId: DocumentTab.received,
      groupId: null,
      isDefaultFilter: true,
      isCounted: null,
    })
    this.own(eventBus.on(DocumentTransferred, () => this.#outOfDate(DocumentTab.transferred)))
  }

  // ---- what the page does ----

  async listOpened() {
    const isNew = this.documents.state.status === 'initial'
    await (isNew ? this.documents.load(this.#body()) : this.documents.renew())
  }

  /** Shows a tab, or one of its groups, as it was left. By default it is the first group. */
  async tabSelected(documentTypeId: number, groupId = this.#firstGroupOf(documentTypeId)) {
    this.search.typedCounts()
    this.emit({ documentTypeId, groupId })
    await this.documents.show(this.#body())
  }

  // ---- what other screens do ----

  /** Opens a tab with no other filter than the preset one. */
  async presetRequested({ documentTypeId, readStatusId }: DocumentListPreset) {
    this.emit({
      isCounted: documentTypeId === DocumentTab.received && readStatusId === 0,
      documentTypeId,
      groupId: this.#firstGroupOf(documentTypeId),
    })
    const filter = { ...emptyFilter(), readStatusId }
    await this.search.requested({ keyword: '', filter })
  }

  /** Moves a document to another tab, and tells people the outcome. Returns true when the document is there. */
  moveToFolder = this.single(async (_, document: DocumentListItem, documentTypeId: number) => {
    const { documentInStaffId } = document
    const message = messageAfterMove[documentTypeId]
    const move = () => this.repository.sendToFolder(documentTypeId, [documentInStaffId])
    const { isDone } = await send([documentTypeId, documentInStaffId], move, {
      success: message ? translate(message) : '',
      ...this.found(document, (signal) => this.repository.isUnder(documentTypeId, document, signal)),
    })
    if (!isDone) return false
    this.documents.remove(documentInStaffId, ({ statusDocument }) => statusDocument[0] !== documentTypeId)
    this.#outOfDate(documentTypeId)
    return true
  })

  /**
   * Options for a `send` that changes a document. If that doesn't succeed, all lists reload, because the change may
   * still arrive.
   */
  found({ documentId, title }: DocumentListItem, isDone: (signal: AbortSignal) => Promise<boolean>) {
    return {
      isDone,
      changed: (kind: Outcome['kind']) => kind === 'done' || this.#outOfDate(),
      about: `${documentId} - ${title}`,
    }
  }

  documentRead(documentInStaffId: number) {
    this.documents.change(documentInStaffId, (document) =>
      document.confirmTime ? document : document.with({ confirmTime: 'NA' }),
    )
  }

  importanceChanged(documentInStaffId: number, isImportant: boolean) {
    const isImportantAll = isImportant ? 1 : 0
    this.documents.change(documentInStaffId, (document) => document.with({ isImportantAll }))
  }

  /** Removes the document from all tabs at once. Then they reload. */
  documentDeleted(documentInStaffId: number) {
    this.documents.remove(documentInStaffId)
    this.#outOfDate()
  }

  // ---- loading ----

  /**
   * Marks one tab as out of date, or all of them. The number of received documents is loaded at once, because the menu
   * shows it.
   */
  #outOfDate(documentTypeId?: number) {
    this.documents.outOfDate(({ statusDocument: [id] }) => id === (documentTypeId ?? id))
    void this.documents.count(listKey(DocumentTab.received, null))
  }

  #body() {
    const body = searchBody({ ...this.state, ...this.search.state })
    this.emit({ isDefaultFilter: body.isDefaultSearch })
    return body
  }

  async #search(page: PageRequest, body: DocumentBodyParams, signal: AbortSignal) {
    void documentFilterCatalog().show()
    await statusFilters().get()
    const groupDocumentId = body.groupDocumentId ?? this.#firstGroupOf(body.statusDocument[0])
    if (body.statusDocument[0] === this.state.documentTypeId) this.emit({ groupId: groupDocumentId })
    return this.repository.searchDocuments(page, body.with({ groupDocumentId }), signal)
  }

  #firstGroupOf(documentTypeId: number | undefined) {
    const tabs = statusFilters().state.value?.statusDocument ?? []
    return tabs.find(({ typeId }) => typeId === documentTypeId)?.groupDocument[0]?.sysCatId ?? null
  }
}

export interface DocumentListState extends Pick<DocumentSearch, 'documentTypeId' | 'groupId'> {
  /** Whether the latest search was one without keyword and filter. */
  readonly isDefaultFilter: boolean
  /**
   * Whether the tab bar shows the total of the received documents. If null, that depends on the bank's default filter.
   */
  readonly isCounted: boolean | null
}

/** What the list opens with. */
export interface DocumentListPreset {
  /** The tab. */
  readonly documentTypeId: number
  /** -1 for all. */
  readonly readStatusId: number
}

const messageAfterMove: Readonly<Record<number, TextKey>> = {
  [DocumentTab.received]: 'move_document_receiver_success',
  [DocumentTab.skipped]: 'move_document_success',
}

/** The key of the rows and the total of a tab or group. */
export const listKey = (documentTypeId: number | undefined, groupId: number | null) =>
  `${documentTypeId} ${groupId ?? ''}`
