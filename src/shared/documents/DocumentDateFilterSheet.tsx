import { useState } from 'react'
import { formatDate } from '../../models/dates'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { CalendarDateField } from '../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../ui_kit/dates/pickDate'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './DocumentDateFilterSheet.module.css'
import type { DayRange } from './DocumentPickerController'

/** Asks for a range of days. Gives an empty one when the filter is to go. */
export const chooseDays = (days: DayRange) =>
  navigation.show<Partial<DayRange>>((close) => <DocumentDateFilterSheet days={days} onApply={close} />)

function DocumentDateFilterSheet({ days, onApply }: DocumentDateFilterSheetProps) {
  const t = useTexts()
  const [{ fromDate, toDate }, setDays] = useState(days)

  const change = async (end: keyof DayRange) => {
    const day = await pickDate({ startDate: end === 'fromDate' ? fromDate : toDate })
    if (day) setDays((days) => ({ ...days, [end]: day }))
  }
  const fields = [
    { end: 'fromDate', label: t('from_date'), day: fromDate },
    { end: 'toDate', label: t('to_date'), day: toDate },
  ] as const

  return (
    <SheetOrDialog title={t('text_filter')} height="fit-content" tabletWidth="50%">
      <fieldset className={styles.days}>
        <legend>{t('time')}:</legend>
        {fields.map(({ end, label, day }) => (
          <CalendarDateField
            key={end}
            label={label}
            value={formatDate('dd/MM/yyyy', day)}
            hasError={fromDate > toDate}
            onTap={() => change(end)}
          />
        ))}
      </fieldset>
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('delete_filter')}
          confirmLabel={t('see_results')}
          onCancel={() => onApply({})}
          onConfirm={() => onApply({ fromDate, toDate })}
        />
      </DialogFooter>
    </SheetOrDialog>
  )
}

interface DocumentDateFilterSheetProps {
  days: DayRange
  onApply(days: Partial<DayRange>): void
}
