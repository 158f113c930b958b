import { addDays, isSameDay } from 'date-fns'
import { daysAgo, formatDate, formatDayBound } from '../../models/dates'
import { DocumentRepository } from '../../services/documents/DocumentRepository'
import { FolderDocumentFilter } from '../../services/documents/FolderDocumentFilter'
import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'
import { Ticked } from '../../state/Ticked'
import type { DayRange } from '../../ui_kit/dates/DayRangeFields'

/** Searches two folders with one keyword and one range of days; what is chosen in them is one choice. */
export class DocumentPickerController extends StateController<DocumentPickerState> {
  /** By their tab: the received documents, and those that the person has created. */
  readonly folders: readonly [FolderDocumentListController, FolderDocumentListController]
  readonly chosen: Ticked<ReceivedDocument>

  constructor(chosen: readonly ReceivedDocument[], repository = new DocumentRepository()) {
    super({ tabIndex: 0, keyword: '', ...usualDays(), isFiltered: false })
    const folderOf = (type: 1 | 2) =>
      this.own(new FolderDocumentListController(repository, () => folderFilter(type, this.state)))
    this.folders = [folderOf(1), folderOf(2)]
    this.chosen = this.own(new Ticked(({ documentId }) => documentId, chosen))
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

  dateRangeChanged(days: DayRange) {
    const usual = usualDays()
    const isFiltered = !isSameDay(days.fromDate, usual.fromDate) || !isSameDay(days.toDate, usual.toDate)
    this.emit({ ...days, isFiltered })
    this.#search()
  }

  documentTapped(document: ReceivedDocument) {
    this.chosen.toggle(document.with({ isSelect: true }))
  }

  #search() {
    void this.folders[this.state.tabIndex].refresh()
  }
}

export interface DocumentPickerState extends DayRange {
  readonly tabIndex: 0 | 1
  /** As it stands in the search field. */
  readonly keyword: string
  /** Whether other days than usual hold. */
  readonly isFiltered: boolean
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

export const usualDays = (): DayRange => ({ fromDate: daysAgo(89), toDate: new Date() })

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
