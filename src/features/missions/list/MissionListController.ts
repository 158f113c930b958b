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

/** The missions of the person's unit, and those that it has given to others. Each status keeps a list of its own. */
export class MissionListController extends StateController<MissionListState> {
  readonly missions = this.own(
    new PagedList<MissionListItem, MissionSearch>({
      load: (page, search, signal) => {
        // Nobody waits for the names of the statuses.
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
      ask: () => this.missions.load(this.#question),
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
    void this.missions.show(this.#question)
  }

  /** For another page of the main screen: nothing stays of what was searched for, or of what opened it. */
  listLeft() {
    if (this.state.isPreset) this.emit(stateFor())
    this.search.changed({ keyword: '', filter: emptyFilter })
  }

  kindSelected(kind: MissionKind) {
    this.search.typedCounts()
    this.emit({ kind })
    void this.missions.show(this.#question)
  }

  statusSelected(status: number) {
    this.search.typedCounts()
    this.emit({ statuses: { ...this.state.statuses, [this.state.kind]: status } })
    void this.missions.show(this.#question)
  }

  /** The newest stand at the top of this list, whatever was shown or searched for before. */
  missionGiven() {
    this.search.changed({ keyword: '', filter: emptyFilter })
    this.emit({ kind: 'deliver', statuses: { ...this.state.statuses, deliver: MissionStatusTab.unClosed } })
    void this.missions.load(this.#question)
  }

  /** The row says what the open mission does. Rows on their way are as new as that. */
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

  get #question(): MissionSearch {
    const { kind, statuses } = this.state
    const { keyword, filter } = this.search.state
    return { kind, status: statuses[kind], keyword, filter }
  }
}

/** Under which the list keeps the rows and the total of a status. */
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
  /** The chosen one of each kind. */
  readonly statuses: Readonly<Record<MissionKind, number>>
  /** Another screen has opened it, with a status and a filter. */
  readonly isPreset: boolean
}
