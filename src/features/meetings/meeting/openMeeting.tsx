import type { Meeting } from '../../../services/meetings/Meeting'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { BookingOpener, type OpenBooking } from '../booking/BookingOpener'
import { MeetingDetailScreen } from './MeetingDetailScreen'

/** A page on phones. On tablets a dialog, which makes room for the form when the meeting is to be changed. */
export function openMeeting({ id, title }: Meeting, canAct: boolean, openBooking: OpenBooking) {
  const screen = <MeetingDetailScreen id={id} title={title ?? ''} canAct={canAct} />
  if (!isTabletLayout()) return navigation.openPage(() => screen)
  return navigation.show((close) => (
    <BookingOpener
      value={(booking) => {
        close()
        openBooking(booking)
      }}
    >
      {screen}
    </BookingOpener>
  ))
}
