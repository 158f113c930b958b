import { UserRoles } from '../../models/enumerations'
import type { UserInfo } from '../../models/UserInfo'
import type { Meeting } from '../../services/meetings/Meeting'

type Standing = Pick<Meeting, 'progressStatus'>

/** Over, refused or cancelled: nothing can be done with it any more. */
export const isMeetingMenuShown = ({ progressStatus }: Standing) => ![203, 300, 400].includes(progressStatus)

/** What has been approved, or has begun, is changed only by who keeps the schedule of meetings. */
export const canEditMeeting = (user: UserInfo, meeting: Standing) =>
  isMeetingMenuShown(meeting) &&
  (![200, 202].includes(meeting.progressStatus) || user.hasAnyRole([UserRoles.qllh]))

/** Dark enough to be read on its own light ground. */
export const meetingStatusColor = ({ progressStatus }: Standing) =>
  colors[progressStatus] ?? 'var(--slate-26)'

const colors: Readonly<Record<number, string>> = {
  100: 'var(--waiting)',
  200: 'color-mix(in srgb, var(--cyan-32) 75%, var(--black))',
  201: 'var(--blue-55)',
  202: 'var(--brand)',
}
