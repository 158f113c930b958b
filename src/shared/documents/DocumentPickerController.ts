import { addDays } from 'date-fns'
import { bankNow, daysAgo, formatDate, formatDayBound } from '../../models/dates'
import { DocumentRepository } from '../../services/documents/DocumentRepository'
import { FolderDocumentFilter } from '../../services/documents/FolderDocumentFilter'
import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { ListSearch } from '../../state/ListSearch'
import { PagedList } from '../../state/PagedList'
import { StateController } from '../../state/StateController'
import { Ticked } from '../../state/Ticked'
import type { DayRange } from '../../ui_kit/dates/DayRangeFields'

/** Lets people choose documents from two folders. The folders share the keyword, the days and the selection. */
export class DocumentPickerController extends StateController<DocumentPickerState> {
  /** The folder of received documents and the folder of the person's own documents, in the order of the tabs. */
  readonly folders: readonly [Folder, Folder]
  readonly search = this.own(
    new ListSearch<DayRange>({
      filter: usualDays(),
      ask: () => this.folders[this.state.tabIndex].load(this.#query()),
    }),
  )
  readonly chosen: Ticked<ReceivedDocument>

  constructor(chosen: readonly ReceivedDocument[], repository = new DocumentRepository()) {
    super({ tabIndex: 0 })
    const folder = () =>
      this.own(
        new PagedList<ReceivedDocument, FolderDocumentFilter>({
          load: (page, filter, signal) => repository.getFolderDocuments(page, filter, signal),
          // The person's own documents have no `documentInStaffId`.
          idOf: ({ documentInStaffId, documentId }) => documentInStaffId || documentId,
        }),
      )
    this.folders = [folder(), folder()]
    this.chosen = this.own(new Ticked(({ documentId }) => documentId, chosen))
  }

  pickerStarted() {
    void this.folders[0].load(this.#query(0))
    void this.folders[1].load(this.#query(1))
  }

  /** If the search hasn't changed, the rows from the last visit appear at once. */
  tabSelected(tabIndex: 0 | 1) {
    this.search.typedCounts()
    this.emit({ tabIndex })
    void this.folders[tabIndex].show(this.#query())
  }

  documentTapped(document: ReceivedDocument) {
    this.chosen.toggle(document.with({ isSelect: true }))
  }

  #query(tabIndex = this.state.tabIndex): FolderDocumentFilter {
    const { keyword, filter } = this.search.state
    const { fromDate, toDate } = filter
    const type = tabIndex + 1
    return new FolderDocumentFilter({
      keyword,
      fromDate: formatDate('yyyy-MM-dd', fromDate),
      toDate: formatDate('yyyy-MM-dd', toDate),
      documentFolderId: type,
      type,
      receivedDateFrom: formatDayBound(fromDate),
      receivedDateTo: formatDayBound(addDays(toDate, 1)),
    })
  }
}

export interface DocumentPickerState {
  readonly tabIndex: 0 | 1
}

type Folder = PagedList<ReceivedDocument, FolderDocumentFilter>

export const usualDays = (): DayRange => ({ fromDate: daysAgo(89), toDate: bankNow() })
