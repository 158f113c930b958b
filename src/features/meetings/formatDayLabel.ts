import { getISODay, isToday, isTomorrow, isYesterday } from 'date-fns'
import { formatDate } from '../../models/dates'
import { weekdayKeys } from '../../ui_kit/dates/weekdays'
import { translate } from '../../ui_kit/texts/LanguageController'

/** Returns "Hôm nay" for today, or a text like "Thứ Bảy, ngày 07/03/2026". */
export function formatDayLabel(day: Date) {
  if (isToday(day)) return translate('today')
  if (isYesterday(day)) return translate('yesterday')
  if (isTomorrow(day)) return translate('tomorrow')
  const weekday = weekdayKeys[getISODay(day) - 1] ?? 'monday'
  return `${translate(weekday)}, ${translate('day')} ${formatDate('dd/MM/yyyy', day)}`
}
