import { X } from 'lucide-react'
import { useControllerState } from '../../../state/hooks'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { RoomToShow } from '../room/RoomDayScreen'
import type { MeetingRoomController } from './MeetingRoomController'
import { RoomCard } from './RoomCard'

/** The rooms of the day, or those that match the search. */
export function RoomAvailabilityList({ list, chosenId, onOpen }: RoomListProps) {
  const t = useTexts()
  const { day, search } = useControllerState(list)
  return (
    <LoadedView isPage loaded={list.rooms}>
      {(rooms) =>
        rooms.length === 0 ? (
          <EmptyDataView
            message={t('meeting_room_not_found')}
            action={
              search
                ? { label: t('clear_filter'), icon: X, run: () => list.searched({ search: null }) }
                : undefined
            }
          />
        ) : (
          rooms.map((availability, place) => {
            const { meetingResourceId: id, code } = availability.basicMeetingResourceDTO ?? {}
            return (
              <RoomCard
                key={id ?? `room ${place}`}
                availability={availability}
                day={day}
                isChosen={id === chosenId}
                onOpen={() => onOpen({ id: id ?? 0, code: code ?? '', day })}
              />
            )
          })
        )
      }
    </LoadedView>
  )
}

interface RoomListProps {
  list: MeetingRoomController
  /** The room that is open beside the list. */
  chosenId?: number | null | undefined
  onOpen(room: RoomToShow): void
}
