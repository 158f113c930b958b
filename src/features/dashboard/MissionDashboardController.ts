import { startOfYear } from 'date-fns'
import { UserRoles } from '../../models/enumerations'
import { equal } from '../../models/equality'
import { DashboardRepository, type MissionQuery } from '../../services/dashboard/DashboardRepository'
import { HomeRefreshed } from '../../services/dashboard/HomeRefreshed'
import type { MissionType } from '../../services/missions/MissionCatalog'
import { MissionRepository } from '../../services/missions/MissionRepository'
import type { MissionsToOpen } from '../../services/missions/MissionsToOpen'
import { eventBus } from '../../state/EventBus'
import { Loaded } from '../../state/Loaded'
import { type Session, SessionStore } from '../../state/Session'
import { StateController } from '../../state/StateController'

/** How the missions of the person's unit get on, or those that it has assigned to others. */
export class MissionDashboardController extends StateController<MissionDashboardState> {
  static ofSession() {
    const session = SessionStore.current
    return session.keep(MissionDashboardController, () => new MissionDashboardController(session))
  }

  /** One type is counted at first, so nothing is before they are known. */
  readonly catalog = this.own(
    new Loaded(async (_, signal) => {
      const catalog = await this.missions.getListFilter(signal)
      this.#count(catalog.missionTypes.filter(({ missionTypeId }) => missionTypeId === usualType))
      return catalog
    }),
  )
  readonly counts = this.own(
    new Loaded(({ assignKind, counted }: Asked, signal) =>
      this.dashboard.getCountDashboardTask(counted, assignKind === 'deliver', signal),
    ),
  )
  readonly monthly = this.own(
    new Loaded(({ assignKind, counted }: Asked, signal) =>
      this.dashboard.getDataChartTaskMonthly(counted, assignKind === 'deliver', signal),
    ),
  )
  /** Of assigned missions only. */
  readonly byUnit = this.own(
    new Loaded(({ counted }: Asked, signal) => this.dashboard.getDataChartTaskOrg(counted, signal)),
  )

  constructor(
    { user, isTgd }: Session,
    private readonly dashboard = new DashboardRepository(),
    private readonly missions = new MissionRepository(),
  ) {
    const fromDate = startOfYear(new Date())
    const toDate = new Date()
    super({
      assignKind: isTgd || user.hasAnyRole([UserRoles.tl]) ? 'deliver' : 'perform',
      selectedTab: 'byMonth',
      fromDate,
      toDate,
      counted: { missionTypes: [], fromDate, toDate },
    })
    this.own(eventBus.on(HomeRefreshed, () => this.searchRequested()))
  }

  missionDashboardStarted() {
    void this.catalog.show()
  }

  /** Counts anew, between the days that are chosen by now. */
  searchRequested() {
    if (this.catalog.state.value) this.#count(this.state.counted.missionTypes)
    else void this.catalog.show()
  }

  /** A day alone counts nothing yet: the other one may be changed too. */
  daysChanged(days: Partial<Pick<MissionDashboardState, 'fromDate' | 'toDate'>>) {
    this.emit(days)
  }

  missionTypesChanged(missionTypes: readonly MissionType[]) {
    if (!equal(missionTypes, this.state.counted.missionTypes)) this.#count(missionTypes)
  }

  missionScopeSelected(assignKind: MissionsToOpen['kind']) {
    this.emit({ assignKind })
    this.searchRequested()
  }

  missionTabSelected(selectedTab: MissionDashboardState['selectedTab']) {
    this.emit({ selectedTab })
  }

  #count(missionTypes: readonly MissionType[]) {
    const { assignKind, fromDate, toDate } = this.state
    const asked = { assignKind, counted: { missionTypes, fromDate, toDate } }
    this.emit(asked)
    void this.counts.load(asked)
    void this.monthly.load(asked)
    if (assignKind === 'deliver') void this.byUnit.load(asked)
  }
}

/** The type that is counted at first. */
const usualType = 5

type Asked = Pick<MissionDashboardState, 'assignKind' | 'counted'>

export interface MissionDashboardState {
  readonly assignKind: MissionsToOpen['kind']
  readonly selectedTab: 'byMonth' | 'byUnit'
  readonly fromDate: Date
  readonly toDate: Date
  /** What the figures tell of. */
  readonly counted: MissionQuery
}
