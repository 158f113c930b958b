import { ArrowLeft } from 'lucide-react'
import { useContext } from 'react'
import { IconButton } from '../buttons/IconButton'
import { useLayout } from '../look/useLayout'
import { navigation } from '../navigator/NavigationService'
import { Place } from '../navigator/Place'
import { useTexts } from '../texts/LanguageController'
import styles from './ListHeader.module.css'
import { SearchBar, type SearchBarProps } from './SearchBar'

/** The head of a page that is a list: its search bar, on tablets below its name. */
export function ListHeader({ title, hasBack, ...search }: ListHeaderProps) {
  const isTablet = useLayout() === 'tablet'
  return (
    <header className={styles.header}>
      {isTablet ? <ListTitle title={title} hasBack={hasBack} /> : <WayBack isThere={hasBack} />}
      <SearchBar {...search} filterLook={isTablet ? 'framed' : 'plain'} />
    </header>
  )
}

/** The name of a list on tablets, for a header of another kind. */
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
  /** A page that lies over others has a way back, and one of the main screen none, unless told. */
  hasBack?: boolean | undefined
}
