import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { MeetingStatus } from '../../../services/meetings/MeetingStatus'
import { eventBus } from '../../../state/EventBus'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { askAboutMeeting } from '../askAboutMeeting'
import { draftOf, nameOf } from '../booking/draft'
import { MeetingsChanged } from '../MeetingsChanged'

/** Gives true when it is cancelled. */
export async function cancelMeeting(meeting: Meeting) {
  if (!(await askAboutMeeting('cancel'))) return false
  const meetings = new MeetingRepository()
  const { id } = meeting
  const booking = draftOf(meeting)
  const { isDone } = await send({ meetingId: id }, () => meetings.cancelMeeting(id), {
    success: translate('cancel_schedule_success'),
    failure: translate('cancel_schedule_fail'),
    isDone: async (signal) =>
      (await meetings.getMeetingDetail(id, signal)).progressStatus === MeetingStatus.cancelled,
    changed: (kind) => eventBus.fire(new MeetingsChanged(kind === 'done' ? booking.day : null)),
    about: nameOf(booking),
  })
  return isDone
}
