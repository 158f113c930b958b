import { startOfDay } from 'date-fns'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'
import { MeetingsChanged } from '../MeetingsChanged'

export class RoomDayController extends StateController<{ readonly day: Date }> {
  readonly room = this.own(new Loaded((signal) => this.repository.getResourceDetail(this.roomId, signal)))
  readonly meetings = this.own(
    new Loaded((signal, day: Date) => this.repository.getByResourceAndDate(this.roomId, day, signal)),
  )

  constructor(
    readonly roomId: number,
    day: Date,
    private readonly repository = new MeetingRepository(),
  ) {
    super({ day: startOfDay(day) })
    this.own(eventBus.on(MeetingsChanged, ({ day }) => this.dayChosen(day ?? this.state.day)))
  }

  opened() {
    void this.room.load()
    void this.meetings.load(this.state.day)
  }

  dayChosen(chosen: Date) {
    const day = startOfDay(chosen)
    this.emit({ day })
    void this.meetings.load(day)
  }
}
