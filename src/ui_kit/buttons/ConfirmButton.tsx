import type { ComponentProps } from 'react'
import { useSettled } from '../forms/unsettled'
import { PrimaryButton } from './PrimaryButton'

/**
 * Confirms the input in the fields around it. If a field contains text that was typed but not chosen, the button does
 * nothing, and the field says so. So people first see what would be sent.
 */
export function ConfirmButton({ onClick, ...button }: ConfirmButtonProps) {
  const isSettled = useSettled()
  return <PrimaryButton {...button} onClick={() => isSettled() && onClick()} />
}

interface ConfirmButtonProps extends Omit<ComponentProps<typeof PrimaryButton>, 'onClick' | 'look'> {
  onClick(): unknown
}
