import { type KeyboardEvent, type PointerEvent, useState } from 'react'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FileViewerScreen.module.css'

/** The width of the left pane. The whole screen has the width 500. */
export const usePaneShare = () => useState(250)

/** The line between two panes. It follows the finger as long as both panes stay readable. */
export function PaneDivider({ share, onChange }: { share: number; onChange(share: number): void }) {
  const t = useTexts()
  const move = (next: number) => onChange(Math.round(Math.min(Math.max(next, least), 500 - least)))
  const drag = (event: PointerEvent<HTMLElement>) => {
    const panes = event.currentTarget.parentElement
    if (!event.currentTarget.hasPointerCapture(event.pointerId) || !panes) return
    const { left, width } = panes.getBoundingClientRect()
    move(((event.clientX - left) / width) * 500)
  }
  const step = ({ key }: KeyboardEvent) => {
    if (key === 'ArrowLeft') move(share - 10)
    if (key === 'ArrowRight') move(share + 10)
  }
  return (
    // biome-ignore lint/a11y/useSemanticElements: a line of text can't be moved
    <div
      className={styles.divider}
      role="separator"
      aria-orientation="vertical"
      aria-label={t('pane_width')}
      aria-valuemin={least}
      aria-valuenow={share}
      aria-valuemax={500 - least}
      tabIndex={0}
      onPointerDown={(event) => event.currentTarget.setPointerCapture(event.pointerId)}
      // Otherwise Safari would select the text beside the divider, and the next press would drag that text.
      onMouseDown={(event) => event.preventDefault()}
      onPointerMove={drag}
      onKeyDown={step}
    />
  )
}

const least = 150
