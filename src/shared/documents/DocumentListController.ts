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
 * The list of the person's documents. Other screens can open it with a preset tab. They also call its methods when
 * people change a document there.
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
    this.own(eventBus.on(DocumentTransferred, () => this.outOfDate(DocumentTab.transferred)))
  }

  // ---- called by the page of the list ----

  async listOpened() {
    const isNew = this.documents.state.status === 'initial'
    await (isNew ? this.documents.load(this.#body()) : this.documents.renew())
  }

  /**
   * Shows a group of a tab, by default the first one. If the search hasn't changed, the rows from the last visit appear
   * at once.
   */
  async tabSelected(documentTypeId: number, groupId = this.#firstGroupOf(documentTypeId)) {
    this.search.typedCounts()
    this.emit({ documentTypeId, groupId })
    await this.documents.show(this.#body())
  }

  // ---- called by other screens ----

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

  /** Moves a document to another tab, and tells people the outcome. Returns true when the document has been moved. */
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
    this.outOfDate(documentTypeId)
    return true
  })

  /**
   * Options for a `send` that changes a document. If the change doesn't succeed, all tabs reload, because it may still
   * arrive.
   */
  found({ documentId, title }: DocumentListItem, isDone: (signal: AbortSignal) => Promise<boolean>) {
    return {
      isDone,
      changed: (kind: Outcome['kind']) => kind === 'done' || this.outOfDate(),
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

  /** Removes the document from all tabs at once. Then the tabs reload. */
  documentDeleted(documentInStaffId: number) {
    this.documents.remove(documentInStaffId)
    this.outOfDate()
  }

  // ---- loading ----

  /**
   * Marks one tab as out of date, or all of them. The number of received documents is loaded at once, because the tab
   * bar shows it.
   */
  outOfDate(documentTypeId?: number) {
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
  /** Whether the latest search had no keyword and no filter. */
  readonly isDefaultFilter: boolean
  /**
   * Whether the tab bar shows the total of the received documents. If null, this depends on the bank's default filter.
   */
  readonly isCounted: boolean | null
}

/** How another screen opens the list. */
export interface DocumentListPreset {
  readonly documentTypeId: number
  /** 0 finds only unread documents, -1 finds all. */
  readonly readStatusId: number
}

const messageAfterMove: Readonly<Record<number, TextKey>> = {
  [DocumentTab.received]: 'move_document_receiver_success',
  [DocumentTab.skipped]: 'move_document_success',
}

/** Identifies the rows and the total of a tab or group. */
export const listKey = (documentTypeId: number | undefined, groupId: number | null) =>
  `${documentTypeId} ${groupId ?? ''}`
