import { Search, SlidersHorizontal } from 'lucide-react'
import { useTexts } from '../texts/LanguageController'
import styles from './FilterButton.module.css'
import { IconButton } from './IconButton'

/** Opens the filter of a search. A red dot shows that a filter is active. */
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
  /** Use `plain` on a coloured background. The icon then has the colour of the text around it. */
  look?: 'framed' | 'plain'
  onClick(): void
}

/**
 * Opens a search field on a coloured background. While that field is closed, a dot shows that a search is active, and
 * screen readers are told the keyword.
 */
export function SearchButton({ keyword, onClick }: SearchButtonProps) {
  const t = useTexts()
  const label = keyword ? `${t('title_search')}: ${keyword}` : t('title_search')
  return (
    <div className={styles.filter} data-in-force={keyword !== '' || undefined}>
      <IconButton icon={Search} label={label} onClick={onClick} />
    </div>
  )
}

interface SearchButtonProps {
  /** Empty if no search is active. */
  keyword: string
  onClick(): void
}
