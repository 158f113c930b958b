import type { LucideIcon } from 'lucide-react'
import type { ComponentProps } from 'react'
import styles from './IconButton.module.css'

/** A button that shows only a picture. Its label is read out to those who don't see it. */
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
  /** For the few that lead out of a card. Others take the colour of the text around them. */
  look?: 'tinted'
}
