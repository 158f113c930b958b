import type { ReactNode } from 'react'
import type { TextKey } from '../texts/keys'
import { useTexts } from '../texts/LanguageController'
import styles from './ViewDetailButton.module.css'

export function ViewDetailButton({ label = 'view_detail', onView, children }: ViewDetailButtonProps) {
  const t = useTexts()
  return (
    <>
      {children}
      <button type="button" className={styles.link} onClick={() => onView()}>
        {t(label)}
      </button>
    </>
  )
}

interface ViewDetailButtonProps {
  label?: TextKey
  onView(): void
  children: ReactNode
}
