import { useLayout } from '../look/useLayout'
import styles from './ListHeader.module.css'
import { SearchBar, type SearchBarProps } from './SearchBar'

/** The head of a page that is a list: its search bar, on tablets below its name. */
export function ListHeader({ title, ...search }: ListHeaderProps) {
  const isTablet = useLayout() === 'tablet'
  return (
    <header className={styles.header}>
      {isTablet && <h1>{title}</h1>}
      <SearchBar {...search} filterLook={isTablet ? 'framed' : 'plain'} />
    </header>
  )
}

interface ListHeaderProps extends Omit<SearchBarProps, 'filterLook'> {
  title: string
}
