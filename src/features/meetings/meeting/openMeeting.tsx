import type { Meeting } from '../../../services/meetings/Meeting'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { BookingOpener, type OpenBooking } from '../booking/BookingOpener'
import { MeetingDetailScreen } from './MeetingDetailScreen'

/**
 * A page on phones. On tablets a dialog, which makes room for the form when the meeting is to be changed, and closes once
 * it is cancelled there.
 */
export function openMeeting(listed: Meeting, canAct: boolean, openBooking: OpenBooking) {
  const meeting = { listed, canAct }
  if (!isTabletLayout()) return navigation.openPage(() => <MeetingDetailScreen {...meeting} />)
  return navigation.show((close) => (
    <BookingOpener
      value={(booking) => {
        close()
        openBooking(booking)
      }}
    >
      <MeetingDetailScreen {...meeting} onCancelled={close} />
    </BookingOpener>
  ))
}
