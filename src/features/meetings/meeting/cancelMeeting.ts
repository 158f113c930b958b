import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { MeetingStatus } from '../../../services/meetings/MeetingStatus'
import { eventBus } from '../../../state/EventBus'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { askAboutMeeting } from '../askAboutMeeting'
import { draftOf, isAnother, nameOf } from '../booking/draft'
import { MeetingsChanged } from '../MeetingsChanged'

/** Returns true if the meeting was cancelled. */
export async function cancelMeeting(meeting: Meeting) {
  const { id } = meeting
  const booking = draftOf(meeting)
  const name = nameOf(booking)
  if (!(await askAboutMeeting('cancel', name))) return false
  const meetings = new MeetingRepository()
  const now = await lookUp(() => meetings.getMeetingDetail(id), translate('error_data'))
  if (!now) return false
  if (isAnother(now, meeting)) {
    // Name the new day and time, because the meeting may have left the list on the screen.
    showStatusToast('error', `${translate('changed_meanwhile')}\n${nameOf(draftOf(now))}`)
    eventBus.fire(new MeetingsChanged(null))
    return false
  }
  const { isDone } = await send({ meetingId: id }, () => meetings.cancelMeeting(id), {
    success: translate('cancel_schedule_success'),
    failure: translate('cancel_schedule_fail'),
    isDone: async (signal) =>
      (await meetings.getMeetingDetail(id, signal)).progressStatus === MeetingStatus.cancelled,
    changed: (kind) => eventBus.fire(new MeetingsChanged(kind === 'done' ? booking.day : null)),
    about: name,
  })
  return isDone
}
