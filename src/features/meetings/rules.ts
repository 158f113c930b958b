import { UserRoles } from '../../models/enumerations'
import type { UserInfo } from '../../models/UserInfo'
import type { Meeting } from '../../services/meetings/Meeting'
import { MeetingStatus } from '../../services/meetings/MeetingStatus'

const { toConfirm, approved, booked, confirmed, over, refused, cancelled } = MeetingStatus

type Standing = Pick<Meeting, 'progressStatus'>

/** It doesn't take place. */
export const isGivenUp = ({ progressStatus: status }: Standing) => status === refused || status === cancelled

/** Until it is over or given up. */
export const canChangeMeeting = (meeting: Standing) => meeting.progressStatus !== over && !isGivenUp(meeting)

/** What is approved or confirmed others may still cancel, but only who keeps the schedule of meetings edits it. */
export function canEditMeeting(user: UserInfo, meeting: Standing) {
  const isSettled = meeting.progressStatus === approved || meeting.progressStatus === confirmed
  return canChangeMeeting(meeting) && (!isSettled || user.hasAnyRole([UserRoles.qllh]))
}

/** Dark enough to be read on its own light ground. */
export const meetingStatusColor = ({ progressStatus }: Standing) =>
  colors[progressStatus] ?? 'var(--slate-26)'

const colors: Readonly<Record<number, string>> = {
  [toConfirm]: 'var(--waiting)',
  [approved]: 'color-mix(in srgb, var(--cyan-32) 75%, var(--black))',
  [booked]: 'var(--blue-55)',
  [confirmed]: 'var(--brand)',
}
