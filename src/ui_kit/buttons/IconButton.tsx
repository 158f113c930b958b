import type { LucideIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import styles from './IconButton.module.css'

/** A button that shows only an icon. Screen readers read its label. */
export function IconButton({ icon: Icon, label, look, ...button }: IconButtonProps) {
  return (
    <button type="button" className={styles.button} data-look={look} aria-label={label} {...button}>
      <Icon size={20} aria-hidden />
    </button>
  )
}

interface IconButtonProps extends Omit<ComponentProps<'button'>, 'className' | 'children'> {
  icon: LucideIcon
  label: string
  /** For the few buttons that lead out of a card. By default, a button has the colour of the text around it. */
  look?: 'tinted'
}
