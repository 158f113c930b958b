import { startOfDay } from 'date-fns'
import { bankNow, formatDate } from '../../../models/dates'
import { containsText } from '../../../models/diacritics'
import { UserRoles } from '../../../models/enumerations'
import type { PageRequest } from '../../../models/paging'
import { sameWords } from '../../../models/sameWords'
import type { UserInfo } from '../../../models/UserInfo'
import { AuthRepository } from '../../../services/auth/AuthRepository'
import type { FilteredSearchParams } from '../../../services/documents/DocumentBodyParams'
import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import { DocumentStatusFilter } from '../../../services/documents/DocumentStatusFilter'
import { statusFilters } from '../../../services/documents/filterCatalogs'
import { EmployeeRepository } from '../../../services/people/EmployeeRepository'
import { StaffContact } from '../../../services/people/StaffContact'
import type { ReportNoteItem } from '../../../services/reports/ReportNotePage'
import { ReportRepository } from '../../../services/reports/ReportRepository'
import type { DraftLine, ReportDraft } from '../../../services/reports/reportDraft'
import { ListSearch } from '../../../state/ListSearch'
import { Loaded } from '../../../state/Loaded'
import { PagedList } from '../../../state/PagedList'
import type { Session } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { firstFilter, type ReportDocumentFilter, searchOf } from './documentFilter'
import { type FoundDocument, type ReportLine, withLineAt, withTicks } from './lines'

