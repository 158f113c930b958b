import { addDays, addMonths, startOfMonth } from 'date-fns'
import { useState } from 'react'
import { formatDate } from '../../models/dates'
import { PrimaryButton } from '../buttons/PrimaryButton'
import { Modal } from '../dialogs/Modal'
import { navigation } from '../navigator/NavigationService'
import { useTexts } from '../texts/LanguageController'
import { TurnBar } from './TurnBar'
import { Turned } from './Turned'
import { useShownDay } from './useShownDay'
import styles from './WeekPickerDialog.module.css'
import { weekOf, weeksOfMonth } from './weeks'

/** Lets people choose a week, and returns a day of that week. */
export const pickWeek = (day: Date, top: number) =>
  navigation.show<Date>((close) => <WeekPickerDialog day={day} top={top} onConfirm={close} />)

export function WeekPickerDialog({ day, top, onConfirm }: WeekPickerDialogProps) {
  const t = useTexts()
  const [pickedDay, setPickedDay] = useState(day)
  const month = useShownDay(day)
  const pickedWeek = dayText(weekOf(pickedDay).start)
  return (
    <Modal label={t('choose_week')} className={styles.picker} style={{ top }}>
      <TurnBar by="month" onTurn={(months) => month.turnTo(addMonths(startOfMonth(month.day), months))}>
        <Turned key={formatDate('yyyy-MM', month.day)} from={month.turned}>
          {t('month')} {formatDate('MM / yyyy', month.day)}
        </Turned>
      </TurnBar>
      <div className={styles.weeks}>
        {weeksOfMonth(month.day).map(({ start, end }) => (
          <button
            key={dayText(start)}
            type="button"
            className={styles.week}
            aria-pressed={dayText(start) === pickedWeek}
            onClick={() => setPickedDay(addDays(start, 3))}
          >
            {formatDate('dd/MM', start)} - {formatDate('dd/MM', end)}
          </button>
        ))}
      </div>
      <PrimaryButton onClick={() => onConfirm(pickedDay)}>{t('confirm')}</PrimaryButton>
    </Modal>
  )
}

const dayText = (day: Date) => formatDate('yyyy-MM-dd', day)

interface WeekPickerDialogProps {
  day: Date
  /** The distance from the top of the screen, in pixels. */
  top: number
  onConfirm(day: Date): void
}
