import { DialogTitleBar } from '../../../ui_kit/dialogs/DialogTitleBar'
import { PopupDialog } from '../../../ui_kit/dialogs/PopupDialog'
import { TapField } from '../../../ui_kit/fields/TapField'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './MonthDayField.module.css'

/** A day of every month, from 1 to 31. */
export function MonthDayField({ day, hasError, onChange }: MonthDayFieldProps) {
  const t = useTexts()
  const choose = async () => {
    const chosen = await navigation.show<number>((close) => <MonthDayDialog day={day} onPick={close} />)
    if (chosen) onChange(chosen)
  }
  return (
    <TapField
      label={t('time_report')}
      value={day ? `Hàng tháng vào ${day}` : ''}
      placeholder={t('choose')}
      hasError={hasError}
      onTap={choose}
    />
  )
}

interface MonthDayFieldProps {
  day: number | null
  hasError: boolean
  onChange(day: number): void
}

const MonthDayDialog = ({ day: chosen, onPick }: { day: number | null; onPick(day: number): void }) => (
  <PopupDialog>
    <DialogTitleBar title={translate('time_report')} />
    <div className={styles.days}>
      {days.map((day) => (
        <button key={day} type="button" aria-pressed={day === chosen} onClick={() => onPick(day)}>
          {day}
        </button>
      ))}
    </div>
  </PopupDialog>
)

const days = Array.from({ length: 31 }, (_, index) => index + 1)
