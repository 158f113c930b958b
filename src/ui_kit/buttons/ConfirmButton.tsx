import type { ComponentProps } from 'react'
import { useSettled } from '../forms/unsettled'
import { PrimaryButton } from './PrimaryButton'

/**
 * Sends what stands in the fields around it, or takes it over. Where something was typed that is no choice it does nothing,
 * and the field says so: people see first what would go out.
 */
export function ConfirmButton({ onClick, ...button }: ConfirmButtonProps) {
  const isSettled = useSettled()
  return <PrimaryButton {...button} onClick={() => isSettled() && onClick()} />
}

interface ConfirmButtonProps extends Omit<ComponentProps<typeof PrimaryButton>, 'onClick' | 'look'> {
  onClick(): unknown
}
