import { addDays } from 'date-fns'
import { formatDate } from '../../models/dates'
import { useTexts } from '../texts/LanguageController'
import { CalendarDateField } from './CalendarDateField'
import styles from './DayRangeFields.module.css'
import { pickDate } from './pickDate'

/**
 * The first and the last day of a period. Neither can pass the other; what else holds is the caller's rule.
 *
 *   <DayRangeFields days={days} fault={ruleOf(days)} onChange={(day) => setDays({ ...days, ...day })} />
 */
export function DayRangeFields({ days, daysApart = 0, latestDate, fault, onChange }: DayRangeFieldsProps) {
  const t = useTexts()
  const { fromDate, toDate } = days
  const changeStart = async () => {
    const day = await pickDate({ startDate: fromDate, latestDate: addDays(toDate, -daysApart) })
    if (day) onChange({ fromDate: day })
  }
  const changeEnd = async () => {
    const day = await pickDate({ startDate: toDate, earliestDate: addDays(fromDate, daysApart), latestDate })
    if (day) onChange({ toDate: day })
  }
  const fieldOf = (day: Date) => ({ value: formatDate('dd/MM/yyyy', day), hasError: Boolean(fault) })
  return (
    <div className={styles.days}>
      <CalendarDateField {...fieldOf(fromDate)} label={t('from_date')} onTap={changeStart} />
      –
      <CalendarDateField {...fieldOf(toDate)} label={t('to_date')} onTap={changeEnd} />
      <p role="alert">{fault}</p>
    </div>
  )
}

interface DayRangeFieldsProps {
  days: DayRange
  /** How far, at least. */
  daysApart?: number
  /** The last day that can be chosen. */
  latestDate?: Date | undefined
  /** What is wrong with them. */
  fault?: string | null
  onChange(day: Partial<DayRange>): void
}

export interface DayRange {
  readonly fromDate: Date
  readonly toDate: Date
}
