import { parseDateTimeOrNow } from '../../../models/dates'
import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { eventBus } from '../../../state/EventBus'
import { send } from '../../../ui_kit/busy/send'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { askAboutMeeting } from '../askAboutMeeting'
import { MeetingsChanged } from '../MeetingsChanged'

/** Gives true when it is cancelled. */
export async function cancelMeeting({ id, title, startTime }: Meeting) {
  if (!(await askAboutMeeting('cancel'))) return false
  const meetings = new MeetingRepository()
  const day = parseDateTimeOrNow(startTime) as Date
  const { isDone } = await send({ meetingId: id }, () => meetings.cancelMeeting(id), {
    success: translate('cancel_schedule_success'),
    failure: translate('cancel_schedule_fail'),
    isDone: async (signal) => (await meetings.getMeetingDetail(id, signal)).progressStatus === 400,
    changed: (kind) => eventBus.fire(new MeetingsChanged(kind === 'done' ? day : null)),
    about: title ?? '',
  })
  return isDone
}
