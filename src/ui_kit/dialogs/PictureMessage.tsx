import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import styles from './PictureMessage.module.css'

export function PictureMessage({ icon: Icon, children }: { icon: LucideIcon; children: ReactNode }) {
  return (
    <div className={styles.message}>
      <Icon size={56} strokeWidth={1.25} aria-hidden />
      {children}
    </div>
  )
}
