import type { Meeting } from '../../../services/meetings/Meeting'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { BookingOpener, type OpenBooking } from '../booking/BookingOpener'
import { MeetingDetailScreen } from './MeetingDetailScreen'

/**
 * Opens a meeting: a page on phones, a dialog on tablets. The dialog closes when people open the form to change the
 * meeting, and when they have cancelled it.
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
