import { startOfDay } from 'date-fns'
import { bankNow } from '../../../models/dates'
import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import type { RoomAvailability } from '../../../services/meetings/RoomAvailability'
import { anyRoom, isDefault, type RoomSearchParams } from '../../../services/meetings/RoomSearchParams'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { StateController } from '../../../state/StateController'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import type { BookingToOpen } from '../booking/BookingOpener'
import { MeetingsChanged } from '../MeetingsChanged'

/** Holds the rooms of a day or of a search, and what the person has booked on that day. */
export class MeetingRoomController extends StateController<RoomsState> {
  readonly rooms = this.own(
    new Loaded((signal, { day, search }: Pick<RoomsState, 'day' | 'search'>) =>
      search
        ? this.meetings.searchAdvanced(day, search, signal)
        : this.meetings.getMeetingResources(day, signal),
    ),
  )
  readonly bookings = this.own(new Loaded((signal, day: Date) => this.meetings.getCreatedByMe(day, signal)))
  /** The services and the equipment that can be searched for. */
  readonly catalog = this.own(new Loaded((signal) => this.meetings.filterMeetings(signal)))

  constructor(private readonly meetings = new MeetingRepository()) {
    super({
      day: startOfDay(bankNow()),
      search: null,
      tab: 'rooms',
      roomId: null,
      meetingId: null,
      visits: 0,
      bookingKeyword: '',
      openPanel: null,
      booking: null,
    })
    this.own(
      eventBus.on(MeetingsChanged, ({ day }) =>
        day ? this.#meetingsChanged(startOfDay(day)) : this.opened(),
      ),
    )
  }

  opened() {
    const { day, search, tab } = this.state
    void this.rooms.load({ day, search })
    if (!search || tab === 'bookings') void this.bookings.load(day)
    void this.catalog.show()
  }

  dayChosen(day: Date) {
    this.searched({ day })
  }

  conditionsChanged(changes: Partial<RoomSearchParams>) {
    this.searched({ search: { ...(this.state.search ?? anyRoom), ...changes } })
  }

  /**
   * Loads the rooms that match `search`, or all rooms of the day if `search` is null. On tablets, a search for today
   * without conditions counts as null. Afterwards tablets show the first room or booking beside the list.
   */
  searched({
    day = this.state.day,
    search = this.state.search,
  }: Partial<Pick<RoomsState, 'day' | 'search'>>) {
    const isOfAll = search === null || (isTabletLayout() && isDefault(day, search))
    this.emit({
      day: startOfDay(day),
      search: isOfAll ? null : search,
      openPanel: null,
      roomId: null,
      meetingId: null,
    })
    this.opened()
  }

  tabChosen(tab: RoomsTab) {
    this.emit({ tab, openPanel: null })
    if (tab === 'bookings') void this.bookings.load(this.state.day)
  }

  roomChosen(roomId: number) {
    this.emit({ roomId, visits: this.state.visits + 1 })
  }

  meetingChosen(meetingId: number) {
    this.emit({ meetingId, visits: this.state.visits + 1 })
  }

  bookingKeywordTyped(bookingKeyword: string) {
    this.emit({ bookingKeyword })
  }

  async panelShown(openPanel: RoomsState['openPanel']) {
    if (openPanel) await this.catalogNeeded()
    this.emit({ openPanel })
  }

  /** Call this before the filter opens. Without the catalog, the filter has no services and no equipment. */
  async catalogNeeded() {
    if (!this.catalog.state.value) await whileBusy(() => this.catalog.show())
  }

  /** Opens the booking form. Null closes the form after a successful booking. */
  bookingOpened(booking: BookingToOpen | null) {
    this.emit({ booking })
  }

  /** Closes the booking form and reloads the rooms, because others may have booked one. */
  bookingLeft() {
    this.emit({ booking: null, visits: this.state.visits + 1 })
    this.opened()
  }

  /**
   * Reloads the lists. The room or meeting that the person has just booked or changed stays open, even if a search for
   * free times no longer finds the room.
   */
  #meetingsChanged(day: Date) {
    const { search, roomId, meetingId } = this.state
    const open = {
      roomId: chosenRoomId(this.rooms.state.value, roomId),
      meetingId: chosenMeeting(this.bookings.state.value, meetingId)?.id ?? null,
    }
    this.searched({ day, search: isTabletLayout() ? search : null })
    this.emit(open)
  }
}

export type RoomsTab = 'rooms' | 'bookings'

interface RoomsState {
  readonly day: Date
  readonly search: RoomSearchParams | null
  readonly tab: RoomsTab
  /** The room and the meeting that people have tapped, on tablets. Null if they haven't tapped any. */
  readonly roomId: number | null
  readonly meetingId: number | null
  /** Grows when people tap a room or meeting, or leave the booking form. The open room or meeting then reloads. */
  readonly visits: number
  readonly bookingKeyword: string
  /** The filter on tablets. "keyword" also puts the focus on its text field. */
  readonly openPanel: 'filter' | 'keyword' | null
  /** The booking whose form covers the page, on tablets. */
  readonly booking: BookingToOpen | null
}

/** Returns the room that tablets show beside the list: the tapped one, or the first. */
export const chosenRoomId = (rooms: readonly RoomAvailability[] | null, id: number | null) =>
  id ?? rooms?.[0]?.basicMeetingResourceDTO?.meetingResourceId ?? null

export const chosenMeeting = (bookings: readonly Meeting[] | null, id: number | null) =>
  bookings?.find((meeting) => meeting.id === id) ?? bookings?.[0]
