import type { FormRow } from '../../../shared/forms/FormRow'
import { PersonPicker } from '../../../shared/people/PersonPicker'
import { NumberStepperField } from '../../../ui_kit/fields/NumberStepperField'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { DayField } from '../DayField'
import { RoomOccupancyBar } from '../RoomOccupancyBar'
import { TimesField } from '../TimesField'
import type { BookingFormController } from './BookingFormController'
import type { BookingDraft } from './draft'
import styles from './MeetingBookingForm.module.css'

type Rows = readonly FormRow<BookingDraft>[]

export const meetingRows = (booking: BookingFormController): Rows => [
  {
    kind: 'own',
    label: 'meeting_room',
    draw: ({ values: { room } }) => (
      <p className={styles.room}>
        {/* Free rooms are shown with their code, booked ones only by name. */}
        {!booking.booked && `${room.code ?? 'N/A'} - `}
        {room.name ?? 'N/A'}
      </p>
    ),
  },
  {
    kind: 'text',
    key: 'title',
    label: 'title_meeting_room',
    hint: 'input_title_meeting',
    lines: 3,
    required: true,
  },
  {
    kind: 'own',
    label: 'room_booking_date',
    draw: ({ values }) => <DayField day={values.day} onChange={(day) => booking.dayChosen(day)} />,
  },
  {
    kind: 'own',
    label: 'start_end_time',
    required: true,
    draw: ({ values: { day, times }, onChange }) => (
      <LoadedView loaded={booking.taken}>
        {(taken) => (
          <div className={styles.times}>
            <TimesField day={day} times={times} taken={taken} onChange={(times) => onChange({ times })} />
            <RoomOccupancyBar day={day} taken={taken} chosen={times} />
          </div>
        )}
      </LoadedView>
    ),
  },
  {
    kind: 'own',
    label: 'president',
    required: true,
    draw: ({ values: { president }, onChange }) => (
      <PersonPicker
        isSingle
        hint={translate('choose_president')}
        chosen={president ? [president] : []}
        onChange={([president = null]) => onChange({ president })}
      />
    ),
  },
]

export const memberRows: Rows = [
  {
    kind: 'own',
    draw: ({ values, onChange }) => (
      <>
        <NumberStepperField
          label={translate('number')}
          unit={translate('participants')}
          value={values.sumParticipants}
          onChange={(sumParticipants) => onChange({ sumParticipants })}
        />
        <p className={styles.capacity}>
          {translate('max_scale')} {values.room.scale ?? 0} {translate('participants')}
        </p>
      </>
    ),
  },
  { kind: 'people', key: 'members', label: 'participating_member', hint: 'add_member', required: true },
]

export const preparerRows: Rows = [
  {
    kind: 'text',
    key: 'contact',
    label: 'preparer',
    hint: 'input_info_preparer',
    lines: 3,
    maxLength: 200,
    required: true,
  },
]
