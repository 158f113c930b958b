import { startOfDay } from 'date-fns'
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

/** The rooms of a day, or those that were searched for, and what the person has booked on that day. */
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
      day: startOfDay(new Date()),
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
   * A null search shows all rooms of the day. On tablets so does one for nothing in particular. What is open beside the
   * list is chosen anew.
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

  /** Narrows what is shown already. */
  bookingKeywordTyped(bookingKeyword: string) {
    this.emit({ bookingKeyword })
  }

  async panelShown(openPanel: RoomsState['openPanel']) {
    if (openPanel) await this.catalogNeeded()
    this.emit({ openPanel })
  }

  /** Before the filter opens: without the catalog it has no services and no equipment. */
  async catalogNeeded() {
    if (!this.catalog.state.value) await whileBusy(() => this.catalog.show())
  }

  /** Null when the bank has it. */
  bookingOpened(booking: BookingToOpen | null) {
    this.emit({ booking })
  }

  /** Somebody else may have been faster. */
  bookingLeft() {
    this.emit({ booking: null, visits: this.state.visits + 1 })
    this.opened()
  }

  /**
   * What is open stays: it is what the person has just booked or changed. A room that was searched for by its free time
   * may have left the list by that.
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
  /** What was tapped in each tab of the tablet. */
  readonly roomId: number | null
  readonly meetingId: number | null
  /** Another one with each tap there, and after a booking that was left: what is open is asked for anew. */
  readonly visits: number
  readonly bookingKeyword: string
  /** The tablet's filter, with or without the keyboard. */
  readonly openPanel: 'filter' | 'keyword' | null
  /** In a form that lies over the tablet's page. */
  readonly booking: BookingToOpen | null
}

/** What the tablet shows beside the list: what was tapped there, or the first one. */
export const chosenRoomId = (rooms: readonly RoomAvailability[] | null, id: number | null) =>
  id ?? rooms?.[0]?.basicMeetingResourceDTO?.meetingResourceId ?? null

export const chosenMeeting = (bookings: readonly Meeting[] | null, id: number | null) =>
  bookings?.find((meeting) => meeting.id === id) ?? bookings?.[0]
