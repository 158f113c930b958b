import { ArrowLeft } from 'lucide-react'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import { navigation } from './NavigationService'
import styles from './PageTitleBar.module.css'

/** The name of a page, and the way back from one that lies over others. */
export function PageTitleBar({ title, hasBack = true }: { title: string; hasBack?: boolean }) {
  const t = useTexts()
  return (
    <header className={styles.bar}>
      {hasBack && <IconButton icon={ArrowLeft} label={t('back')} onClick={() => navigation.back()} />}
      <h1>{title}</h1>
    </header>
  )
}
