import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import type { BookingToOpen } from './BookingOpener'
import { MeetingBookingForm } from './MeetingBookingForm'

export const openBookingPage = (booking: BookingToOpen) =>
  navigation.openPage((close) => (
    <DetailPage title={translate('schedule_meeting')}>
      <MeetingBookingForm booking={booking} onDone={() => close()} />
    </DetailPage>
  ))
