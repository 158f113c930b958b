import type { MissionListItem } from '../../../services/missions/MissionListItem'
import { MissionRepository } from '../../../services/missions/MissionRepository'
import {
  dayText,
  emptyFilter,
  type MissionKind,
  type MissionSearch,
} from '../../../services/missions/MissionSearch'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import type { MissionsToOpen } from '../../../services/missions/MissionsToOpen'
import { eventBus } from '../../../state/EventBus'
import { ListSearch } from '../../../state/ListSearch'
import { Loaded } from '../../../state/Loaded'
import { PagedList } from '../../../state/PagedList'
import { StateController } from '../../../state/StateController'
import { MissionSeen } from '../MissionSeen'
import { MissionsChanged } from '../MissionsChanged'

/**
 * The missions that the person's unit performs, and those that it has assigned to others. Each status has its own list.
 */
export class MissionListController extends StateController<MissionListState> {
  readonly missions = this.own(
    new PagedList<MissionListItem, MissionSearch>({
      load: (page, search, signal) => {
        // Also load the names of the statuses, but without waiting for them.
        void this.catalog.show()
        return this.repository.listMissions(page, search, signal)
      },
      idOf: ({ missionId }) => missionId,
      keyOf: ({ kind, status }) => listKey(kind, status),
    }),
  )
  readonly search = this.own(
    new ListSearch({
      filter: emptyFilter,
      ask: () => this.missions.load(this.#query),
      onAnother: () => this.missions.forgetOthers(),
    }),
  )
  readonly catalog = this.own(new Loaded((signal) => this.repository.getListFilter(signal)))

  constructor(
    opened?: MissionsToOpen,
    private readonly repository = new MissionRepository(),
  ) {
    super(stateFor(opened))
    this.search.changed({ filter: opened?.filter })
    this.own(eventBus.on(MissionsChanged, () => this.missions.outOfDate()))
    this.own(eventBus.on(MissionSeen, (seen) => this.#missionSeen(seen)))
  }

  listOpened() {
    void this.missions.show(this.#query)
  }

  /**
   * Called when people go to another page of the main screen. Clears the search, and the status and filter that another
   * screen has set.
   */
  listLeft() {
    if (this.state.isPreset) this.emit(stateFor())
    this.search.changed({ keyword: '', filter: emptyFilter })
  }

  kindSelected(kind: MissionKind) {
    this.search.typedCounts()
    this.emit({ kind })
    void this.missions.show(this.#query)
  }

  statusSelected(status: number) {
    this.search.typedCounts()
    this.emit({ statuses: { ...this.state.statuses, [this.state.kind]: status } })
    void this.missions.show(this.#query)
  }

  /** Called after a mission was assigned. Clears the search and shows the list that begins with the newest missions. */
  missionGiven() {
    this.search.changed({ keyword: '', filter: emptyFilter })
    this.emit({ kind: 'deliver', statuses: { ...this.state.statuses, deliver: MissionStatusTab.unClosed } })
    void this.missions.load(this.#query)
  }

  /**
   * Copies the state of the open mission to its row. While the list is loading this isn't needed: the new rows are just
   * as recent.
   */
  #missionSeen({ missionId, mission }: MissionSeen) {
    if (this.missions.state.status === 'loading') return
    this.missions.change(missionId, (row) =>
      row.with({
        status: mission.status ?? row.status,
        isTransferOrgPerform: mission.isTransferOrgPerform ?? row.isTransferOrgPerform,
        dateComplete: dayText(mission.dateComplete) ?? row.dateComplete,
        onTime: mission.onTime ?? row.onTime,
      }),
    )
  }

  get #query(): MissionSearch {
    const { kind, statuses } = this.state
    const { keyword, filter } = this.search.state
    return { kind, status: statuses[kind], keyword, filter }
  }
}

/** The key under which `missions` keeps the rows and the total of a status. */
export const listKey = (kind: MissionKind, status: number) => `${kind} ${status}`

function stateFor(opened?: MissionsToOpen): MissionListState {
  const { unClosed } = MissionStatusTab
  const statuses = { perform: unClosed, deliver: unClosed }
  if (!opened) return { kind: 'perform', statuses, isPreset: false }
  const { kind, presetTab } = opened
  return { kind, statuses: { ...statuses, [kind]: MissionStatusTab[presetTab] }, isPreset: true }
}

interface MissionListState {
  readonly kind: MissionKind
  readonly statuses: Readonly<Record<MissionKind, number>>
  /** Whether another screen has opened the list, with a status and a filter. */
  readonly isPreset: boolean
}
