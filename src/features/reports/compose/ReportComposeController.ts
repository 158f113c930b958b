import { startOfToday } from 'date-fns'
import { formatDate } from '../../../models/dates'
import { containsText } from '../../../models/diacritics'
import { UserRoles } from '../../../models/enumerations'
import type { PageRequest } from '../../../models/paging'
import type { UserInfo } from '../../../models/UserInfo'
import { isCancelled } from '../../../platform/isCancelled'
import { AuthRepository } from '../../../services/auth/AuthRepository'
import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import { DocumentStatusFilter } from '../../../services/documents/DocumentStatusFilter'
import { EmployeeRepository } from '../../../services/people/EmployeeRepository'
import { StaffContact } from '../../../services/people/StaffContact'
import { ReportRepository } from '../../../services/reports/ReportRepository'
import { Loaded } from '../../../state/Loaded'
import { PagedList } from '../../../state/PagedList'
import type { Session } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast, showStatusToast } from '../../../ui_kit/toasts/toasts'
import { firstFilter, type ReportDocumentFilter, searchOf } from './documentFilter'
import { type FoundDocument, type ReportLine, withLineAt, withTicks } from './lines'

/** A report on its way: to whom it goes, its documents in their order, and what is said about each. */
export class ReportComposeController extends StateController<ReportComposeState> {
  /** The person's own leaders, to choose from. With them come the recipients of the latest report. */
  readonly candidates = this.own(new Loaded((_, signal) => this.#loadRecipients(signal)))

  readonly documents = this.own(
    new PagedList<FoundDocument, DocumentSearch>({
      load: (page, search, signal) => this.#find(page, search, signal),
      idOf: ({ document }) => document.documentInStaffId || null,
    }),
  )

  constructor(
    private readonly session: Session,
    private readonly reports = new ReportRepository(),
    private readonly people = new EmployeeRepository(),
    private readonly documentsOf = new DocumentRepository(),
    private readonly auth = new AuthRepository(),
  ) {
    // As the service sent it: the marks of the document list have moved on.
    const catalog = session.documentStatusFilterCatalog
    super({
      step: 'recipients',
      leaders: [],
      receivers: [],
      reportDate: startOfToday(),
      catalog: catalog ? DocumentStatusFilter.fromJson(catalog) : new DocumentStatusFilter(),
      search: { keyword: '', filter: null },
      isSearchOpen: false,
      lines: [],
      lineQuery: '',
      onlyImportant: false,
    })
  }

  // ---- the recipients ----

  async #loadRecipients(signal: AbortSignal) {
    const [candidates, latest] = await Promise.all([
      this.people.getUsers(this.session.orgRoles.lstLeader, signal),
      this.reports.filterReportNotes(signal),
    ])
    if (signal.aborted) return candidates
    const { employeeTo, employeeCC } = latest
    if (employeeTo.length === 0) this.emit({ leaders: candidates, receivers: [] })
    else this.emit({ leaders: employeeTo, receivers: employeeCC.map(StaffContact.fromUserInfo) })
    return candidates
  }

  leadersNamed = (text: string): readonly StaffContact[] =>
    (this.candidates.state.value ?? [])
      .filter(({ username, fullName }) =>
        [username, fullName].some((name) => containsText(name, text.trim())),
      )
      .map(StaffContact.fromUserInfo)

  /** Who gets the report itself gets no copy. */
  leaderAdded({ staffId }: StaffContact) {
    const { leaders, receivers } = this.state
    const leader = this.candidates.state.value?.find(({ employeeId }) => employeeId === staffId)
    if (!leader || leaders.some(({ employeeId }) => employeeId === staffId)) return
    this.emit({
      leaders: [...leaders, leader],
      receivers: receivers.filter((person) => person.staffId !== staffId),
    })
  }

  leaderRemoved(employeeId: number) {
    this.emit({ leaders: this.state.leaders.filter((leader) => leader.employeeId !== employeeId) })
  }

  /** A copy may go to heads of units, and to who assists one of the person's own leaders. */
  async receiverAdded(person: StaffContact) {
    const { staffId } = person
    if (this.state.receivers.some((each) => each.staffId === staffId)) return
    try {
      const [[user], { lstLeader }] = await whileBusy(() =>
        Promise.all([this.people.getUsers([staffId]), this.auth.userInfoDetail(staffId)]),
      )
      if (!user) throw new Error(`Nobody has the number ${staffId}`)
      const { leaders, receivers } = this.state
      const isLeader = leaders.some(({ employeeId }) => employeeId === user.employeeId)
      const mayReceive =
        user.hasAnyRole([UserRoles.lddv, UserRoles.ttdv]) ||
        lstLeader.some((id) => this.session.orgRoles.lstLeader.includes(id))
      if (!isLeader && mayReceive) this.emit({ receivers: [...receivers, person] })
      else showErrorToast(translate(isLeader ? 'incorrect_receiver_report' : 'invalid_receiver_report'))
    } catch (error) {
      if (this.session.ending.aborted || isCancelled(error)) return
      StateController.observer?.failed(this, error)
      showStatusToast('error', translate('error_data'))
    }
  }

  receiverRemoved(staffId: number) {
    this.emit({ receivers: this.state.receivers.filter((person) => person.staffId !== staffId) })
  }

  reportDateChanged(reportDate: Date) {
    this.emit({ reportDate })
  }

  // ---- the documents to choose from ----

  async documentsOpened() {
    await this.documents.show(this.state.search)
  }

  searchShown(isSearchOpen: boolean) {
    this.emit({ isSearchOpen })
  }

  async searchRequested(keyword: string, filter: ReportDocumentFilter) {
    const search = { keyword, filter }
    this.emit({ search, isSearchOpen: false })
    await this.documents.load(search)
  }

  async #find(page: PageRequest, { keyword, filter }: DocumentSearch, signal: AbortSignal) {
    const catalog = await this.#loadCatalog(signal)
    const search = searchOf(keyword, filter ?? firstFilter(catalog))
    const { rows, total } = await this.documentsOf.searchDocuments(page, search, signal)
    const ids = rows.map(({ documentId }) => documentId)
    const reported = await this.reports.findReportNotesByIds(ids, signal)
    const comments = new Map(reported.map(({ documentId, comment }) => [documentId, comment]))
    return {
      rows: rows.map((document) => ({ document, comment: comments.get(document.documentId) ?? null })),
      total,
    }
  }

