import type { ReactNode } from 'react'
import { CopyButton } from '../../ui_kit/buttons/CopyButton'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './TitleLine.module.css'

/**
 * Number and title of a document or text. Beside them are `children`, such as a star, and a button to copy the title.
 */
export function TitleLine({ id, title, children }: TitleLineProps) {
  const t = useTexts()
  return (
    <div className={styles.title}>
      <div className={styles.marks}>
        {children}
        {title && <CopyButton label={t('copy_title')} text={title} />}
      </div>
      <h2>
        <span>{id} - </span>
        {title}
      </h2>
    </div>
  )
}

interface TitleLineProps {
  id: number
  title: string
  children?: ReactNode
}
