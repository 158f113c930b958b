import { isSameDay, startOfDay } from 'date-fns'
import type { Outcome } from '../../../network/Outcome'
import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { FormController } from '../../../shared/forms/FormController'
import { eventBus } from '../../../state/EventBus'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { StateController } from '../../../state/StateController'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { clashes } from '../../../ui_kit/times/timeRanges'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { askAboutMeeting } from '../askAboutMeeting'
import { MeetingsChanged } from '../MeetingsChanged'
import { rangeOn } from '../rangeOn'
import { canEditMeeting } from '../rules'
import {
  type BookingDraft,
  bookingRequest,
  draftOf,
  isBookedAs,
  keptOf,
  nameOf,
  takenByOthers,
} from './draft'

/** Holds the form that books a room or changes a meeting. */
export class BookingFormController extends StateController<BookingState> {
  readonly form: FormController<BookingDraft>
  /** The times when others have the room on the chosen day. */
  readonly taken = this.own(
    new Loaded(async (signal, { roomId, day }: { roomId: number; day: Date }) => {
      // Load the meeting, too, because its own time counts as free, and somebody may have moved it.
      const [taken, meeting] = await Promise.all([
        this.meetings.getTimeMeeting(roomId, day, signal),
        this.booked && this.meetings.getMeetingDetail(this.booked.id, signal),
      ])
      return takenByOthers(taken, meeting)
    }),
  )

  constructor(
    draft: BookingDraft,
    /** Null for a new meeting. */
    readonly booked: Meeting | null,
    private readonly meetings = new MeetingRepository(),
  ) {
    super({ isRefused: false })
    this.form = this.own(new FormController(draft))
  }

  opened() {
    const { room, day } = this.form.state.values
    return this.taken.load({ roomId: room.meetingResourceId ?? 0, day })
  }

  changed = (changes: Partial<BookingDraft>) => {
    this.form.changed(changes)
    this.emit({ isRefused: false })
  }

  restored = (changes: Partial<BookingDraft>) => {
    this.form.restored(changes)
    void this.opened()
  }

  /** Changes the day and clears the times, because they may be taken on the new day. */
  dayChosen(day: Date) {
    if (isSameDay(day, this.form.state.values.day)) return
    this.changed({ day: startOfDay(day), times: null })
    void this.opened()
  }

  /** Sends the booking. Returns true if the bank has accepted it. */
  confirmed = this.single(async () => {
    const { values: draft } = this.form.state
    const range = rangeOn(draft.day, draft.times)
    if (range && clashes(range, this.taken.state.value ?? [])) {
      this.#refused(translate('selected_time_exists'))
      return false
    }
    if (this.booked && !(await askAboutMeeting('update'))) return false
    if (this.booked && !(await this.#isUpToDate(this.booked))) return false
    const { kind, isDone } = await this.#send(draft)
    if (kind === 'refused') {
      this.emit({ isRefused: true })
      // Reload the taken times, because others may have booked this one.
      void this.opened()
    }
    return isDone
  })

  /** Whether nobody else has changed, approved or cancelled the meeting while the form was open. */
  async #isUpToDate({ id }: Meeting) {
    const now = await lookUp(() => this.meetings.getMeetingDetail(id), translate('error_data'))
    if (!now) return false
    if (!canEditMeeting(SessionStore.current.user, now)) {
      this.#refused(`${translate('meeting_not_changeable')}\n${now.progressStatusMessage}`)
      eventBus.fire(new MeetingsChanged(null))
      return false
    }
    if (!this.form.overtaken(draftOf(now), keptOf)) return true
    void this.opened()
    return false
  }

  #refused(message: string) {
    this.emit({ isRefused: true })
    showStatusToast('error', message)
  }

  #send(draft: BookingDraft) {
    const { booked } = this
    const request = bookingRequest(draft, booked?.id ?? null)
    const isBooked = isBookedAs(draft)
    const changed = (kind: Outcome['kind']) =>
      eventBus.fire(new MeetingsChanged(kind === 'done' ? draft.day : null))
    return booked
      ? send(request, () => this.meetings.editMeeting(request), {
          success: translate('edit_schedule_success'),
          failure: serviceWordsOr('edit_schedule_fail'),
          isDone: async (signal) => isBooked(await this.meetings.getMeetingDetail(booked.id, signal)),
          changed,
          about: nameOf(draftOf(booked)),
        })
      : send(request, () => this.meetings.bookMeeting(request), {
          success: translate('create_schedule_success'),
          failure: serviceWordsOr('create_schedule_fail'),
          isDone: async (signal) => (await this.meetings.getCreatedByMe(draft.day, signal)).some(isBooked),
          changed,
          about: nameOf(draft),
        })
  }
}

interface BookingState {
  /** Whether the bank has refused the booking, or the time is taken. Nothing can be sent until the form has changed. */
  readonly isRefused: boolean
}
