import { bankNow } from '../../models/dates'
import { inTime } from '../../platform/inTime'
import { PopupDialog } from '../dialogs/PopupDialog'
import { navigation } from '../navigator/NavigationService'
import { showLoadFailed } from '../navigator/showLoadFailed'
import { stillHere } from '../navigator/stillHere'
import { translate } from '../texts/LanguageController'
import type { CalendarPickerProps } from './CalendarPicker'

/**
 * Asks for a day. The calendar loads on first use.
 *
 *   const day = await pickDate({ startDate: deadline, earliestDate: bankNow() })
 *   if (day) controller.deadlineChanged(day)
 */
export async function pickDate({ startDate = bankNow(), ...range }: DateRange = {}) {
  const isStillHere = stillHere()
  const loaded = await inTime(import('./CalendarPicker')).catch(showLoadFailed)
  // While the calendar was loading, the person may have opened another page, or tapped a second time.
  if (!loaded || !isStillHere()) return undefined
  return navigation.show<Date>((close) => (
    <PopupDialog label={translate('choose_date')}>
      <loaded.CalendarPicker {...range} startDate={startDate} onDayPicked={close} />
    </PopupDialog>
  ))
}

type DateRange = Partial<Pick<CalendarPickerProps, 'startDate' | 'earliestDate' | 'latestDate'>>
