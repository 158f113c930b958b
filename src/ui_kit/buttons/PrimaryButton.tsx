import type { ComponentProps } from 'react'
import styles from './PrimaryButton.module.css'

/** The button of forms and dialogs, as wide as the space that it is given. */
export function PrimaryButton({ look = 'filled', ...button }: PrimaryButtonProps) {
  return <button type="button" className={styles.button} data-look={look} {...button} />
}

interface PrimaryButtonProps extends Omit<ComponentProps<'button'>, 'className'> {
  /** Use "filled" for the main action, and the other looks for buttons beside it. */
  look?: 'filled' | 'outlined' | 'tinted' | 'rejecting'
}
