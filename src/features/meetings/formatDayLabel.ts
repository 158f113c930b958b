import { differenceInCalendarDays, getISODay } from 'date-fns'
import { bankNow, formatDate } from '../../models/dates'
import { weekdayKeys } from '../../ui_kit/dates/weekdays'
import { translate } from '../../ui_kit/texts/LanguageController'

/** Returns "Hôm nay" for today, or a text like "Thứ Bảy, ngày 07/03/2026". */
export function formatDayLabel(day: Date) {
  const daysFromToday = differenceInCalendarDays(day, bankNow())
  if (daysFromToday === 0) return translate('today')
  if (daysFromToday === -1) return translate('yesterday')
  if (daysFromToday === 1) return translate('tomorrow')
  const weekday = weekdayKeys[getISODay(day) - 1] ?? 'monday'
  return `${translate(weekday)}, ${translate('day')} ${formatDate('dd/MM/yyyy', day)}`
}
