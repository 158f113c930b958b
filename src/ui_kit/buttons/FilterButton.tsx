import { SlidersHorizontal } from 'lucide-react'
import { useTexts } from '../texts/LanguageController'
import styles from './FilterButton.module.css'
import { IconButton } from './IconButton'

/** Stands beside a search field. A red dot tells that a filter is in force. */
export function FilterButton({ isInForce, look = 'framed', onClick }: FilterButtonProps) {
  const t = useTexts()
  return (
    <div className={styles.filter} data-look={look} data-in-force={isInForce || undefined}>
      <IconButton
        icon={SlidersHorizontal}
        label={t(isInForce ? 'filter_in_force' : 'text_filter')}
        onClick={onClick}
      />
    </div>
  )
}

interface FilterButtonProps {
  isInForce: boolean
  /** Plain on a coloured ground, whose colour of text it takes. */
  look?: 'framed' | 'plain'
  onClick(): void
}
