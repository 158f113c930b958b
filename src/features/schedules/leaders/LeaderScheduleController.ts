import type { UserInfo } from '../../../models/UserInfo'
import { leaderScheduleAccess } from '../../../services/meetings/leaderScheduleAccess'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'

/** The leaders of the bank, or of the person's unit. */
export type LeaderKind = 'leaderBank' | 'leaderOrg'

/** Whose schedule can be looked up. On tablets the chosen leader's week stands beside the list. */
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

  /** For who needs to know which lists there are. */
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

  /** Begins again with the first leader, unless somebody is chosen meanwhile. */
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

/** The first one until somebody has chosen. */
export const chosenLeader = (leaders: readonly UserInfo[], id: number | null) =>
  leaders.find(({ employeeId }) => employeeId === id) ?? leaders[0]

interface LeaderScheduleState {
  /** Null until it is known whether the person may see the bank's leaders. */
  readonly kind: LeaderKind | null
  readonly keyword: string
  /** Null for the first one of the list. */
  readonly leaderId: number | null
  /** Counts them: each begins with the present week. */
  readonly choices: number
}
