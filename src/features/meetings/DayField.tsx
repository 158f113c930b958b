import { formatDate } from '../../models/dates'
import { CalendarDateField } from '../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../ui_kit/dates/pickDate'
import { useTexts } from '../../ui_kit/texts/LanguageController'

/** The day for which rooms are shown, searched or booked. It can't be empty. */
export function DayField({ day, onChange }: { day: Date; onChange(day: Date): void }) {
  const t = useTexts()
  const choose = async () => {
    const picked = await pickDate({ startDate: day })
    if (picked) onChange(picked)
  }
  return (
    <CalendarDateField label={t('room_booking_date')} value={formatDate('yyyy-MM-dd', day)} onTap={choose} />
  )
}
