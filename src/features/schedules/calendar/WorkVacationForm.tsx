import { startOfISOWeek } from 'date-fns'
import { formatDate } from '../../../models/dates'
import type { VacationWorkEntry } from '../../../services/schedules/VacationWork'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { useController, useControllerState } from '../../../state/hooks'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { FormButtons } from '../../../ui_kit/forms/FormButtons'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import {
  draftOf,
  type EntryDraft,
  emptyDraft,
  entryFaults,
  follow,
  isSavedAs,
  requestOf,
  warningAfter,
} from './draft'
import { entryRows } from './entryRows'
import { nameOf } from './rules'
import type { VacationWeekController } from './VacationWeekController'
import styles from './WorkVacationForm.module.css'

/** Opens the form for a new entry, or for a change of `entry`. */
export const openWorkVacationForm = (calendar: VacationWeekController, entry?: VacationWorkEntry) =>
  navigation.show((close) => <WorkVacationForm calendar={calendar} entry={entry} onDone={() => close()} />, {
    leaveBy: 'back',
  })

function WorkVacationForm({ calendar, entry, onDone }: WorkVacationFormProps) {
  const t = useTexts()
  const form = useController(
    () => new FormController(entry ? draftOf(entry) : emptyDraft, { follow, faultsOf: entryFaults }),
  )
  const { values, faults, isChanged } = useControllerState(form)
  useFormDraft(`schedule ${entry?.calendarVacationWorkId ?? ''}`, form)
  const change = (changes: Partial<EntryDraft>) => {
    form.changed(changes)
    const warning = warningAfter(changes, form.state.values)
    if (warning) showErrorToast(t(warning))
  }
  const confirm = async () => {
    if (!form.checked()) return
    if (entry) {
      const now = await calendar.entryNow(entry, values.startDate)
      if (!now || form.overtaken(draftOf(now))) return
    }
    if (await save(calendar, values, entry)) onDone()
  }
  return (
    <SheetOrDialog title={t(entry ? 'edit_schedule' : 'new_schedule')} height="fit-content" tabletWidth="70%">
      <FormBody>
        <p className={styles.note}>{t('note_work_vacation_schedule')}</p>
        <FormFields rows={entryRows(entry)} values={values} faults={faults} onChange={change} />
      </FormBody>
      <FormButtons
        isChanged={isChanged}
        cancelLabel={t('cancel_template')}
        confirmLabel={t('save')}
        onConfirm={confirm}
      />
    </SheetOrDialog>
  )
}

interface WorkVacationFormProps {
  calendar: VacationWeekController
  entry: VacationWorkEntry | undefined
  onDone(): void
}

function save(calendar: VacationWeekController, draft: EntryDraft, entry?: VacationWorkEntry) {
  const { vacations } = calendar
  const request = requestOf(draft, entry?.calendarVacationWorkId ?? null)
  const day = formatDate('dd/MM/yyyy', draft.startDate ?? new Date())
  return calendar.changeRequested(request, () => vacations.save(request), {
    success: translate(entry ? 'edit_schedule_work_vacation_success' : 'new_schedule_work_vacation_success'),
    failure: serviceWordsOr(entry ? 'edit_schedule_work_vacation_fail' : 'new_schedule_work_vacation_fail'),
    async isDone(signal) {
      const monday = startOfISOWeek(draft.startDate ?? new Date())
      return (await vacations.search(monday, '', signal)).some(isSavedAs(request))
    },
    about: entry ? nameOf(entry) : [draft.leader?.fullName, day, draft.content].join('\n'),
  })
}
