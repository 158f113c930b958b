import type { ReactNode } from 'react'
import styles from './SuggestionRow.module.css'

/** One result of a search, which is paler if `note` says that it is chosen already. */
export function SuggestionRow({ picture, note, children }: SuggestionRowProps) {
  return (
    <span className={styles.row} data-chosen={note ? true : undefined}>
      {picture}
      <span>
        {children}
        {note && <small>{note}</small>}
      </span>
    </span>
  )
}

interface SuggestionRowProps {
  picture?: ReactNode
  note?: string | undefined
  children: ReactNode
}
