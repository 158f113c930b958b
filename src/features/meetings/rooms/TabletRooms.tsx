import { Search } from 'lucide-react'
import type { KeyboardEvent, ReactNode } from 'react'
import type { Meeting } from '../../../services/meetings/Meeting'
import { useControllerState } from '../../../state/hooks'
import { FilterButton } from '../../../ui_kit/buttons/FilterButton'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { TapField } from '../../../ui_kit/fields/TapField'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { moveByArrowKey } from '../../../ui_kit/lists/rowFocus'
import { Visits } from '../../../ui_kit/navigator/Place'
import { ListWithDetail } from '../../../ui_kit/panes/ListWithDetail'
import { NothingChosen } from '../../../ui_kit/panes/NothingChosen'
import { ListTitle } from '../../../ui_kit/search/ListHeader'
import { ChoiceStrip } from '../../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { DayField } from '../DayField'
import { MeetingCard } from '../meeting/MeetingCard'
import { MeetingDetailScreen } from '../meeting/MeetingDetailScreen'
import { RoomDayScreen } from '../room/RoomDayScreen'
import { RoomHead } from '../room/RoomHead'
import { ActiveSearchConditionsRow } from './ActiveSearchConditionsRow'
import {
  chosenMeeting,
  chosenRoomId,
  type MeetingRoomController,
  type RoomsTab,
} from './MeetingRoomController'
import { RoomAvailabilityList } from './RoomAvailabilityList'
import { RoomFilterPanel } from './RoomFilterPanel'
import styles from './TabletRooms.module.css'

/** The rooms or the person's bookings, with the chosen one beside the list. */
export function TabletRooms({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  const { tab, openPanel, visits } = useControllerState(list)
  const isOfRooms = tab === 'rooms'
  return (
    <ListWithDetail
      label={t('list_meeting_room')}
      panel={openPanel && <RoomFilterPanel list={list} />}
      detail={
        <Visits value={visits}>
          {isOfRooms ? <ChosenRoom list={list} /> : <ChosenMeeting list={list} />}
        </Visits>
      }
    >
      <header className={styles.header}>
        <ListTitle title={t('list_meeting_room')} />
      </header>
      <ChoiceStrip
        look="tabs"
        label={t('list_meeting_room')}
        choices={tabs.map(({ label }, id) => ({ id, label: t(label) }))}
        chosenId={tabs.findIndex(({ value }) => value === tab)}
        onChoose={(id) => list.tabChosen(tabs[id]?.value ?? 'rooms')}
      />
      {isOfRooms ? <Rooms list={list} /> : <Bookings list={list} />}
    </ListWithDetail>
  )
}

const tabs = [
  { value: 'rooms', label: 'list_room' },
  { value: 'bookings', label: 'meeting_room_you_booked' },
] as const satisfies readonly { value: RoomsTab; label: string }[]

function Rooms({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  const { day, search, roomId } = useControllerState(list)
  const { value: rooms } = useControllerState(list.rooms)
  return (
    <>
      <div className={styles.search}>
        <TapField
          label={t('list_room')}
          value={search?.codeOrNameMeeting ?? ''}
          placeholder={t('input_code_name_room')}
          icon={Search}
          onTap={() => list.panelShown('keyword')}
          onClear={() => list.conditionsChanged({ codeOrNameMeeting: '' })}
        />
        <div className={styles.day}>
          <DayField day={day} onChange={(chosen) => list.dayChosen(chosen)} />
          <FilterButton isInForce={search !== null} onClick={() => list.panelShown('filter')} />
        </div>
        <ActiveSearchConditionsRow list={list} />
      </div>
      <Cards>
        <RoomAvailabilityList
          list={list}
          chosenId={chosenRoomId(rooms, roomId)}
          onOpen={({ id }) => list.roomChosen(id)}
        />
      </Cards>
    </>
  )
}

function Bookings({ list }: { list: MeetingRoomController }) {
  const t = useTexts()
  const { day, meetingId, bookingKeyword } = useControllerState(list)
  const { value: bookings } = useControllerState(list.bookings)
  const chosen = chosenMeeting(bookings, meetingId)
  return (
    <>
      <div className={styles.search}>
        <AppTextField
          hint={t('input_code_name_room')}
          searchIcon="start"
          value={bookingKeyword}
          onChange={(text) => list.bookingKeywordTyped(text)}
        />
        <DayField day={day} onChange={(chosen) => list.dayChosen(chosen)} />
      </div>
      <Cards>
        <LoadedView isPage loaded={list.bookings}>
          {(bookings) => {
            const shown = bookings.filter((meeting) => isNamed(meeting, bookingKeyword))
            if (shown.length === 0) return <EmptyDataView message={t('meeting_room_not_found')} />
            return shown.map((meeting) => (
              <MeetingCard
                key={meeting.id}
                meeting={meeting}
                isChosen={meeting === chosen}
                onOpen={() => list.meetingChosen(meeting.id)}
              />
            ))
          }}
        </LoadedView>
      </Cards>
    </>
  )
}

/** The arrow keys move from card to card, as in other lists. */
function Cards({ children }: { children: ReactNode }) {
  const press = (event: KeyboardEvent) =>
    moveByArrowKey(
      event,
      [...event.currentTarget.children].find((card) => card.contains(event.target as Element)),
    )
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys are pressed in its cards
    <div className={styles.cards} onKeyDown={press}>
      {children}
    </div>
  )
}

const isNamed = ({ code, name }: Meeting, keyword: string) =>
  [code, name].some((text) => (text ?? '').toLowerCase().includes(keyword.toLowerCase()))

function ChosenRoom({ list }: { list: MeetingRoomController }) {
  const { day, roomId } = useControllerState(list)
  const { status, value: rooms } = useControllerState(list.rooms)
  const id = chosenRoomId(rooms, roomId)
  if (id !== null) return <RoomDayScreen key={`${id} ${Number(day)}`} id={id} code="" day={day} />
  return <NothingChosen status={status} />
}

function ChosenMeeting({ list }: { list: MeetingRoomController }) {
  const { meetingId } = useControllerState(list)
  const { status, value: bookings } = useControllerState(list.bookings)
  const meeting = chosenMeeting(bookings, meetingId)
  if (!meeting) return <NothingChosen status={status} />
  return (
    <div key={meeting.id} className={styles.meeting}>
      {meeting.meetingResourceId > 0 && <RoomHead id={meeting.meetingResourceId} />}
      <MeetingDetailScreen listed={meeting} canAct />
    </div>
  )
}
