import { endOfISOWeek, isSameISOWeek, startOfISOWeek } from 'date-fns'
import { formatDate, tryParseDateTime } from '../../models/dates'
import { UserRoles } from '../../models/enumerations'
import { RemoteCaRepository } from '../../services/certificates/RemoteCaRepository'
import type { UserCaCertificates } from '../../services/certificates/UserCaCertificates'
import type { ApprovalChart } from '../../services/dashboard/ApprovalChart'
import { DashboardRepository } from '../../services/dashboard/DashboardRepository'
import { DocumentCountModel } from '../../services/dashboard/DocumentCountModel'
import { HomeRefreshed } from '../../services/dashboard/HomeRefreshed'
import type { PendingTextStats } from '../../services/dashboard/PendingTextStats'
import { periodOf } from '../../services/dashboard/periods'
import type { SlaChart } from '../../services/dashboard/SlaChart'
import type { SlaTextCounts } from '../../services/dashboard/SlaTextCounts'
import type { TextCounters } from '../../services/dashboard/TextCounters'
import { DocumentRepository } from '../../services/documents/DocumentRepository'
import { type CategoryReport, ReportEntry, type ReportToOpen } from '../../services/reports/ReportEntry'
import { VacationRepository } from '../../services/schedules/VacationRepository'
import { eventBus } from '../../state/EventBus'
import { type Session, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/**
 * The figures of the home page. All are asked for at once, and each comes or fails alone: one that fails keeps
 * its last value.
 */
export class HomeDashboardController extends StateController<HomeDashboardState> {
  static ofSession() {
    const session = SessionStore.current
    return session.keep(HomeDashboardController, () => new HomeDashboardController(session))
  }

  #isLoaded = false

  constructor(
    private readonly session: Session,
    private readonly dashboard = new DashboardRepository(),
    private readonly documents = new DocumentRepository(),
    private readonly vacations = new VacationRepository(),
    private readonly remoteCa = new RemoteCaRepository(),
  ) {
    super(firstState(session))
  }

  async homeOpened() {
    if (this.#isLoaded) return
    this.#isLoaded = true
    await this.#loadAll()
  }

  /** True when everything has come. */
  refreshRequested() {
    eventBus.fire(new HomeRefreshed())
    return this.#loadAll()
  }

  async #loadAll() {
    const loads = [
      ...this.#figures.map((load) => load()),
      this.slaTextPeriodChanged(1),
      this.slaPeriodChanged(1),
      this.#loadVacations(),
    ]
    return (await Promise.all(loads)).every((isThere) => isThere)
  }

  // ---- what the cards choose ----

  homeViewChanged(homeView: 1 | 2) {
    this.emit({ homeView })
  }

  /** Half-years: see `periodOf`. */
  slaTextPeriodChanged = this.#figure(async (signal, slaTextPeriod: number) => ({
    slaTextPeriod,
    slaTextCounts: await this.dashboard.getSlaCountText(periodOf(slaTextPeriod).year, signal),
  }))

  slaPeriodChanged = this.#figure(async (signal, slaPeriod: number) => ({
    slaPeriod,
    slaChart: await this.dashboard.getSla(periodOf(slaPeriod).year, signal),
  }))

  profileCountViewToggled(showsLeaderProfile: boolean) {
    this.emit({ showsLeaderProfile })
  }

  slaViewToggled(showsLeaderSla: boolean) {
    this.emit({ showsLeaderSla })
  }

  reportGroupingChanged(reportGrouping: ReportGrouping) {
    this.emit({ reportGrouping })
  }

  /** Until the new day's figures come there are none: those of another day would stand under a wrong date. */
  async homeReportDateChanged(reportDate: Date) {
    const { textGroups, organGroups } = this.state.reportEntry
    const reportEntry = new ReportEntry({
      textGroups: withoutCounts(textGroups),
      organGroups: withoutCounts(organGroups),
    })
    this.emit({ reportDate, isStartReportDate: false, reportEntry })
    await this.#loadReport(reportDate)
  }

  /** Any day of the week to count. */
  async weekSelected(weekDate: Date) {
    this.emit({ weekDate, ...noVacations })
    await this.#loadVacations()
  }

  /** On the tablet the report takes the place of the cards; null brings them back. */
  reportToggled(openReport: ReportToOpen | null) {
    this.emit({ openReport })
  }

  // ---- how it asks ----

  readonly #loadVacations = this.#figure(async (signal) => {
    // The service refuses everybody else, who have no such card.
    if (!this.session.canViewVacationWork) return {}
    const day = this.state.weekDate ?? new Date()
    const { total, create, update } = await this.vacations.count(
      startOfISOWeek(day),
      endOfISOWeek(day),
      signal,
    )
    const isNow = isSameISOWeek(day, new Date())
    return {
      vacationTotal: total ?? 0,
      vacationCreated: (isNow && create) || 0,
      vacationUpdated: (isNow && update) || 0,
    }
  })

  /** Of a day that has no groups the former ones stay, with nothing in them. */
  readonly #loadReport = this.#figure(
    async (signal, day: Date | null = null) => {
      const entry = await this.documents.getReportNoteCount(day && formatDate('yyyy-MM-dd', day), signal)
      if (!day) {
        const reportDate = tryParseDateTime(entry.reportDate)
        return { reportEntry: entry, reportDate, isStartReportDate: true, isReportLoaded: true }
      }
      const { textGroups, organGroups } = this.state.reportEntry
      return {
        isReportLoaded: true,
        reportEntry: entry.with({
          textGroups: entry.textGroups.length > 0 ? entry.textGroups : textGroups,
          organGroups: entry.organGroups.length > 0 ? entry.organGroups : organGroups,
        }),
      }
    },
    { isReportLoaded: true },
  )

  readonly #figures = [
    this.#figure(async (signal) => ({ textCounts: await this.dashboard.countTexts(signal) })),
    this.#figure(async (signal) => {
      const { roleLevel } = this.session
      if (roleLevel !== UserRoles.lddv && roleLevel !== UserRoles.tl) return {}
      const type = roleLevel === UserRoles.lddv ? 2 : 1
      return { supportTextCounts: await this.dashboard.countTextsSupport(type, signal) }
    }),
    this.#figure(
      async (signal) => {
        const { hasFlagAndList } = this.session.orgRoles
        return { forthcomingCount: await this.dashboard.countForthcoming(hasFlagAndList, signal) }
      },
      { forthcomingCount: 0 },
    ),
    this.#figure(
      async (signal) => ({
        certificates: await this.remoteCa.getCertificates(signal),
        areCertificatesLoaded: true,
      }),
      { areCertificatesLoaded: true },
    ),
    this.#figure(async (signal) => ({ documentCounts: await this.dashboard.countDocument(signal) })),
    this.#figure(async (signal) => ({ emptyMeetingCount: await this.dashboard.countEmptyMeeting(signal) })),
    this.#figure(async (signal) => ({ pendingTextStats: await this.dashboard.getPendingTextStats(signal) })),
    this.#figure(async (signal) => ({
      approvalChart: await this.dashboard.getChartApproval(periodOf(1), signal),
    })),
    () => this.#loadReport(),
  ]

  /** Only the newest answer counts. Gives whether it is there; a failure is nobody's to handle. */
  #figure<Given extends unknown[]>(
    load: (signal: AbortSignal, ...given: Given) => Promise<Partial<HomeDashboardState>>,
    whenFailed: Partial<HomeDashboardState> = {},
  ) {
    const ask = this.latest(async (signal, ...given: Given) => {
      const changes = await load(signal, ...given)
      if (!signal.aborted) this.emit(changes)
      return true
    })
    return (...given: Given) =>
      ask(...given).catch(() => {
        this.emit(whenFailed)
        return false
      })
  }
}

