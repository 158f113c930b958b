import type { ComponentProps } from 'react'
import styles from './PrimaryButton.module.css'

/** The button of forms and dialogs, as wide as the space that it is given. */
export function PrimaryButton({ look = 'filled', ...button }: PrimaryButtonProps) {
  return <button type="button" className={styles.button} data-look={look} {...button} />
}

interface PrimaryButtonProps extends Omit<ComponentProps<'button'>, 'className'> {
  /** The filled button leads on. The others stand beside it. */
  look?: 'filled' | 'outlined' | 'tinted' | 'rejecting'
}
