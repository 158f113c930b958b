import { addDays } from 'date-fns'
import { formatDate } from '../../models/dates'
import { useTexts } from '../texts/LanguageController'
import { CalendarDateField } from './CalendarDateField'
import styles from './DayRangeFields.module.css'
import { pickDate } from './pickDate'

/**
 * Two fields for the first and last day of a period. A day is null until it is chosen. The first day can't be later
 * than the last one.
 *
 *   <DayRangeFields days={days} onChange={(day) => setDays({ ...days, ...day })} />
 */
export function DayRangeFields({
  days,
  daysApart = 0,
  latestDate,
  hasError = false,
  onChange,
}: DayRangeFieldsProps) {
  const t = useTexts()
  const { fromDate, toDate } = days
  const changeStart = async () => {
    const latest = toDate ? addDays(toDate, -daysApart) : latestDate
    const day = await pickDate({ startDate: fromDate ?? toDate ?? undefined, latestDate: latest })
    if (day) onChange({ fromDate: day })
  }
  const changeEnd = async () => {
    const earliestDate = fromDate ? addDays(fromDate, daysApart) : undefined
    const day = await pickDate({ startDate: toDate ?? fromDate ?? undefined, earliestDate, latestDate })
    if (day) onChange({ toDate: day })
  }
  const fieldOf = (day: Date | null, label: string) => ({
    label,
    value: day ? formatDate('dd/MM/yyyy', day) : '',
    placeholder: label,
    hasError,
  })
  return (
    <div className={styles.days}>
      <CalendarDateField {...fieldOf(fromDate, t('from_date'))} onTap={changeStart} />
      –
      <CalendarDateField {...fieldOf(toDate, t('to_date'))} onTap={changeEnd} />
    </div>
  )
}

interface DayRangeFieldsProps {
  days: { readonly [Day in keyof DayRange]: Date | null }
  /** How many days the last day must come after the first one, at least. */
  daysApart?: number
  latestDate?: Date | undefined
  hasError?: boolean
  onChange(day: Partial<DayRange>): void
}

export interface DayRange {
  readonly fromDate: Date
  readonly toDate: Date
}
