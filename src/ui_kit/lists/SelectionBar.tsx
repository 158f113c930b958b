import { useLayout } from '../look/useLayout'
import { useTexts } from '../texts/LanguageController'
import styles from './SelectionBar.module.css'

/** The bar above a list with check boxes. Shows how many rows are ticked, and can tick all loaded rows. */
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
  /** Ticks all rows, or unticks them. */
  onTickAll(): void
  /** Called for a tap on the count. Only phones have this button. */
  onCount?(): void
}
