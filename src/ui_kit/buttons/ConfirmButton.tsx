import type { ComponentProps } from 'react'
import { useSettled } from '../forms/unsettled'
import { PrimaryButton } from './PrimaryButton'

/**
 * Confirms the input in the fields around it. If a field contains text that was typed but not chosen, the first tap
 * doesn't send the form. Instead, the field shows that nothing was chosen.
 */
export function ConfirmButton({ onClick, ...button }: ConfirmButtonProps) {
  const isSettled = useSettled()
  return <PrimaryButton {...button} onClick={() => isSettled() && onClick()} />
}

interface ConfirmButtonProps extends Omit<ComponentProps<typeof PrimaryButton>, 'onClick' | 'look'> {
  onClick(): unknown
}
