import { Save } from 'lucide-react'
import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { MeetingRoom } from '../../../services/meetings/MeetingRoom'
import { FormFields } from '../../../shared/forms/FormFields'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { askToLose } from '../../../ui_kit/navigator/askToLose'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { BookingFormController } from './BookingFormController'
import type { BookingToOpen } from './BookingOpener'
import { isComplete } from './draft'
import styles from './MeetingBookingForm.module.css'
import { meetingRows, memberRows, preparerRows } from './rows'

/** Books a room, or changes a meeting, which has to come first. */
export const MeetingBookingForm = ({ booking, ...form }: BookingFormProps & { booking: BookingToOpen }) =>
  'room' in booking ? (
    <Form {...form} make={() => new BookingFormController(booking.room, null, booking.day)} />
  ) : (
    <FormOfMeeting {...form} id={booking.meetingId} />
  )

interface BookingFormProps {
  onDone(): void
  /** Where it is no page of its own: what back does. */
  onLeave?(): void
}

function FormOfMeeting({ id, ...form }: BookingFormProps & { id: number }) {
  const meeting = useController(
    () => new Loaded((signal) => new MeetingRepository().getMeetingDetail(id, signal)),
    (meeting) => meeting.load(),
  )
  return (
    <LoadedView loaded={meeting}>
      {(meeting: Meeting) => (
        <Form
          {...form}
          make={() =>
            new BookingFormController(meeting.meetingResource ?? new MeetingRoom(), meeting, new Date())
          }
        />
      )}
    </LoadedView>
  )
}

function Form({ make, onDone, onLeave }: BookingFormProps & { make(): BookingFormController }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const booking = useController(make, (booking) => booking.opened())
  const { isRefused } = useControllerState(booking)
  const { values, isChanged } = useControllerState(booking.form)
  const { value: taken } = useControllerState(booking.taken)
  useUnsaved(isChanged)
  useBackStep(isChanged && onLeave !== undefined, () => askToLose({ leave: () => onLeave?.() }))

  const fields = { values, onChange: booking.changed }
  const [meeting, members] = [meetingRows(booking), memberRows(booking)]
  return (
    <>
      <FormBody>
        {isTablet ? (
          <div className={styles.columns}>
            <FormFields {...fields} rows={[...meeting, ...preparerRows]} />
            <FormFields {...fields} rows={members} />
          </div>
        ) : (
          <FormFields {...fields} rows={[...meeting, ...members, ...preparerRows]} />
        )}
      </FormBody>
      <DialogFooter>
        <div className={styles.button}>
          <PrimaryButton
            disabled={isRefused || taken === null || !isComplete(values)}
            onClick={async () => (await booking.confirmed()) && onDone()}
          >
            <Save size={20} aria-hidden />
            {t(booking.booked ? 'update' : 'confirm')}
          </PrimaryButton>
        </div>
      </DialogFooter>
    </>
  )
}
