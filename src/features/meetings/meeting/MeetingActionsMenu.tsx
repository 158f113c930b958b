import { CalendarX2, SquarePen } from 'lucide-react'
import { useContext } from 'react'
import type { Meeting } from '../../../services/meetings/Meeting'
import { SessionStore } from '../../../state/Session'
import type { Action } from '../../../ui_kit/actions/Action'
import { ActionMenu } from '../../../ui_kit/actions/ActionMenu'
import { BookingOpener, type OpenBooking } from '../booking/BookingOpener'
import { canChangeMeeting, canEditMeeting } from '../rules'
import { cancelMeeting } from './cancelMeeting'

/** The menu with the actions for a meeting. Hidden if the meeting is over, refused or cancelled. */
export const MeetingActionsMenu = ({ meeting, onCancelled }: MeetingActionsMenuProps) => (
  <ActionMenu isCompact actions={meetingActions(useContext(BookingOpener), onCancelled)} subject={meeting} />
)

interface MeetingActionsMenuProps {
  meeting: Meeting
  onCancelled?(): void
}

const meetingActions = (openBooking: OpenBooking, onCancelled?: () => void): readonly Action<Meeting>[] => [
  {
    key: 'edit',
    label: 'edit',
    icon: SquarePen,
    when: (meeting) => canEditMeeting(SessionStore.current.user, meeting),
    run: ({ id: meetingId }) => openBooking({ meetingId }),
  },
  {
    key: 'cancel',
    label: 'cancel_schedule_meeting',
    icon: CalendarX2,
    when: canChangeMeeting,
    run: async (meeting) => (await cancelMeeting(meeting)) && onCancelled?.(),
  },
]