/** The logic of a new report: its recipients, its documents in their order, and a comment on each document. */
export class ReportComposeController extends StateController<ReportComposeState> {
  /**
   * The person's own leaders, to whom the report can go. Loading them also fills in the recipients of the latest
   * report.
   */
  readonly candidates = this.own(new Loaded((signal) => this.#loadRecipients(signal)))

  readonly documents = this.own(
    new PagedList<FoundDocument, FilteredSearchParams>({
      load: (page, search, signal) => this.#find(page, search, signal),
      idOf: ({ document }) => document.documentInStaffId || null,
    }),
  )
  readonly search = this.own(
    new ListSearch<ReportDocumentFilter>({
      filter: firstFilter(new DocumentStatusFilter()),
      ask: () => this.documents.load(this.#query()),
    }),
  )

  constructor(
    private readonly session: Session,
    private readonly reports = new ReportRepository(),
    private readonly people = new EmployeeRepository(),
    private readonly documentsOf = new DocumentRepository(),
    private readonly auth = new AuthRepository(),
  ) {
    super({
      step: 'recipients',
      leaders: [],
      receivers: [],
      reportDate: startOfDay(bankNow()),
      lines: [],
      lineQuery: '',
      onlyImportant: false,
    })
  }

  /** Called when the session has expired, with the state that the report had then. People check its recipients first. */
  restored = ({ leaders, receivers, reportDate, lines }: ReportComposeState) =>
    this.emit({ leaders, receivers, reportDate, lines })

  // ---- the recipients ----

  async #loadRecipients(signal: AbortSignal) {
    const [candidates, latest, catalog] = await Promise.all([
      this.people.getUsers(this.session.orgRoles.lstLeader, signal),
      this.reports.filterReportNotes(signal),
      statusFilters().get(),
    ])
    if (signal.aborted) return candidates
    this.search.changed({ filter: firstFilter(catalog) })
    // A restored report has its recipients.
    if (this.state.lines.length > 0) return candidates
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

  /** A leader who gets the report is removed from those who get a copy. */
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

  /** Only heads of units, and people who assist one of the person's own leaders, may get a copy. */
  async receiverAdded(person: StaffContact) {
    const { staffId } = person
    if (this.state.receivers.some((each) => each.staffId === staffId)) return
    const found = await lookUp(async () => {
      const roles = this.auth.userInfoDetail(staffId)
      const [[user], { lstLeader }] = await Promise.all([this.people.getUsers([staffId]), roles])
      if (!user) throw new Error(`Nobody has the number ${staffId}`)
      return { user, lstLeader }
    }, translate('error_data'))
    if (!found) return
    const { user, lstLeader } = found
    const { leaders, receivers } = this.state
    const isLeader = leaders.some(({ employeeId }) => employeeId === user.employeeId)
    const mayReceive =
      user.hasAnyRole([UserRoles.lddv, UserRoles.ttdv]) ||
      lstLeader.some((id) => this.session.orgRoles.lstLeader.includes(id))
    if (!isLeader && mayReceive) this.emit({ receivers: [...receivers, person] })
    else showErrorToast(translate(isLeader ? 'incorrect_receiver_report' : 'invalid_receiver_report'))
  }

  receiverRemoved(staffId: number) {
    this.emit({ receivers: this.state.receivers.filter((person) => person.staffId !== staffId) })
  }

  reportDateChanged(reportDate: Date) {
    this.emit({ reportDate })
  }

  // ---- the documents to choose from ----

  async documentsOpened() {
    await this.documents.show(this.#query())
  }

  #query(): FilteredSearchParams {
    const { keyword, filter } = this.search.state
    return searchOf(keyword, filter)
  }

  async #find(page: PageRequest, search: FilteredSearchParams, signal: AbortSignal) {
    const { rows, total } = await this.documentsOf.searchDocuments(page, search, signal)
    const ids = rows.map(({ documentId }) => documentId)
    const reported = await this.reports.findReportNotesByIds(ids, signal)
    const comments = new Map(reported.map(({ documentId, comment }) => [documentId, comment]))
    return {
      rows: rows.map((document) => ({ document, comment: comments.get(document.documentId) ?? null })),
      total,
    }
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

  /**
   * The comment and the mark that people gave each document. If they untick one by mistake, the next tick brings both
   * back.
   */
  readonly #written = new Map<number, Partial<ReportLine>>()
  #asWritten = (lines: readonly ReportLine[]) =>
    lines.map((line) => ({ ...line, ...this.#written.get(line.documentId) }))

  lineQueryChanged(lineQuery: string) {
    this.emit({ lineQuery })
  }

  // ---- the steps, and sending ----

  stepOpened(step: ReportStep) {
    this.emit({ step })
  }

  importanceChosen(onlyImportant: boolean) {
    this.emit({ onlyImportant })
  }

  /** Sends the report. Returns true if the bank has accepted it. */
  sendRequested = this.single(async () => {
    const { leaders, receivers, reportDate, lines } = this.state
    const report = {
      leaderIds: leaders.map(({ employeeId }) => employeeId),
      receiverIds: receivers.map(({ staffId }) => staffId),
      reportDate: formatDate('yyyy-MM-dd', reportDate),
      lines,
    }
    const { isDone } = await send(report, () => this.reports.saveReportNote(report), {
      success: translate('report_document_success'),
      failure: translate('report_document_failed'),
      count: (signal) => this.#countSent(report, signal),
      about: [
        formatDate('dd/MM/yyyy', reportDate),
        leaders.map(({ fullName }) => fullName).join(', '),
        lines.map(({ documentId }) => documentId).join(', '),
      ].join('\n'),
    })
    return isDone
  })

  /**
   * Counts how often the leaders have received all these lines. The bank adds a second report for the same day to the
   * first.
   */
  async #countSent({ leaderIds, lines }: ReportDraft, signal: AbortSignal) {
    const { employeeId } = this.session.user
    const reports = await this.reports.getSelectedLeaderReport(this.state.reportDate, signal)
    const counts = leaderIds.map(async (id) => {
      const reportId = reports.find(({ leaderId }) => leaderId === id)?.reportId
      const written = reportId ? await this.reports.getReportLines(reportId, signal) : []
      const isSame = (line: DraftLine) => (stored: ReportNoteItem) =>
        stored.creatorId === employeeId &&
        stored.documentId === line.documentId &&
        stored.isNote === line.isImportant &&
        sameWords(stored.commentContent, line.comment ?? '')
      return Math.min(...lines.map((line) => written.filter(isSame(line)).length))
    })
    return Math.min(...(await Promise.all(counts)))
  }
}

export interface ReportComposeState {
  readonly step: ReportStep
  readonly leaders: readonly UserInfo[]
  /** The people who get a copy. */
  readonly receivers: readonly StaffContact[]
  readonly reportDate: Date
  /** All lines, in the order of the report. */
  readonly lines: readonly ReportLine[]
  /** The search text for the lines. Only lines that contain it are shown. */
  readonly lineQuery: string
  /** Whether the last step only shows important lines. */
  readonly onlyImportant: boolean
}

/** Tablets don't have the step `lines`, because they show the lines beside the documents. */
export type ReportStep = 'recipients' | 'documents' | 'lines' | 'check'
