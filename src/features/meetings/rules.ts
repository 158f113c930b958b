import { UserRoles } from '../../models/enumerations'
import type { UserInfo } from '../../models/UserInfo'
import type { Meeting } from '../../services/meetings/Meeting'
import { MeetingStatus } from '../../services/meetings/MeetingStatus'

const { toConfirm, approved, booked, confirmed, over, refused, cancelled } = MeetingStatus

type Standing = Pick<Meeting, 'progressStatus'>

/** Whether the meeting won't take place. */
export const isGivenUp = ({ progressStatus: status }: Standing) => status === refused || status === cancelled

export const canChangeMeeting = (meeting: Standing) => meeting.progressStatus !== over && !isGivenUp(meeting)

/**
 * Whether the person may edit the meeting. Once it is approved or confirmed, only people who manage the schedule of
 * meetings may. Others may still cancel it.
 */
export function canEditMeeting(user: UserInfo, meeting: Standing) {
  const isSettled = meeting.progressStatus === approved || meeting.progressStatus === confirmed
  return canChangeMeeting(meeting) && (!isSettled || user.hasAnyRole([UserRoles.qllh]))
}

/** Returns a colour that is dark enough for text on a light shade of the same colour. */
export const meetingStatusColor = ({ progressStatus }: Standing) =>
  colors[progressStatus] ?? 'var(--slate-26)'

const colors: Readonly<Record<number, string>> = {
  [toConfirm]: 'var(--waiting)',
  [approved]: 'color-mix(in srgb, var(--cyan-32) 75%, var(--black))',
  [booked]: 'var(--blue-55)',
  [confirmed]: 'var(--brand)',
}
