import { useController, useControllerState } from '../../../state/hooks'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { BookingOpener, type BookingToOpen } from '../booking/BookingOpener'
import { MeetingBookingForm } from '../booking/MeetingBookingForm'
import { MeetingRoomController } from './MeetingRoomController'
import styles from './MeetingRoomListScreen.module.css'
import { PhoneRooms } from './PhoneRooms'
import { TabletRooms } from './TabletRooms'

/** The meeting rooms. On tablets the booking form covers them, and stays open while people visit other pages. */
export function MeetingRoomListScreen() {
  const list = useController(
    () => new MeetingRoomController(),
    (list) => list.opened(),
  )
  const isTablet = useLayout() === 'tablet'
  usePageShown(() => list.opened())
  const { booking } = useControllerState(list)
  return (
    <div className={styles.page}>
      <div className={styles.rooms} inert={booking !== null}>
        {isTablet ? (
          <BookingOpener value={(booking) => list.bookingOpened(booking)}>
            <TabletRooms list={list} />
          </BookingOpener>
        ) : (
          <PhoneRooms list={list} />
        )}
      </div>
      {booking && (
        <BookingOverRooms
          booking={booking}
          onDone={() => list.bookingOpened(null)}
          onLeave={() => list.bookingLeft()}
        />
      )}
    </div>
  )
}

function BookingOverRooms(form: { booking: BookingToOpen; onDone(): void; onLeave(): void }) {
  const t = useTexts()
  useBackStep(true, form.onLeave)
  return (
    <main className={styles.booking}>
      <PageTitleBar title={t('schedule_meeting')} />
      <MeetingBookingForm {...form} />
    </main>
  )
}
