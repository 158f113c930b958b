import { formatDate } from '../../../models/dates'
import type { VacationWorkEntry } from '../../../services/schedules/VacationWork'
import type { FormRow, OwnField } from '../../../shared/forms/FormRow'
import { CalendarDateField } from '../../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../../ui_kit/dates/pickDate'
import { SelectField } from '../../../ui_kit/dropdowns/SelectField'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { areDaysReversed, areTimesReversed, type EntryDraft } from './draft'
import { inOneLine } from './rules'
import styles from './WorkVacationForm.module.css'

/** The fields of the form. The leader can only be chosen for a new entry. */
export const entryRows = (entry?: VacationWorkEntry): readonly FormRow<EntryDraft>[] => [
  entry
    ? { label: 'boss', kind: 'own', draw: () => <LeaderOfEntry entry={entry} /> }
    : { label: 'boss', kind: 'person', key: 'leader', hint: 'input_leader', required: true },
  {
    label: 'content',
    kind: 'text',
    key: 'content',
    hint: 'text_input',
    lines: 3,
    maxLength: 500,
    required: true,
  },
  {
    ...{ label: 'work_start', kind: 'own', key: 'startDate', required: true, width: 'long' },
    draw: (field) => <TimeField {...field} side={start} />,
  },
  {
    ...{ label: 'work_end_label', kind: 'own', key: 'endDate', required: true, width: 'long' },
    draw: (field) => <TimeField {...field} side={end} />,
  },
  {
    label: 'location',
    kind: 'text',
    key: 'location',
    hint: 'text_input',
    lines: 2,
    maxLength: 250,
    required: true,
  },
]

const LeaderOfEntry = ({ entry: { userDTO: user } }: { entry: VacationWorkEntry }) => (
  <p className={styles.leader}>{inOneLine(user?.fullName, user?.positionName, user?.organizationName)}</p>
)

/** A day, and the time at which the entry begins or ends. */
function TimeField({ values, hasError, onChange, side }: OwnField<EntryDraft> & { side: Side }) {
  const t = useTexts()
  const { dayKey, timeKey, label, hint, slots } = side
  const [day, time] = [values[dayKey], values[timeKey]]
  // An entry from another program may have a time that isn't among the slots. It can keep that time.
  const options = slots.includes(time) || !time ? slots : [time, ...slots]
  const pickDay = async () => {
    const picked = await pickDate({ startDate: day ?? undefined })
    if (picked) onChange({ [dayKey]: picked })
  }
  return (
    <div className={styles.time}>
      <CalendarDateField
        label={t(label)}
        value={day ? formatDate('dd/MM/yyyy', day) : ''}
        placeholder={t(hint)}
        hasError={(hasError && !day) || areDaysReversed(values)}
        onTap={pickDay}
      />
      –
      <SelectField
        options={options.map((id) => ({ id, label: id }))}
        selectedId={time}
        hint={t('choose')}
        hasError={areTimesReversed(values)}
        onChange={(chosen) => onChange({ [timeKey]: chosen })}
      />
    </div>
  )
}

interface Side {
  readonly dayKey: 'startDate' | 'endDate'
  readonly timeKey: 'startTime' | 'endTime'
  readonly label: TextKey
  readonly hint: TextKey
  readonly slots: readonly string[]
}

const start: Side = {
  ...{ dayKey: 'startDate', timeKey: 'startTime' },
  ...{ label: 'work_start', hint: 'from', slots: ['08:00', '13:30'] },
}
const end: Side = {
  ...{ dayKey: 'endDate', timeKey: 'endTime' },
  ...{ label: 'work_end_label', hint: 'to', slots: ['12:00', '17:30'] },
}
