import { startOfISOWeek } from 'date-fns'
import { Trash2 } from 'lucide-react'
import { useState } from 'react'
import { equal } from '../../../models/equality'
import type { VacationWorkEntry } from '../../../services/schedules/VacationWork'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { isBlank } from '../../../shared/forms/faults'
import { useDraft } from '../../../state/drafts'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { PictureMessage } from '../../../ui_kit/dialogs/PictureMessage'
import { FormDialog } from '../../../ui_kit/forms/FormDialog'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { draftOf } from './draft'
import { nameOf } from './rules'
import type { VacationWeekController } from './VacationWeekController'

export const deleteEntryWithReason = (calendar: VacationWeekController, entry: VacationWorkEntry) =>
  navigation.show((close) => <DeleteEntryDialog calendar={calendar} entry={entry} onDone={() => close()} />, {
    leaveBy: 'back',
  })

function DeleteEntryDialog({ calendar, entry: listed, onDone }: DeleteEntryDialogProps) {
  const t = useTexts()
  const [entry, setEntry] = useState(listed)
  const [values, setValues] = useState({ reason: '' })
  useDraft(`deleted schedule ${listed.calendarVacationWorkId}`, values.reason !== '' && values, setValues)
  /** Deletes the entry, but only if it is still as this dialog shows it. Somebody may have changed it. */
  const remove = async () => {
    const now = await calendar.entryNow(entry)
    if (now === undefined) return onDone()
    if (!now) return
    setEntry(now)
    if (!equal(draftOf(now), draftOf(entry))) return showErrorToast(t('changed_meanwhile'))
    if (await deleteEntry(calendar, entry, values.reason)) onDone()
  }
  return (
    <FormDialog
      title={t('delete_schedule')}
      isChanged={values.reason !== ''}
      cancelLabel={t('cancels')}
      confirmLabel={t('delete')}
      canConfirm={!isBlank(values.reason)}
      onConfirm={remove}
    >
      <PictureMessage icon={Trash2}>
        {t('note_delete_schedule')}
        <b>{nameOf(entry)}</b>
      </PictureMessage>
      <FormFields rows={rows} values={values} onChange={(changes) => setValues({ ...values, ...changes })} />
    </FormDialog>
  )
}

interface DeleteEntryDialogProps {
  calendar: VacationWeekController
  entry: VacationWorkEntry
  onDone(): void
}

const rows: readonly FormRow<{ reason: string }>[] = [
  {
    label: 'delete_reason',
    kind: 'text',
    key: 'reason',
    hint: 'text_input',
    lines: 3,
    maxLength: 1000,
    required: true,
  },
]

function deleteEntry(calendar: VacationWeekController, entry: VacationWorkEntry, reason: string) {
  const { vacations } = calendar
  const id = entry.calendarVacationWorkId ?? 0
  return calendar.changeRequested([id, reason], () => vacations.delete(id, reason), {
    success: translate('delete_schedule_work_vacation_success'),
    failure: serviceWordsOr('error_unknown'),
    async isDone(signal) {
      const entries = await vacations.search(startOfISOWeek(entry.startDate ?? new Date()), '', signal)
      return entries.every(({ calendarVacationWorkId }) => calendarVacationWorkId !== id)
    },
    about: nameOf(entry),
  })
}
