import { addDays } from 'date-fns'
import { Plus } from 'lucide-react'
import { useContext } from 'react'
import { useController, useControllerState } from '../../../state/hooks'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { TurnBar } from '../../../ui_kit/dates/TurnBar'
import { WeekStripCalendar } from '../../../ui_kit/dates/WeekStripCalendar'
import { DetailPage } from '../../../ui_kit/dialogs/DetailPage'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { Place } from '../../../ui_kit/navigator/Place'
import { usePageShown } from '../../../ui_kit/navigator/usePageShown'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { BookingOpener } from '../booking/BookingOpener'
import { formatDayLabel } from '../formatDayLabel'
import { MeetingCard } from '../meeting/MeetingCard'
import { openMeeting } from '../meeting/openMeeting'
import { RoomDayController } from './RoomDayController'
import styles from './RoomDayScreen.module.css'
import { RoomDetailPanel } from './RoomDetailPanel'

/** A room with its meetings on a day, and a button to book it. It is a page, or beside the list of rooms. */
export function RoomDayScreen({ id, code, day: firstDay }: RoomToShow) {
  const t = useTexts()
  const controller = useController(
    () => new RoomDayController(id, firstDay),
    (controller) => controller.opened(),
  )
  const { day } = useControllerState(controller)
  const { value: room } = useControllerState(controller.room)
  const { value: meetings } = useControllerState(controller.meetings)
  const { isBesideList } = useContext(Place)
  usePageShown(() => controller.dayChosen(day))
  const openBooking = useContext(BookingOpener)
  const book = () => room && openBooking({ room, day })
  // On a day without meetings, the empty list has a button for booking.
  const canAdd = room !== null && Boolean(meetings?.length)
  return (
    <DetailPage
      title={room?.code ?? code}
      button={canAdd && <IconButton icon={Plus} label={t('add_schedule_meeting')} onClick={book} />}
    >
      <div className={styles.content}>
        <LoadedView loaded={controller.room}>{(room) => <RoomDetailPanel room={room} />}</LoadedView>
        <div className={styles.days}>
          {isBesideList ? (
            <WeekStripCalendar selectedDay={day} onDaySelected={(day) => controller.dayChosen(day)} />
          ) : (
            <TurnBar by="day" onTurn={(days) => controller.dayChosen(addDays(day, days))}>
              {formatDayLabel(day)}
            </TurnBar>
          )}
        </div>
        <LoadedView loaded={controller.meetings}>
          {(meetings) =>
            meetings.length === 0 ? (
              <EmptyDataView
                message={t('empty_meeting_follow_date')}
                action={room ? { label: t('add_schedule_meeting'), run: book } : undefined}
              />
            ) : (
              <div className={styles.meetings}>
                {meetings.map((meeting) => (
                  <MeetingCard
                    key={meeting.id}
                    isOfRoom
                    meeting={meeting}
                    onOpen={() => openMeeting(meeting, meeting.isEditable, openBooking)}
                  />
                ))}
              </div>
            )
          }
        </LoadedView>
        {isBesideList && canAdd && (
          <div className={styles.add}>
            <PrimaryButton onClick={book}>
              <Plus size={20} aria-hidden />
              {t('add_schedule')}
            </PrimaryButton>
          </div>
        )}
      </div>
    </DetailPage>
  )
}

export interface RoomToShow {
  readonly id: number
  /** Shown until the room has loaded. */
  readonly code: string
  readonly day: Date
}
