import { X } from 'lucide-react'
import type { ReactNode } from 'react'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { useTexts } from '../texts/LanguageController'
import styles from './RemovableChip.module.css'

export function RemovableChip({ avatar, label, onRemove }: RemovableChipProps) {
  const t = useTexts()
  const remove = () => {
    onRemove()
    ignoreSecondTap()
  }
  return (
    <span className={styles.chip}>
      {avatar && <span className={styles.avatar}>{avatar}</span>}
      <span className={styles.label}>{label}</span>
      <button type="button" aria-label={`${t('remove')} ${label}`} onClick={remove}>
        <X size={16} aria-hidden />
      </button>
    </span>
  )
}

interface RemovableChipProps {
  avatar?: ReactNode
  label: string
  onRemove(): void
}
