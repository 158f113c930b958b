import { tryParseDateTime } from '../../../models/dates'
import { UserRoles } from '../../../models/enumerations'
import { equal } from '../../../models/equality'
import type { PageRequest } from '../../../models/paging'
import type { UserInfo } from '../../../models/UserInfo'
import { unlessRefused } from '../../../network/unlessRefused'
import type { ReportFilter, ReportSearch, ReportToOpen } from '../../../services/reports/ReportEntry'
import { type ReportLeader, ReportNoteItem } from '../../../services/reports/ReportNotePage'
import { ReportRepository } from '../../../services/reports/ReportRepository'
import { ListSearch } from '../../../state/ListSearch'
import { PagedList } from '../../../state/PagedList'
import type { Session } from '../../../state/Session'
import { StateController } from '../../../state/StateController'

export class ReportCountsController extends StateController<ReportCountsState> {
  readonly lines = this.own(
    new PagedList<ReportNoteItem, ReportSearch>({
      load: (page, search, signal) => this.#load(page, search, signal),
      idOf: ({ documentReportNoteId }) => documentReportNoteId || null,
      keyOf,
    }),
  )
  readonly search: ListSearch<ReportFilter>
  readonly #openingDate: Date | null
  readonly #openingReportId: number | null
  #asked: Pick<ReportFilter, 'date' | 'leaderId'> | null = null

  constructor(
    { report, onlyImportant = false, textGroup = null, organGroup = null, reportId = null }: ReportToOpen,
    private readonly repository = new ReportRepository(),
  ) {
    super({ leaders: [], leader: null, recipients: [] })
    this.#openingDate = tryParseDateTime(report.reportDate)
    this.#openingReportId = reportId
    const filter: ReportFilter = {
      date: this.#openingDate,
      leaderId: null,
      onlyImportant,
      textGroupId: textGroup?.id ?? null,
      organGroupId: organGroup?.id ?? null,
    }
    this.search = this.own(new ListSearch({ filter, ask: () => this.#ask() }))
  }

  /** The key under which `lines` keeps the total of the present search, for all lines or the important ones. */
  keyOf(onlyImportant: boolean) {
    return keyOf({ ...this.#query, onlyImportant })
  }

  async #ask() {
    const { date, leaderId } = this.#query
    const isSameReport = equal({ date, leaderId }, this.#asked)
    this.#asked = { date, leaderId }
    // Clear the leader, so that nobody can write a direction to the old report while the new one is loading.
    if (!isSameReport) this.emit({ leader: null, recipients: [] })
    return this.lines.load(this.#query)
  }

  get #query(): ReportSearch {
    const { keyword, filter } = this.search.state
    return { ...filter, keyword }
  }

  async #load(page: PageRequest, search: ReportSearch, signal: AbortSignal) {
    if (page.page === 0) await this.#findLeader(search, signal)
    const { leader } = this.state
    if (!leader?.reportId) return { rows: [], total: 0 }
    const { listReport, employeeTo } = await this.repository.getReportNoteList(
      page,
      { ...search, reportId: leader.reportId },
      signal,
    )
    if (!signal.aborted) this.emit({ recipients: employeeTo })
    const { content, totalElements } = listReport
    return {
      rows: ReportNoteItem.listFromJson(content),
      total: totalElements,
      hasMore: (page.page + 1) * page.size < totalElements,
    }
  }

  /**
   * Finds the leader whose report is shown: the chosen one, or else the one of the opened report, or else the first.
   */
  async #findLeader({ date, leaderId }: ReportSearch, signal: AbortSignal) {
    const leaders = date ? await this.#findLeaders(date, signal) : []
    if (signal.aborted) return
    const leader =
      leaders.find((each) => each.leaderId === leaderId) ??
      leaders.find(({ reportId }) => reportId === this.#openingReportId) ??
      leaders[0] ??
      null
    this.emit({ leaders, leader, recipients: [] })
  }

  /**
   * Days other than the opened one may have no report. The service then refuses the call, and this returns no leaders.
   */
  #findLeaders(date: Date, signal: AbortSignal) {
    const asked = this.repository.getSelectedLeaderReport(date, signal)
    return equal(date, this.#openingDate) ? asked : unlessRefused(asked, [])
  }
}

const keyOf = (search: ReportSearch) => JSON.stringify(search)

/** Whether the person is the leader whose report is shown. Only they may write directions. */
export const isOwnReport = ({ leader }: ReportCountsState, { roleLevel, user }: Session) =>
  roleLevel === UserRoles.lddv && leader?.leaderId === user.employeeId

export interface ReportCountsState {
  readonly leaders: readonly ReportLeader[]
  /** The leader whose report is shown. */
  readonly leader: ReportLeader | null
  readonly recipients: readonly UserInfo[]
}