export interface HomeDashboardState {
  /** Which figures the signing card shows: 1 the assistant's, 2 the leader's. */
  readonly homeView: 1 | 2
  readonly textCounts: TextCounters | null
  readonly supportTextCounts: TextCounters | null
  readonly forthcomingCount: number
  readonly documentCounts: DocumentCountModel
  readonly emptyMeetingCount: number
  readonly certificates: UserCaCertificates | null
  /** Whether the first question about them has ended, in whichever way. */
  readonly areCertificatesLoaded: boolean
  // No card shows these two.
  readonly pendingTextStats: PendingTextStats | null
  readonly approvalChart: ApprovalChart | null

  /** The half-year of which `slaTextCounts` tells. */
  readonly slaTextPeriod: number
  readonly slaTextCounts: SlaTextCounts | null
  readonly showsLeaderProfile: boolean
  readonly slaPeriod: number
  readonly slaChart: SlaChart | null
  readonly showsLeaderSla: boolean

  /** Of `reportDate`; empty when nothing was reported. */
  readonly reportEntry: ReportEntry
  readonly reportDate: Date | null
  /** Until a day is chosen it is the latest one with a report. */
  readonly isStartReportDate: boolean
  /** Whether the first question about it has ended, in whichever way. */
  readonly isReportLoaded: boolean
  readonly reportGrouping: ReportGrouping
  readonly openReport: ReportToOpen | null

  /** Null for the present week. */
  readonly weekDate: Date | null
  readonly vacationTotal: number
  /** What is new or changed in the present week; of other weeks there is no news. */
  readonly vacationCreated: number
  readonly vacationUpdated: number
}

export type ReportGrouping = 'orgGroup' | 'textGroup'

const noVacations = { vacationTotal: 0, vacationCreated: 0, vacationUpdated: 0 }

const withoutCounts = (groups: readonly CategoryReport[]) =>
  groups.map((group) => group.with({ count: 0, countPercent: 0 }))

function firstState(session: Session): HomeDashboardState {
  const isAssistant = session.roleLevel === UserRoles.tl
  const onlyAssistsTgd = !session.isTgd && session.hasTgdLeader && !session.hasAssistants
  const showsLeader = !isAssistant && !onlyAssistsTgd
  return {
    homeView: session.roleLevel === UserRoles.lddv ? 2 : 1,
    textCounts: null,
    supportTextCounts: null,
    forthcomingCount: 0,
    documentCounts: new DocumentCountModel(),
    emptyMeetingCount: 0,
    certificates: null,
    areCertificatesLoaded: false,
    pendingTextStats: null,
    approvalChart: null,
    slaTextPeriod: 1,
    slaTextCounts: null,
    showsLeaderProfile: showsLeader,
    slaPeriod: 1,
    slaChart: null,
    showsLeaderSla: showsLeader,
    reportEntry: new ReportEntry(),
    reportDate: null,
    isStartReportDate: true,
    isReportLoaded: false,
    reportGrouping: 'orgGroup',
    openReport: null,
    weekDate: null,
    ...noVacations,
  }
}
