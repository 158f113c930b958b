import type { UserInfo } from '../../../models/UserInfo'
import { leaderScheduleAccess } from '../../../services/meetings/leaderScheduleAccess'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'

/** The leaders of the bank, or of the person's unit. */
export type LeaderKind = 'leaderBank' | 'leaderOrg'

/** The lists of leaders whose schedules people can see. On tablets the chosen leader's week is beside the list. */
export class LeaderScheduleController extends StateController<LeaderScheduleState> {
  readonly access = leaderScheduleAccess()
  readonly lists = {
    leaderBank: this.own(new Loaded((signal) => this.meetings.getManagers(2, signal))),
    leaderOrg: this.own(new Loaded((signal) => this.meetings.getManagers(1, signal))),
  }

  constructor(
    kind: LeaderKind | undefined,
    private readonly meetings = new MeetingRepository(),
  ) {
    super({ kind: kind ?? null, keyword: '', leaderId: null, choices: 0 })
  }

  /** Finds out which lists the person may see. If none is open yet, the first one opens. */
  accessRequested = this.single(async () => {
    await this.access.show()
    if (!this.state.kind) this.kindChosen(this.access.state.value ? 'leaderBank' : 'leaderOrg')
  })

  kindChosen(kind: LeaderKind) {
    this.#chosen({ kind, leaderId: null })
    void this.lists[kind].show()
  }

  leaderChosen({ employeeId: leaderId }: UserInfo) {
    this.#chosen({ leaderId })
  }

  /** Reloads the list and selects its first leader, unless people choose somebody meanwhile. */
  async listPulled(kind: LeaderKind) {
    const { choices } = this.state
    const hasCome = await this.lists[kind].load()
    if (hasCome && choices === this.state.choices) this.#chosen({ leaderId: null })
    return hasCome
  }

  keywordTyped(keyword: string) {
    this.emit({ keyword })
  }

  #chosen(changes: Partial<LeaderScheduleState>) {
    this.emit({ ...changes, choices: this.state.choices + 1 })
  }
}

/** Returns the chosen leader, by default the first one. */
export const chosenLeader = (leaders: readonly UserInfo[], id: number | null) =>
  leaders.find(({ employeeId }) => employeeId === id) ?? leaders[0]

interface LeaderScheduleState {
  /** Null until it is known whether the person may see the bank's leaders. */
  readonly kind: LeaderKind | null
  readonly keyword: string
  /** Null for the first leader in the list. */
  readonly leaderId: number | null
  /** The number of choices so far. Each new choice shows the present week. */
  readonly choices: number
}
