import { ChevronLeft, ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import styles from './TurnBar.module.css'

export function TurnBar({ by, onTurn, children }: TurnBarProps) {
  const t = useTexts()
  return (
    <header className={styles.bar}>
      <IconButton icon={ChevronLeft} label={t(`previous_${by}`)} onClick={() => onTurn(-1)} />
      <div className={styles.title} aria-live="polite">
        {children}
      </div>
      <IconButton icon={ChevronRight} label={t(`next_${by}`)} onClick={() => onTurn(1)} />
    </header>
  )
}

interface TurnBarProps {
  by: 'day' | 'week' | 'month'
  onTurn(steps: 1 | -1): void
  children: ReactNode
}
