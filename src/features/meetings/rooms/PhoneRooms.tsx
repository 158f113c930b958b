import { useContext } from 'react'
import type { Meeting } from '../../../services/meetings/Meeting'
import { chooseFilter } from '../../../shared/filters/FilterSheet'
import { useControllerState } from '../../../state/hooks'
import { FilterButton } from '../../../ui_kit/buttons/FilterButton'
import { WeekStripCalendar } from '../../../ui_kit/dates/WeekStripCalendar'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { FailedPart } from '../../../ui_kit/lists/FailedPart'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useFailedLoad } from '../../../ui_kit/lists/useFailedLoad'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { BookingOpener } from '../booking/BookingOpener'
import { MeetingCard } from '../meeting/MeetingCard'
import { openMeeting } from '../meeting/openMeeting'
import { RoomDayScreen } from '../room/RoomDayScreen'
import type { MeetingRoomController } from './MeetingRoomController'
import styles from './PhoneRooms.module.css'
import { RoomAvailabilityList } from './RoomAvailabilityList'
import { filterInForce, roomFilter, searchFor } from './roomFilter'

/** The rooms of a day below the person's bookings, or only the bookings. */
export function PhoneRooms({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  const { day, search, tab } = useControllerState(list)
  const { value: rooms } = useControllerState(list.rooms)
  const isOfRooms = tab === 'rooms'
  useBackStep(!isOfRooms, () => list.tabChosen('rooms'))
  const openFilter = async () => {
    await list.catalogNeeded()
    const filter = roomFilter(list)
    const chosen = await chooseFilter(filter, filterInForce(list), 'back')
    if (chosen) searchFor(list, chosen, filter)
  }
  return (
    <DetailPage
      title={t(isOfRooms ? 'list_meeting_room' : 'meeting_room_you_booked')}
      button={isOfRooms && <FilterButton look="plain" isInForce={search !== null} onClick={openFilter} />}
    >
      <div className={styles.days}>
        <WeekStripCalendar selectedDay={day} onDaySelected={(chosen) => list.dayChosen(chosen)} />
      </div>
      {/* With this key, each tab begins at its top. */}
      <div key={tab} className={styles.content}>
        {isOfRooms ? (
          <>
            {search === null && <BookedMeetingsStrip list={list} />}
            {Boolean(rooms?.length) && <h2>{t('list')}</h2>}
            <RoomAvailabilityList
              list={list}
              onOpen={(room) => navigation.openPage(() => <RoomDayScreen {...room} />)}
            />
          </>
        ) : (
          <Bookings list={list} />
        )}
      </div>
    </DetailPage>
  )
}

/** The person's bookings, at the top of the page. Hidden if there are none. */
function BookedMeetingsStrip({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  const { status: statusOfRooms } = useControllerState(list.rooms)
  const { status, value: bookings } = useControllerState(list.bookings)
  const retry = useFailedLoad(list.bookings, status === 'failed' && bookings !== null)
  if (!bookings) {
    // If the rooms couldn't be loaded either, their list shows the message.
    return status === 'failed' && statusOfRooms !== 'failed' && <FailedPart onRetry={retry} />
  }
  if (bookings.length === 0) return null
  return (
    <section>
      <header className={styles.heading}>
        <h2>{t('meeting_room_you_booked')}</h2>
        <button type="button" onClick={() => list.tabChosen('bookings')}>
          {t('view_more')}
        </button>
      </header>
      <div className={styles.strip}>
        <BookingCards bookings={bookings} />
      </div>
    </section>
  )
}

function Bookings({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  return (
    <LoadedView isPage loaded={list.bookings}>
      {(bookings) =>
        bookings.length === 0 ? (
          <EmptyDataView message={t('empty_meeting_follow_date')} />
        ) : (
          <BookingCards bookings={bookings} />
        )
      }
    </LoadedView>
  )
}

function BookingCards({ bookings }: { bookings: readonly Meeting[] }) {
  const openBooking = useContext(BookingOpener)
  return bookings.map((meeting) => (
    <MeetingCard key={meeting.id} meeting={meeting} onOpen={() => openMeeting(meeting, true, openBooking)} />
  ))
}
