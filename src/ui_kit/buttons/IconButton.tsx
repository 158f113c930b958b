import type { LucideIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import styles from './IconButton.module.css'

/** Shows only an icon. Screen readers read the label. */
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
  /** Gives the button a background of its own. By default, it has only the colour of the text around it. */
  look?: 'tinted'
}
