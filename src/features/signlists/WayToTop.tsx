import { type ReactNode, type UIEvent, useState } from 'react'
import { ToTopButton } from '../../ui_kit/buttons/ToTopButton'
import { useLayout } from '../../ui_kit/look/useLayout'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './TextRows.module.css'

/** On phones, a button back to the top appears when people have scrolled down by more than a screen. */
export function WayToTop({ children }: { children: ReactNode }) {
  const t = useTexts()
  const isPhone = useLayout() === 'phone'
  const [scrolled, setScrolled] = useState<HTMLElement | null>(null)
  const follow = ({ target }: UIEvent) => {
    const scroller = target as HTMLElement
    setScrolled(scroller.scrollTop > scroller.clientHeight ? scroller : null)
  }
  return (
    <div className={styles.rows} onScrollCapture={follow}>
      {children}
      {isPhone && scrolled && (
        <ToTopButton
          label={t('to_top')}
          isCentred
          onClick={() => scrolled.scrollTo({ top: 0, behavior: 'smooth' })}
        />
      )}
    </div>
  )
}
