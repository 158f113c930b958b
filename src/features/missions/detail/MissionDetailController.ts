import type { Outcome } from '../../../network/Outcome'
import type { MissionStatusOption } from '../../../services/missions/MissionCatalog'
import {
  Mission,
  type MissionActions,
  type MissionDetailTabs,
} from '../../../services/missions/MissionDetail'
import {
  type DetailTable,
  detailTables,
  MissionRepository,
} from '../../../services/missions/MissionRepository'
import type { SourceMapGroup } from '../../../services/missions/MissionSourceMap'
import { MissionsChanged } from '../../../services/missions/MissionsChanged'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { PagedList } from '../../../state/PagedList'
import { StateController } from '../../../state/StateController'

/** What the service knows of one mission. Another mission gets another controller, so that nothing can mix. */
export class MissionDetailController extends StateController<object> {
  /** Nothing can be said or done before all of it is there. */
  readonly facts = this.own(
    new Loaded(async (signal): Promise<MissionFacts> => {
      const [{ mission }, counts, actions, { listMissionStatus: statuses }] = await Promise.all([
        this.missions.getMissionDetail(this.id, signal),
        this.missions.getCountDetail(this.id, signal),
        this.missions.getActions(this.id, signal),
        this.missions.getListFilter(signal),
      ])
      return { mission: mission ?? new Mission(), counts, actions, statuses }
    }),
  )
  readonly reports = this.#table(detailTables.taskProgress, (report) => report.missionProcessId)
  readonly parts = this.#table(detailTables.subTaskProgress, () => null)
  readonly assignments = this.#table(detailTables.directAssign, (assignment) => assignment.id)
  readonly combinedUnits = this.#table(detailTables.coordinateUnit, (unit) => unit.orgCombinationId)
  /** They come all at once. */
  readonly origins = this.own(
    new PagedList<SourceMapGroup>({
      load: async (_page, _query, signal) => {
        const { groups } = await this.missions.getSourceMap(this.id, signal)
        const total = groups.reduce((sum, { texts, files }) => sum + texts.length + files.length, 0)
        return { rows: groups, total, hasMore: false }
      },
      idOf: ({ title }) => title,
    }),
  )
  readonly files = this.own(new Loaded((signal) => this.missions.getFilesAndReferences(this.id, signal)))

  constructor(
    readonly id: number,
    readonly missions = new MissionRepository(),
  ) {
    super({})
    this.own(eventBus.on(MissionsChanged, ({ missionId }) => missionId === id && this.reloadRequested()))
  }

  /** Asks again for what has been asked for. Gives true when the mission itself has come. */
  reloadRequested() {
    const { reports, parts, assignments, combinedUnits, origins, files } = this
    for (const list of [reports, parts, assignments, combinedUnits, origins]) void list.reload()
    if (files.state.status !== 'initial') void files.load()
    return this.facts.load()
  }

  /** Follows what somebody has sent. Gives true when the bank has it. */
  acted({ kind, isDone }: Outcome<unknown>) {
    if (isDone) eventBus.fire(new MissionsChanged(this.id))
    // It may have it all the same, or somebody else was first.
    else if (kind !== 'notSent') void this.reloadRequested()
    return isDone
  }

  #table<Row>(table: DetailTable<Row>, idOf: (row: Row) => number | null) {
    return this.own(
      new PagedList<Row>({
        load: (page, _query, signal) => this.missions.getDetailTable(table, this.id, page, signal),
        idOf,
      }),
    )
  }
}

export interface MissionFacts {
  readonly mission: Mission
  readonly counts: MissionDetailTabs
  readonly actions: MissionActions
  /** The names of the statuses. */
  readonly statuses: readonly MissionStatusOption[]
}
