import { startOfYear } from 'date-fns'
import { bankNow } from '../../models/dates'
import { UserRoles } from '../../models/enumerations'
import { equal } from '../../models/equality'
import { DashboardRepository, type MissionQuery } from '../../services/dashboard/DashboardRepository'
import type { MissionType } from '../../services/missions/MissionCatalog'
import { MissionRepository } from '../../services/missions/MissionRepository'
import type { MissionKind } from '../../services/missions/MissionSearch'
import { Loaded } from '../../state/Loaded'
import { perSession, type Session } from '../../state/Session'
import { StateController } from '../../state/StateController'

export const missionDashboard = perSession((session) => new MissionDashboardController(session))

/** Counts the missions of the person's unit, or those that it has assigned to others. */
export class MissionDashboardController extends StateController<MissionDashboardState> {
  /** The mission types. They load before the figures, because the first figures are for one type only. */
  readonly catalog = this.own(
    new Loaded(async (signal) => {
      const catalog = await this.missions.getListFilter(signal)
      void this.#count(catalog.missionTypes.filter(({ missionTypeId }) => missionTypeId === typeCountedFirst))
      return catalog
    }),
  )
  readonly counts = this.own(
    new Loaded((signal, { assignKind, counted }: Asked) =>
      this.dashboard.getCountDashboardTask(counted, assignKind === 'deliver', signal),
    ),
  )
  readonly monthly = this.own(
    new Loaded((signal, { assignKind, counted }: Asked) =>
      this.dashboard.getDataChartTaskMonthly(counted, assignKind === 'deliver', signal),
    ),
  )
  /** The figures of each unit. They exist only for missions that were assigned to others. */
  readonly byUnit = this.own(
    new Loaded((signal, { counted }: Asked) => this.dashboard.getDataChartTaskOrg(counted, signal)),
  )

  constructor(
    { user, isTgd }: Session,
    private readonly dashboard = new DashboardRepository(),
    private readonly missions = new MissionRepository(),
  ) {
    const toDate = bankNow()
    const fromDate = startOfYear(toDate)
    super({
      assignKind: isTgd || user.hasAnyRole([UserRoles.tl]) ? 'deliver' : 'perform',
      selectedTab: 'byMonth',
      fromDate,
      toDate,
      counted: { missionTypes: [], fromDate, toDate },
    })
  }

  /** Loads the figures for the chosen days. */
  searchRequested() {
    return this.catalog.state.value ? this.#count(this.state.counted.missionTypes) : this.catalog.show()
  }

  /** Doesn't load the figures yet, because people may want to change both days. */
  daysChanged(days: Partial<Pick<MissionDashboardState, 'fromDate' | 'toDate'>>) {
    this.emit(days)
  }

  missionTypesChanged(missionTypes: readonly MissionType[]) {
    if (!equal(missionTypes, this.state.counted.missionTypes)) void this.#count(missionTypes)
  }

  missionScopeSelected(assignKind: MissionKind) {
    this.emit({ assignKind })
    void this.searchRequested()
  }

  missionTabSelected(selectedTab: MissionDashboardState['selectedTab']) {
    this.emit({ selectedTab })
  }

  async #count(missionTypes: readonly MissionType[]) {
    const { assignKind, fromDate, toDate } = this.state
    const asked = { assignKind, counted: { missionTypes, fromDate, toDate } }
    this.emit(asked)
    const answers = await Promise.all([
      this.counts.load(asked),
      this.monthly.load(asked),
      assignKind === 'deliver' ? this.byUnit.load(asked) : true,
    ])
    return !answers.includes(false)
  }
}

const typeCountedFirst = 5

type Asked = Pick<MissionDashboardState, 'assignKind' | 'counted'>

export interface MissionDashboardState {
  readonly assignKind: MissionKind
  readonly selectedTab: 'byMonth' | 'byUnit'
  readonly fromDate: Date
  readonly toDate: Date
  /** The query for which the figures were loaded. */
  readonly counted: MissionQuery
}
