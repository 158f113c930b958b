import { isSameDay, startOfDay } from 'date-fns'
import type { Outcome } from '../../../network/Outcome'
import type { Meeting } from '../../../services/meetings/Meeting'
import type { MeetingBookingRequest } from '../../../services/meetings/MeetingBookingRequest'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import type { MeetingRoom } from '../../../services/meetings/MeetingRoom'
import { FormController } from '../../../shared/forms/FormController'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { clashes } from '../../../ui_kit/times/timeRanges'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { askAboutMeeting } from '../askAboutMeeting'
import { MeetingsChanged } from '../MeetingsChanged'
import { rangeOn } from '../rangeOn'
import { type BookingDraft, bookingRequest, draftOf, isBookedAs, newDraft, takenByOthers } from './draft'

/** A room that is being booked, or a meeting that is being changed. */
export class BookingFormController extends StateController<BookingState> {
  readonly form: FormController<BookingDraft>
  /** What others have of the room on the day that is chosen. */
  readonly taken = this.own(
    new Loaded(async (signal, day: Date) =>
      takenByOthers(await this.meetings.getTimeMeeting(this.roomId, day, signal), this.booked),
    ),
  )

  constructor(
    readonly room: MeetingRoom,
    /** Null for a new meeting, which is then to be on this day. */
    readonly booked: Meeting | null,
    day: Date,
    private readonly meetings = new MeetingRepository(),
  ) {
    super({ isRefused: false })
    const draft = booked ? draftOf(booked) : newDraft(day, SessionStore.current.user)
    this.form = this.own(new FormController(draft))
  }

  opened() {
    return this.taken.load(this.form.state.values.day)
  }

  changed = (changes: Partial<BookingDraft>) => {
    this.form.changed(changes)
    this.emit({ isRefused: false })
  }

  /** Another day has other times that are free. */
  dayChosen(day: Date) {
    if (isSameDay(day, this.form.state.values.day)) return
    this.changed({ day: startOfDay(day), times: null })
    void this.opened()
  }

  /** Gives true when the bank has it. */
  confirmed = this.single(async () => {
    const { values: draft } = this.form.state
    const range = rangeOn(draft.day, draft.times)
    if (range && clashes(range, this.taken.state.value ?? [])) {
      this.emit({ isRefused: true })
      showStatusToast('error', translate('selected_time_exists'))
      return false
    }
    if (this.booked && !(await askAboutMeeting('update'))) return false

    const request = bookingRequest(draft, this.roomId, this.booked?.id ?? null)
    const { kind, isDone } = await this.#send(request, draft.day)
    if (kind === 'refused') {
      this.emit({ isRefused: true })
      // Somebody was faster.
      void this.opened()
    }
    return isDone
  })

  #send(request: MeetingBookingRequest, day: Date) {
    const { meetingId, title } = request
    const isBooked = isBookedAs(request)
    const told = {
      about: title,
      changed: (kind: Outcome['kind']) => eventBus.fire(new MeetingsChanged(kind === 'done' ? day : null)),
    }
    return meetingId === null
      ? send(request, () => this.meetings.bookMeeting(request), {
          ...told,
          success: translate('create_schedule_success'),
          failure: serviceWordsOr('create_schedule_fail'),
          isDone: async (signal) => (await this.meetings.getCreatedByMe(day, signal)).some(isBooked),
        })
      : send(request, () => this.meetings.editMeeting(request), {
          ...told,
          success: translate('edit_schedule_success'),
          failure: serviceWordsOr('edit_schedule_fail'),
          isDone: async (signal) => isBooked(await this.meetings.getMeetingDetail(meetingId, signal)),
        })
  }

  get roomId() {
    return this.booked?.meetingResourceId ?? this.room.meetingResourceId ?? 0
  }
}

interface BookingState {
  /** By the bank, or because others have the time: nothing goes out before something is changed. */
  readonly isRefused: boolean
}
