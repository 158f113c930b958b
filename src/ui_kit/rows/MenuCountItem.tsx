import type { LucideIcon } from 'lucide-react'
import type { TextKey } from '../texts/keys'
import { useTexts } from '../texts/LanguageController'
import styles from './MenuCountItem.module.css'

export function MenuCountItem({ icon: Icon, title, count }: MenuCountItemProps) {
  const t = useTexts()
  return (
    <span className={styles.item}>
      {Icon && <Icon size={20} aria-hidden />}
      <span className={styles.title}>
        {t(title)} {count > 0 && `(${count})`}
      </span>
    </span>
  )
}

interface MenuCountItemProps {
  icon?: LucideIcon
  title: TextKey
  count: number
}
