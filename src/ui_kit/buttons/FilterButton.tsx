import { Search, SlidersHorizontal } from 'lucide-react'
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

/** Opens a search field on a coloured ground. The dot tells for what is searched while the field is closed. */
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
  /** In force. */
  keyword: string
  onClick(): void
}
