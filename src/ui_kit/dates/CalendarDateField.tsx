import { CalendarDays } from 'lucide-react'
import { TapField, type TapFieldProps } from '../fields/TapField'

/**
 * Shows a date; a tap is there to choose another.
 *
 *   <CalendarDateField label={t('deadline')} value={formatDate('dd/MM/yyyy', deadline)} onTap={changeDeadline} />
 */
export const CalendarDateField = (field: Omit<TapFieldProps, 'icon'>) => (
  <TapField {...field} icon={CalendarDays} />
)
