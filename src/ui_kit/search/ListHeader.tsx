import { ArrowLeft } from 'lucide-react'
import { useContext } from 'react'
import { IconButton } from '../buttons/IconButton'
import { useLayout } from '../look/useLayout'
import { navigation } from '../navigator/NavigationService'
import { Place } from '../navigator/Place'
import { useTexts } from '../texts/LanguageController'
import styles from './ListHeader.module.css'
import { SearchBar, type SearchBarProps } from './SearchBar'

/** The header of a list page: a search bar, on tablets below the title. */
export function ListHeader({ title, hasBack, ...search }: ListHeaderProps) {
  const isTablet = useLayout() === 'tablet'
  return (
    <header className={styles.header}>
      {isTablet ? <ListTitle title={title} hasBack={hasBack} /> : <WayBack isThere={hasBack} />}
      <SearchBar {...search} filterLook={isTablet ? 'framed' : 'plain'} />
    </header>
  )
}

/** The title of a list on tablets, for headers other than `ListHeader`. */
export const ListTitle = ({ title, hasBack }: Pick<ListHeaderProps, 'title' | 'hasBack'>) => (
  <div className={styles.title}>
    <WayBack isThere={hasBack} />
    <h1>{title}</h1>
  </div>
)

function WayBack({ isThere }: { isThere: boolean | undefined }) {
  const t = useTexts()
  const liesOverOthers = useContext(Place).level === 0
  return (
    (isThere ?? liesOverOthers) && (
      <IconButton icon={ArrowLeft} label={t('back')} onClick={() => navigation.back()} />
    )
  )
}

interface ListHeaderProps extends Omit<SearchBarProps, 'filterLook'> {
  title: string
  /** By default, a page over others has a back button, and a page of the main screen has none. */
  hasBack?: boolean | undefined
}
