import type { ClockTimes } from '../../services/meetings/RoomSearchParams'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { TakenRange } from '../../ui_kit/times/timeRanges'
import { halfHourNames, halfHoursIn } from './halfHours'
import styles from './RoomOccupancyBar.module.css'

/** Shows which half hours of a room's working day are taken, and which the person has chosen. */
export function RoomOccupancyBar({ day, taken, chosen }: HalfHourBarProps) {
  const t = useTexts()
  const isTaken = halfHoursIn(day, taken)
  const takenNames = halfHourNames.filter((_, index) => isTaken[index])
  const isChosen = (name: string) => Boolean(chosen && chosen[0] <= name && name < chosen[1])
  return (
    <span
      role="img"
      aria-label={takenNames.length > 0 ? `${t('taken_at')}: ${takenNames.join(', ')}` : t('free_all_day')}
      className={styles.bar}
    >
      {halfHourNames.map((name, index) => (
        <span key={name} data-state={isChosen(name) ? 'chosen' : isTaken[index] ? 'taken' : undefined} />
      ))}
    </span>
  )
}

interface HalfHourBarProps {
  day: Date
  taken: readonly TakenRange[]
  chosen?: ClockTimes | null
}
