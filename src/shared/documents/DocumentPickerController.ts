import { addDays } from 'date-fns'
import { daysAgo, formatDate, formatDayBound } from '../../models/dates'
import { DocumentRepository } from '../../services/documents/DocumentRepository'
import { FolderDocumentFilter } from '../../services/documents/FolderDocumentFilter'
import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'

/** Searches two folders with one keyword and one range of days; what is chosen in them is one choice. */
export class DocumentPickerController extends StateController<DocumentPickerState> {
  /** By their tab: the received documents, and those that the person has created. */
  readonly folders: readonly [FolderDocumentListController, FolderDocumentListController]

  constructor(selectedDocuments: readonly ReceivedDocument[], repository = new DocumentRepository()) {
    super({ selectedDocuments, tabIndex: 0, keyword: '', ...usualDays(), isFiltered: false })
    const folderOf = (type: 1 | 2) =>
      this.own(new FolderDocumentListController(repository, () => folderFilter(type, this.state)))
    this.folders = [folderOf(1), folderOf(2)]
  }

  pickerStarted() {
    for (const folder of this.folders) void folder.refresh()
  }

  /** A folder that was searched for the same before stands there as it was left. */
  tabSelected(tabIndex: 0 | 1) {
    this.emit({ tabIndex })
    const folder = this.folders[tabIndex]
    void folder.show(folder.filter())
  }

  /** Nothing is searched while somebody types. */
  keywordChanged(keyword: string) {
    this.emit({ keyword })
  }

  keywordSubmitted() {
    if (this.state.keyword.trim()) this.#search()
  }

  keywordCleared() {
    this.emit({ keyword: '' })
    this.#search()
  }

  /** Without a day the usual one holds. */
  dateRangeChanged(days: Partial<DayRange>) {
    this.emit({ ...usualDays(), ...days, isFiltered: Object.keys(days).length > 0 })
    this.#search()
  }

  documentTicked(document: ReceivedDocument, isTicked: boolean) {
    const others = this.state.selectedDocuments.filter(({ documentId }) => documentId !== document.documentId)
    this.emit({ selectedDocuments: isTicked ? [...others, document.with({ isSelect: true })] : others })
  }

  #search() {
    void this.folders[this.state.tabIndex].refresh()
  }
}

export interface DocumentPickerState extends DayRange {
  readonly selectedDocuments: readonly ReceivedDocument[]
  readonly tabIndex: 0 | 1
  /** As it stands in the search field. */
  readonly keyword: string
  /** Whether the person has chosen the days. */
  readonly isFiltered: boolean
}

export interface DayRange {
  readonly fromDate: Date
  readonly toDate: Date
}

class FolderDocumentListController extends PagedList<ReceivedDocument, FolderDocumentFilter> {
  constructor(
    repository: DocumentRepository,
    readonly filter: () => FolderDocumentFilter,
  ) {
    super({
      load: (page, filter, signal) => repository.getFolderDocuments(page, filter, signal),
      // The person's own documents are in nobody's hands.
      idOf: ({ documentInStaffId, documentId }) => documentInStaffId || documentId,
    })
  }

  /** Asks for what is in the search field by now, submitted or not. */
  override refresh() {
    return this.load(this.filter())
  }
}

const usualDays = (): DayRange => ({ fromDate: daysAgo(89), toDate: new Date() })

const folderFilter = (type: 1 | 2, { keyword, fromDate, toDate }: DocumentPickerState) =>
  new FolderDocumentFilter({
    keyword,
    fromDate: formatDate('yyyy-MM-dd', fromDate),
    toDate: formatDate('yyyy-MM-dd', toDate),
    documentFolderId: type,
    type,
    receivedDateFrom: formatDayBound(fromDate),
    receivedDateTo: formatDayBound(addDays(toDate, 1)),
  })
