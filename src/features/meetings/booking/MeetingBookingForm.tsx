import { Save } from 'lucide-react'
import { formatDate } from '../../../models/dates'
import type { Meeting } from '../../../services/meetings/Meeting'
import { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { FormFields } from '../../../shared/forms/FormFields'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { ConfirmButton } from '../../../ui_kit/buttons/ConfirmButton'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { askToLose } from '../../../ui_kit/navigator/askToLose'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { canEditMeeting } from '../rules'
import { BookingFormController } from './BookingFormController'
import type { BookingToOpen } from './BookingOpener'
import { draftOf, isComplete, newDraft } from './draft'
import styles from './MeetingBookingForm.module.css'
import { meetingRows, memberRows, preparerRows } from './rows'

/** Books a room, or changes a meeting, which is loaded first. */
export const MeetingBookingForm = ({ booking, ...form }: BookingFormProps & { booking: BookingToOpen }) =>
  'room' in booking ? (
    <Form
      {...form}
      name={`booking ${booking.room.meetingResourceId} ${formatDate('yyyy-MM-dd', booking.day)}`}
      make={() =>
        new BookingFormController(newDraft(booking.room, booking.day, SessionStore.current.user), null)
      }
    />
  ) : (
    <FormOfMeeting {...form} id={booking.meetingId} />
  )

interface BookingFormProps {
  onDone(): void
  /** Called by "back" if the form isn't a page of its own. */
  onLeave?(): void
}

interface FormProps extends BookingFormProps {
  /** The name under which `useFormDraft` keeps the input. */
  name: string
  make(): BookingFormController
}

function FormOfMeeting({ id, ...form }: BookingFormProps & { id: number }) {
  const t = useTexts()
  const meeting = useController(
    () => new Loaded((signal) => new MeetingRepository().getMeetingDetail(id, signal)),
    (meeting) => meeting.load(),
  )
  return (
    <LoadedView isPage loaded={meeting}>
      {(meeting: Meeting) =>
        canEditMeeting(SessionStore.current.user, meeting) ? (
          <Form
            {...form}
            name={`meeting ${id}`}
            make={() => new BookingFormController(draftOf(meeting), meeting)}
          />
        ) : (
          // The list offered this change because it showed an older status.
          <EmptyDataView message={t('meeting_not_changeable')} detail={meeting.progressStatusMessage} />
        )
      }
    </LoadedView>
  )
}

function Form({ name, make, onDone, onLeave }: FormProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const booking = useController(make, (booking) => booking.opened())
  const { isRefused } = useControllerState(booking)
  const { values, isChanged } = useControllerState(booking.form)
  const { value: taken } = useControllerState(booking.taken)
  useFormDraft(name, booking.form, booking.restored)
  useUnsaved(isChanged)
  useBackStep(isChanged && onLeave !== undefined, () => askToLose({ leave: () => onLeave?.() }))

  const fields = { values, onChange: booking.changed }
  const meeting = meetingRows(booking)
  return (
    <>
      <FormBody>
        {isTablet ? (
          <div className={styles.columns}>
            <FormFields {...fields} rows={[...meeting, ...preparerRows]} />
            <FormFields {...fields} rows={memberRows} />
          </div>
        ) : (
          <FormFields {...fields} rows={[...meeting, ...memberRows, ...preparerRows]} />
        )}
      </FormBody>
      <DialogFooter>
        <div className={styles.button}>
          <ConfirmButton
            disabled={isRefused || taken === null || !isComplete(values)}
            onClick={async () => (await booking.confirmed()) && onDone()}
          >
            <Save size={20} aria-hidden />
            {t(booking.booked ? 'update' : 'confirm')}
          </ConfirmButton>
        </div>
      </DialogFooter>
    </>
  )
}
