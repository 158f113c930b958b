import { useLayout } from '../look/useLayout'
import { useTexts } from '../texts/LanguageController'
import styles from './SelectionBar.module.css'

/** Above a list with check boxes: how many are ticked, and a box that ticks all that have been loaded. */
export function SelectionBar({ count, areAllTicked, isResting, onTickAll, onCount }: SelectionBarProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const text = `${t('select_item')} ${count}`
  return (
    <div className={styles.bar}>
      {onCount && !isTablet ? (
        <button type="button" className={styles.count} disabled={count === 0} onClick={onCount}>
          {text}
        </button>
      ) : (
        <span className={styles.count}>{text}</span>
      )}
      <label>
        {t('select_all')}
        <input type="checkbox" checked={areAllTicked} disabled={isResting} onChange={() => onTickAll()} />
      </label>
    </div>
  )
}

interface SelectionBarProps {
  count: number
  areAllTicked: boolean
  isResting: boolean
  /** Also takes all ticks away. */
  onTickAll(): void
  /** A tap on the number, which the tablet doesn't need. */
  onCount?(): void
}
