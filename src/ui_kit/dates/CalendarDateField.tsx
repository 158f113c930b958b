import { CalendarDays } from 'lucide-react'
import { TapField, type TapFieldProps } from '../fields/TapField'

/**
 * Shows a date. `onTap` should let people choose another one.
 *
 *   <CalendarDateField label={t('deadline')} value={formatDate('dd/MM/yyyy', deadline)} onTap={changeDeadline} />
 */
export const CalendarDateField = (field: Omit<TapFieldProps, 'icon'>) => (
  <TapField {...field} icon={CalendarDays} />
)