  /** It came with the sign-in, unless that failed. */
  async #loadCatalog(signal: AbortSignal) {
    if (this.state.catalog.statusDocument.length > 0) return this.state.catalog
    const catalog = await this.documentsOf.getStatusFilters(signal)
    if (!signal.aborted) this.emit({ catalog })
    return catalog
  }

  // ---- the lines of the report ----

  documentsTicked(rows: readonly FoundDocument[]) {
    this.emit({ lines: this.#asWritten(withTicks(this.state.lines, rows)) })
  }

  lineMoved(documentId: number, place: number) {
    this.emit({ lines: withLineAt(this.state.lines, documentId, place) })
  }

  lineRemoved(documentId: number) {
    this.emit({ lines: this.state.lines.filter((line) => line.documentId !== documentId) })
  }

  importanceToggled(documentId: number) {
    this.#changeLine(documentId, ({ isImportant }) => ({ isImportant: isImportant === 0 ? 1 : 0 }))
  }

  opinionChanged(documentId: number, comment: string) {
    this.#changeLine(documentId, () => ({ comment: comment.trim() }))
  }

  #changeLine(documentId: number, change: (line: ReportLine) => Partial<ReportLine>) {
    const line = this.state.lines.find((each) => each.documentId === documentId)
    if (!line) return
    this.#written.set(documentId, { ...this.#written.get(documentId), ...change(line) })
    this.emit({ lines: this.#asWritten(this.state.lines) })
  }

  /** A tick that was taken away by mistake brings back what was written. */
  readonly #written = new Map<number, Partial<ReportLine>>()
  #asWritten = (lines: readonly ReportLine[]) =>
    lines.map((line) => ({ ...line, ...this.#written.get(line.documentId) }))

  lineQueryChanged(lineQuery: string) {
    this.emit({ lineQuery })
  }

  // ---- on, and out ----

  stepOpened(step: ReportStep) {
    this.emit({ step })
  }

  importanceChosen(onlyImportant: boolean) {
    this.emit({ onlyImportant })
  }

  /** True when the bank has the report. */
  sendRequested = this.single(() => {
    const { leaders, receivers, reportDate, lines } = this.state
    const report = {
      leaderIds: leaders.map(({ employeeId }) => employeeId),
      receiverIds: receivers.map(({ staffId }) => staffId),
      reportDate: formatDate('yyyy-MM-dd', reportDate),
      lines,
    }
    return send(() => this.reports.saveReportNote(report), {
      success: translate('report_document_success'),
      failure: translate('report_document_failed'),
    })
  })
}

export interface ReportComposeState {
  readonly step: ReportStep
  readonly leaders: readonly UserInfo[]
  /** They get a copy. */
  readonly receivers: readonly StaffContact[]
  readonly reportDate: Date
  /** The statuses to filter by. */
  readonly catalog: DocumentStatusFilter
  readonly search: DocumentSearch
  readonly isSearchOpen: boolean
  /** In the order of the report. No search touches them. */
  readonly lines: readonly ReportLine[]
  /** Narrows the lines that are shown. */
  readonly lineQuery: string
  /** What the last step shows. */
  readonly onlyImportant: boolean
}

/** On the tablet the lines stand beside the documents. */
export type ReportStep = 'recipients' | 'documents' | 'lines' | 'check'

interface DocumentSearch {
  readonly keyword: string
  /** Null until somebody has set one: then it is the one that the service marks. */
  readonly filter: ReportDocumentFilter | null
}
