import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { MeetingsChanged } from '../MeetingsChanged'

/** One meeting, as the bank has it now. */
export class MeetingDetailController extends Loaded<Meeting> {
  constructor(id: number, meetings = new MeetingRepository()) {
    super((signal) => meetings.getMeetingDetail(id, signal))
    this.own(eventBus.on(MeetingsChanged, () => void this.load()))
  }

  /** The list from which it is opened may be older: then it asks anew, too, once for each change. */
  async opened(listed: Meeting) {
    const { progressStatus } = this.state.value ?? listed
    const hasCome = await this.load()
    if (hasCome && this.state.value?.progressStatus !== progressStatus)
      eventBus.fire(new MeetingsChanged(null))
  }
}
