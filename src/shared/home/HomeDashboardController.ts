import { endOfISOWeek, isSameISOWeek, startOfISOWeek } from 'date-fns'
import { formatDate } from '../../models/dates'
import { UserRoles } from '../../models/enumerations'
import { RemoteCaRepository } from '../../services/certificates/RemoteCaRepository'
import { DashboardRepository } from '../../services/dashboard/DashboardRepository'
import { HomeRefreshed } from '../../services/dashboard/HomeRefreshed'
import { periodOf } from '../../services/dashboard/periods'
import { type CategoryReport, ReportEntry, type ReportToOpen } from '../../services/reports/ReportEntry'
import { ReportRepository } from '../../services/reports/ReportRepository'
import { VacationRepository } from '../../services/schedules/VacationRepository'
import { eventBus } from '../../state/EventBus'
import { Loaded } from '../../state/Loaded'
import { type Session, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** The figures of the home page, each of which comes or fails alone, and what its cards have chosen. */
export class HomeDashboardController extends StateController<HomeDashboardState> {
  static ofSession() {
    const session = SessionStore.current
    return session.keep(HomeDashboardController, () => new HomeDashboardController(session))
  }

  readonly textCounts = this.own(new Loaded((_, signal) => this.dashboard.countTexts(signal)))
  /** Of those whom the person assists, or who assist the person. */
  readonly supportTextCounts = this.own(
    new Loaded((_, signal) =>
      this.dashboard.countTextsSupport(this.session.roleLevel === UserRoles.lddv ? 2 : 1, signal),
    ),
  )
  readonly forthcomingCount = this.own(
    new Loaded((_, signal) => this.dashboard.countForthcoming(this.session.orgRoles.hasFlagAndList, signal)),
  )
  readonly documentCounts = this.own(new Loaded((_, signal) => this.dashboard.countDocument(signal)))
  readonly emptyMeetingCount = this.own(new Loaded((_, signal) => this.dashboard.countEmptyMeeting(signal)))
  readonly certificates = this.own(new Loaded((_, signal) => this.remoteCa.getCertificates(signal)))

  /** Of a half-year: see `periodOf`. */
  readonly slaTextCounts = this.own(
    new Loaded(async (period: number, signal) => {
      const counts = await this.dashboard.getSlaCountText(periodOf(period).year, signal)
      this.emit({ seesManagement: counts.isShown })
      return counts
    }),
  )
  readonly slaChart = this.own(
    new Loaded((period: number, signal) => this.dashboard.getSla(periodOf(period).year, signal)),
  )

  /** Of a day; null asks for the latest one with a report. */
  readonly report = this.own(
    new Loaded(async (day: Date | null, signal) => {
      const entry = await this.reports.getReportNoteCount(day && formatDate('yyyy-MM-dd', day), signal)
      this.#reported = entry.with({
        textGroups: groupsOf(entry.textGroups, this.#reported.textGroups),
        organGroups: groupsOf(entry.organGroups, this.#reported.organGroups),
      })
      return this.#reported
    }),
  )
  #reported = new ReportEntry()

  /** Of the week that begins on this Monday. What is new or changed is told of the present one only. */
  readonly vacations = this.own(
    new Loaded(async (monday: Date, signal) => {
      const { total, create, update } = await this.vacationsOf.count(monday, endOfISOWeek(monday), signal)
      const isNow = isSameISOWeek(monday, new Date())
      return { total: total ?? 0, created: (isNow && create) || 0, updated: (isNow && update) || 0 }
    }),
  )

  // No card shows these two.
  readonly pendingTextStats = this.own(new Loaded((_, signal) => this.dashboard.getPendingTextStats(signal)))
  readonly approvalChart = this.own(
    new Loaded((_, signal) => this.dashboard.getChartApproval(periodOf(1), signal)),
  )

  #isLoaded = false

  constructor(
    private readonly session: Session,
    private readonly dashboard = new DashboardRepository(),
    private readonly reports = new ReportRepository(),
    private readonly vacationsOf = new VacationRepository(),
    private readonly remoteCa = new RemoteCaRepository(),
  ) {
    super(firstState(session))
  }

  async homeOpened() {
    if (this.#isLoaded) return
    this.#isLoaded = true
    await this.#loadAll()
  }

  /** After another page, where the person has read, signed and reported. */
  homeShownAgain() {
    return Promise.all([...this.#loadCounts(), this.report.load(this.state.reportDay)])
  }

  /** For `useFailedLoad`: the tiles that show these figures don't ask again by themselves. */
  retry() {
    const counts = [this.textCounts, this.supportTextCounts, this.forthcomingCount, this.documentCounts]
    return Promise.all([...counts, this.vacations, this.slaTextCounts].map((figure) => figure.retry()))
  }

  /** True when everything has come. */
  refreshRequested() {
    eventBus.fire(new HomeRefreshed())
    return this.#loadAll()
  }

  async #loadAll() {
    const loads = [
      ...this.#loadCounts(),
      this.homeReportDateChanged(null),
      // The service refuses everybody else, who have no such card.
      this.session.canViewVacationWork ? this.weekSelected(this.state.weekDate) : true,
      this.certificates.load(),
      this.slaTextPeriodChanged(1),
      this.slaPeriodChanged(1),
      this.emptyMeetingCount.load(),
    ]
    const hasCome = (await Promise.all(loads)).every((isThere) => isThere)
    // A browser has six calls on their way at once: these hold up nobody.
    void this.pendingTextStats.load()
    void this.approvalChart.load()
    return hasCome
  }

  #loadCounts() {
    const { roleLevel } = this.session
    const hasOtherSide = roleLevel === UserRoles.lddv || roleLevel === UserRoles.tl
    return [
      this.textCounts.load(),
      hasOtherSide ? this.supportTextCounts.load() : true,
      this.forthcomingCount.load(),
      this.documentCounts.load(),
    ]
  }

  // ---- what the cards choose ----

  homeViewChanged(homeView: 1 | 2) {
    this.emit({ homeView })
  }

  slaTextPeriodChanged(slaTextPeriod: number) {
    this.emit({ slaTextPeriod })
    return this.slaTextCounts.load(slaTextPeriod)
  }

  slaPeriodChanged(slaPeriod: number) {
    this.emit({ slaPeriod })
    return this.slaChart.load(slaPeriod)
  }

  profileCountViewToggled(showsLeaderProfile: boolean) {
    this.emit({ showsLeaderProfile })
  }

  slaViewToggled(showsLeaderSla: boolean) {
    this.emit({ showsLeaderSla })
  }

  reportGroupingChanged(reportGrouping: ReportGrouping) {
    this.emit({ reportGrouping })
  }

  homeReportDateChanged(reportDay: Date | null) {
    this.emit({ reportDay })
    return this.report.load(reportDay)
  }

  /** Any day of the week to count; null for the present one. */
  weekSelected(weekDate: Date | null) {
    this.emit({ weekDate })
    return this.vacations.load(startOfISOWeek(weekDate ?? new Date()))
  }

  /** On the tablet the report takes the place of the cards; null brings them back. */
  reportToggled(openReport: ReportToOpen | null) {
    this.emit({ openReport })
  }
}

export interface HomeDashboardState {
  /** Which figures the signing card shows: 1 the assistant's, 2 the leader's. */
  readonly homeView: 1 | 2

  /** Whether the bank shows the person the figures of the management. */
  readonly seesManagement: boolean
  readonly slaTextPeriod: number
  readonly showsLeaderProfile: boolean
  readonly slaPeriod: number
  readonly showsLeaderSla: boolean

  /** Null until somebody chooses one: then it is the latest day with a report. */
  readonly reportDay: Date | null
  readonly reportGrouping: ReportGrouping
  readonly openReport: ReportToOpen | null

  /** Null for the present week. */
  readonly weekDate: Date | null
}

export type ReportGrouping = 'orgGroup' | 'textGroup'

/** A day that has no groups shows the former ones, with nothing in them. */
const groupsOf = (groups: readonly CategoryReport[], former: readonly CategoryReport[]) =>
  groups.length > 0 ? groups : former.map((group) => group.with({ count: 0, countPercent: 0 }))

function firstState(session: Session): HomeDashboardState {
  const isAssistant = session.roleLevel === UserRoles.tl
  const onlyAssistsTgd = !session.isTgd && session.hasTgdLeader && !session.hasAssistants
  const showsLeader = !isAssistant && !onlyAssistsTgd
  return {
    homeView: session.roleLevel === UserRoles.lddv ? 2 : 1,
    seesManagement: false,
    slaTextPeriod: 1,
    showsLeaderProfile: showsLeader,
    slaPeriod: 1,
    showsLeaderSla: showsLeader,
    reportDay: null,
    reportGrouping: 'orgGroup',
    openReport: null,
    weekDate: null,
  }
}
