import type { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import type { PageRequest } from '../../models/paging'
import { refusalOf } from '../../network/refusalOf'
import { isCancelled } from '../../platform/isCancelled'
import type { DocumentBodyParams } from '../../services/documents/DocumentBodyParams'
import {
  type DocumentFilterValues,
  type DocumentSearch,
  dateRangeFault,
  emptyFilter,
  isStillFound,
  searchBody,
} from '../../services/documents/DocumentFilterValues'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import { DocumentRepository } from '../../services/documents/DocumentRepository'
import { DocumentStatusFilter } from '../../services/documents/DocumentStatusFilter'
import { DocumentTab } from '../../services/documents/DocumentTab'
import { SignRepository } from '../../services/sign/SignRepository'
import { eventBus } from '../../state/EventBus'
import { PagedList } from '../../state/PagedList'
import { type Session, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import type { TextKey } from '../../ui_kit/texts/keys'
import { translate } from '../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../ui_kit/toasts/toasts'
import { DocumentTransferred } from './DocumentTransferred'

/**
 * The list of the documents that the person has received. Every area works on this one: it opens with what
 * another screen presets, and follows what is done with its documents elsewhere.
 *
 *   void DocumentListController.ofSession().presetRequested({
 *     documentTypeId: DocumentTab.received,
 *     processStatusId: 0,
 *   })
 */
export class DocumentListController extends StateController<DocumentListState> {
  static ofSession() {
    const session = SessionStore.current
    return session.keep(DocumentListController, () => new DocumentListController(session))
  }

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
  readonly #moving = new Set<number>()

  constructor(
    private readonly session: Session,
    private readonly repository = new DocumentRepository(),
    private readonly signRepository = new SignRepository(),
  ) {
    const { documentStatusFilterCatalog: statusFilter, signTextFilterCatalog: filterCatalog } = session
    super({
      keyword: '',
      typedKeyword: '',
      documentTypeId: DocumentTab.received,
      groupId: null,
      filter: emptyFilter(),
      isDefaultFilter: true,
      isFilterOpen: false,
      statusFilter: statusFilter ? DocumentStatusFilter.fromJson(statusFilter) : new DocumentStatusFilter(),
      filterCatalog,
    })
    this.own(eventBus.on(DocumentTransferred, () => this.#outOfDate(DocumentTab.transferred)))
  }

  // ---- what the page does ----

  async listOpened() {
    const { status } = this.documents.state
    if (status === 'initial' || status === 'failed') await this.#ask()
  }

  /** Shows a tab or one of its groups as it was left. Without a group it is the first one. */
  async tabSelected(documentTypeId: number, groupId = this.#firstGroupOf(documentTypeId)) {
    this.emit({ documentTypeId, groupId })
    await this.documents.show(this.#body())
  }

  /** Nothing is searched while somebody types. */
  keywordTyped(typedKeyword: string) {
    this.emit({ typedKeyword })
  }

  async keywordSubmitted(keyword: string) {
    this.emit({ keyword })
    await this.#ask()
  }

  /** Searches for the typed keyword too. Days that the service would refuse change nothing. */
  async filterApplied(filter: DocumentFilterValues) {
    if (dateRangeFault(filter)) return
    this.emit({ filter, keyword: this.state.typedKeyword })
    await this.#ask()
  }

  /** The panel over the list has a keyword of its own, and marks what the menus count. */
  async panelApplied(filter: DocumentFilterValues, keyword: string) {
    if (dateRangeFault(filter)) return
    const { statusDocument, statusProcessing } = this.state.statusFilter
    this.#mark(statusDocument[0]?.typeId, statusProcessing[1]?.statusId)
    this.emit({ typedKeyword: keyword, isFilterOpen: false })
    await this.filterApplied(filter)
  }

  async panelCleared() {
    const { statusDocument, statusProcessing } = this.state.statusFilter
    this.#mark(statusDocument[0]?.typeId, statusProcessing[0]?.statusId)
    this.emit({ typedKeyword: '', isFilterOpen: false })
    await this.filterApplied(emptyFilter())
  }

  filterShown(isFilterOpen: boolean) {
    this.emit({ isFilterOpen })
  }

  // ---- what other screens do ----

  /** Opens a tab without any filter but the preset one. */
  async presetRequested({ documentTypeId, processStatusId }: DocumentListPreset) {
    this.#mark(documentTypeId, processStatusId)
    this.emit({
      documentTypeId,
      groupId: this.#firstGroupOf(documentTypeId),
      keyword: '',
      filter: { ...emptyFilter(), readStatusId: processStatusId },
      isFilterOpen: false,
    })
    await this.#ask()
  }

  /** Files a document under another tab, and tells how it went. True when it is there. */
  async moveToFolder(documentInStaffId: number, documentTypeId: number) {
    if (this.#moving.has(documentInStaffId)) return false
    this.#moving.add(documentInStaffId)
    try {
      await this.repository.sendToFolder(documentTypeId, [documentInStaffId])
    } catch (error) {
      if (isCancelled(error)) return false
      StateController.observer?.failed(this, error)
      showStatusToast('error', refusalOf(error)?.message || translate('unknown'))
      return false
    } finally {
      this.#moving.delete(documentInStaffId)
    }
    this.documents.remove(documentInStaffId, ({ statusDocument }) => statusDocument[0] !== documentTypeId)
    this.#outOfDate(documentTypeId)
    const message = messageAfterMove[documentTypeId]
    if (message) showStatusToast('success', translate(message))
    return true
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

  /** It goes at once, and may have lain in other tabs too. */
  async documentDeleted(documentInStaffId: number) {
    this.documents.remove(documentInStaffId)
    this.documents.forget(() => true)
    await this.documents.reload()
  }

  // ---- how it asks ----

  /** A tab has got a document. It may be the one that shows. */
  #outOfDate(documentTypeId: number) {
    this.documents.forget(({ statusDocument }) => statusDocument[0] === documentTypeId)
    if (this.state.documentTypeId === documentTypeId) void this.documents.reload()
  }

  #body() {
    const body = searchBody(this.state)
    this.emit({ isDefaultFilter: body.isDefaultSearch })
    return body
  }

  async #ask() {
    this.emit({ typedKeyword: this.state.keyword })
    await this.documents.load(this.#body())
  }

  async #search(page: PageRequest, body: DocumentBodyParams, signal: AbortSignal) {
    const { statusDocument, statusProcessing } = this.state.statusFilter
    if (statusDocument.length === 0 || statusProcessing.length === 0) await this.#loadCatalogs(signal)
    const groupDocumentId = body.groupDocumentId ?? this.#firstGroupOf(body.statusDocument[0])
    this.emit({ groupId: groupDocumentId })
    return this.repository.searchDocuments(page, body.with({ groupDocumentId }), signal)
  }

  /** They came with the sign-in, unless that failed. */
  async #loadCatalogs(signal: AbortSignal) {
    const [statusFilter, filterCatalog] = await Promise.all([
      this.repository.getStatusFilters(signal),
      this.signRepository.filterTexts(6, { web: true, signal }),
    ])
    this.session.documentStatusFilterCatalog = statusFilter.toJson()
    this.session.signTextFilterCatalog = filterCatalog
    this.emit({ statusFilter, filterCatalog })
  }

  #firstGroupOf(documentTypeId: number | undefined) {
    const tab = this.state.statusFilter.statusDocument.find(({ typeId }) => typeId === documentTypeId)
    return tab?.groupDocument[0]?.sysCatId ?? null
  }

  #mark(documentTypeId: number | undefined, processStatusId: number | undefined) {
    const { statusFilter } = this.state
    this.emit({
      statusFilter: statusFilter.with({
        statusDocument: statusFilter.statusDocument.map((tab) =>
          tab.with({ isDefault: tab.typeId === documentTypeId }),
        ),
        statusProcessing: statusFilter.statusProcessing.map((status) =>
          status.with({ isDefault: status.statusId === processStatusId }),
        ),
      }),
    })
  }
}

export interface DocumentListState extends DocumentSearch {
  /** What stands in the search field: from each new search on its keyword again. */
  readonly typedKeyword: string
  /** Whether the latest search was one without keyword and filter. */
  readonly isDefaultFilter: boolean
  /** Of the tablet, where it lies over the list. */
  readonly isFilterOpen: boolean
  /** The tabs and statuses. Its marks say what the menus count, not which tab is shown. */
  readonly statusFilter: DocumentStatusFilter
  readonly filterCatalog: DocumentFilterCatalog | null
}

/** What the list is to open with. */
export interface DocumentListPreset {
  /** The tab. */
  readonly documentTypeId: number
  /** -1 for all. */
  readonly processStatusId: number
}

const messageAfterMove: Readonly<Record<number, TextKey>> = {
  [DocumentTab.received]: 'move_document_receiver_success',
  [DocumentTab.skipped]: 'move_document_success',
}

/** Under which the list keeps the rows and the total of a tab or group. */
export const listKey = (documentTypeId: number | undefined, groupId: number | null) =>
  `${documentTypeId} ${groupId ?? ''}`
