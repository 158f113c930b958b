import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { MeetingsChanged } from '../MeetingsChanged'

/** Loads a meeting, and reloads it whenever any meeting has changed. */
export class MeetingDetailController extends Loaded<Meeting> {
  constructor(id: number, meetings = new MeetingRepository()) {
    super((signal) => meetings.getMeetingDetail(id, signal))
    this.own(eventBus.on(MeetingsChanged, () => void this.load()))
  }

  /** Loads the meeting. If its status has changed, the list is out of date and reloads, too. */
  async opened(listed: Meeting) {
    const { progressStatus } = this.state.value ?? listed
    const hasCome = await this.load()
    if (hasCome && this.state.value?.progressStatus !== progressStatus)
      eventBus.fire(new MeetingsChanged(null))
  }
}
