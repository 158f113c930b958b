import { type ReactNode, useId } from 'react'
import styles from './CardFrame.module.css'

/** A card of the home page. `aside` stands at the end of its heading. */
export function CardFrame({ title, aside, children }: CardFrameProps) {
  const id = useId()
  return (
    <section className={styles.card} aria-labelledby={title ? id : undefined}>
      {(title || aside) && (
        <header className={styles.heading}>
          {title && <h2 id={id}>{title}</h2>}
          {aside}
        </header>
      )}
      {children}
    </section>
  )
}

interface CardFrameProps {
  title?: ReactNode
  aside?: ReactNode
  children?: ReactNode
}
