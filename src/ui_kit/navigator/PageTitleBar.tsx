import { ArrowLeft } from 'lucide-react'
import type { ReactNode } from 'react'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import { navigation } from './NavigationService'
import styles from './PageTitleBar.module.css'

export function PageTitleBar({ title, hasBack = true, children }: PageTitleBarProps) {
  const t = useTexts()
  return (
    <header className={styles.bar}>
      {hasBack && <IconButton icon={ArrowLeft} label={t('back')} onClick={() => navigation.back()} />}
      {title !== undefined && <h1>{title}</h1>}
      {children}
    </header>
  )
}

interface PageTitleBarProps {
  title?: ReactNode
  hasBack?: boolean
  /** A button at the end, or a search in place of the title. */
  children?: ReactNode
}
