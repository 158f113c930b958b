import { endOfISOWeek, startOfISOWeek } from 'date-fns'
import { bankNow } from '../../../models/dates'
import type { UserInfo } from '../../../models/UserInfo'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'

/** The meetings of one leader, week by week. */
export class LeaderWeekController extends StateController<LeaderWeekState> {
  readonly meetings = this.own(
    new Loaded((signal, { leaderId, monday }: WeekOfLeader) =>
      this.repository.getManagerMeetings([leaderId], monday, endOfISOWeek(monday), signal),
    ),
  )

  constructor(
    leader: UserInfo,
    private readonly repository = new MeetingRepository(),
  ) {
    super({ leader, day: bankNow() })
  }

  /** Loads the week of this day, unless it is already there. */
  dayChosen(day: Date) {
    this.emit({ day })
    return this.meetings.show(this.#shown)
  }

  /** Loads the same week for another leader. */
  leaderChosen(leader: UserInfo) {
    this.emit({ leader })
    return this.weekRequested()
  }

  presentWeekRequested() {
    this.emit({ day: bankNow() })
    return this.weekRequested()
  }

  weekRequested() {
    return this.meetings.load(this.#shown)
  }

  get #shown(): WeekOfLeader {
    const { leader, day } = this.state
    return { leaderId: leader.employeeId, monday: startOfISOWeek(day) }
  }
}

interface LeaderWeekState {
  readonly leader: UserInfo
  /** The chosen day. Its week is on the screen. */
  readonly day: Date
}

interface WeekOfLeader {
  readonly leaderId: number
  readonly monday: Date
}
