import { startOfYear } from 'date-fns'
import { UserRoles } from '../../models/enumerations'
import { equal } from '../../models/equality'
import { DashboardRepository, type MissionQuery } from '../../services/dashboard/DashboardRepository'
import { HomeRefreshed } from '../../services/dashboard/HomeRefreshed'
import type { MissionType } from '../../services/missions/MissionCatalog'
import { MissionRepository } from '../../services/missions/MissionRepository'
import type {
  MissionStatistics,
  MonthlyStatistics,
  OrgPerformStatistics,
} from '../../services/missions/MissionStatistics'
import type { MissionsToOpen } from '../../services/missions/MissionsToOpen'
import { eventBus } from '../../state/EventBus'
import { type Session, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'
import { FiguresController } from './FiguresController'

/** How the missions of the person's unit get on, or those that it has assigned to others. */
export class MissionDashboardController extends StateController<MissionDashboardState> {
  static ofSession() {
    const session = SessionStore.current
    return session.keep(MissionDashboardController, () => new MissionDashboardController(session))
  }

  readonly counts = this.own(
    new FiguresController<MissionStatistics | null>(null, async (signal) =>
      this.dashboard.getCountDashboardTask(await this.#query(), this.#areAssigned, signal),
    ),
  )
  readonly monthly = this.own(
    new FiguresController<readonly MonthlyStatistics[]>([], async (signal) =>
      this.dashboard.getDataChartTaskMonthly(await this.#query(), this.#areAssigned, signal),
    ),
  )
  /** Missions that the unit performs itself have none. */
  readonly byUnit = this.own(
    new FiguresController<readonly OrgPerformStatistics[]>([], async (signal) =>
      this.#areAssigned ? this.dashboard.getDataChartTaskOrg(await this.#query(), signal) : [],
    ),
  )
  #isStarted = false
  #catalog: Promise<void> | null = null

  constructor(
    { user, isTgd }: Session,
    private readonly dashboard = new DashboardRepository(),
    private readonly missions = new MissionRepository(),
  ) {
    const fromDate = startOfYear(new Date())
    const toDate = new Date()
    super({
      allTypes: [],
      assignKind: isTgd || user.hasAnyRole([UserRoles.tl]) ? 'deliver' : 'perform',
      selectedTab: 'byMonth',
      fromDate,
      toDate,
      counted: { missionTypes: [], fromDate, toDate },
    })
    this.own(eventBus.on(HomeRefreshed, () => this.searchRequested()))
  }

  missionDashboardStarted() {
    if (this.#isStarted) return
    this.#isStarted = true
    this.searchRequested()
  }

  /** Counts anew, between the days that are chosen by now. */
  searchRequested(missionTypes = this.state.counted.missionTypes) {
    const { fromDate, toDate } = this.state
    this.emit({ counted: { missionTypes, fromDate, toDate } })
    void this.counts.load()
    void this.monthly.load()
    void this.byUnit.load()
  }

  /** A day alone counts nothing yet: the other one may be changed too. */
  daysChanged(days: Partial<Pick<MissionDashboardState, 'fromDate' | 'toDate'>>) {
    this.emit(days)
  }

  missionTypesChanged(missionTypes: readonly MissionType[]) {
    if (!equal(missionTypes, this.state.counted.missionTypes)) this.searchRequested(missionTypes)
  }

  missionScopeSelected(assignKind: MissionsToOpen['kind']) {
    this.emit({ assignKind })
    this.searchRequested()
  }

  missionTabSelected(selectedTab: MissionDashboardState['selectedTab']) {
    this.emit({ selectedTab })
  }

  get #areAssigned() {
    return this.state.assignKind === 'deliver'
  }

  /** The types are known when the catalogue has come. One that failed is asked for again the next time. */
  async #query() {
    this.#catalog ??= this.#loadCatalog().catch((error) => {
      this.#catalog = null
      throw error
    })
    await this.#catalog
    return this.state.counted
  }

  async #loadCatalog() {
    const { missionTypes: allTypes } = await this.missions.getListFilter(this.ending)
    const missionTypes = allTypes.filter(({ missionTypeId }) => missionTypeId === usualType)
    this.emit({ allTypes, counted: { ...this.state.counted, missionTypes } })
  }
}

/** The type that is counted at first. */
const usualType = 5

export interface MissionDashboardState {
  readonly allTypes: readonly MissionType[]
  readonly assignKind: MissionsToOpen['kind']
  readonly selectedTab: 'byMonth' | 'byUnit'
  readonly fromDate: Date
  readonly toDate: Date
  /** What the figures tell of. */
  readonly counted: MissionQuery
}
