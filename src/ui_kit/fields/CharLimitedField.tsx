import type { ComponentProps, ReactNode } from 'react'
import { useController } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import { useTexts } from '../texts/LanguageController'
import { showErrorToast } from '../toasts/toasts'
import { AppTextField } from './AppTextField'
import { LabeledField } from './LabeledField'

/** The most characters of a comment. People can type more, but not send them. */
export const commentLimit = 1900

/**
 * A text field that counts in its label. With a `maxLength`, the label tells how many characters are left, and the
 * field takes no more. Without one, the field is for comments: people are told if they get too long.
 */
export function CharLimitedField({ label, trailing, ...field }: CharLimitedFieldProps) {
  const { value, maxLength, hasError, onChange } = field
  const t = useTexts()
  const warning = useController(() => new LimitWarning())
  const isTooLong = (text: string) => !maxLength && text.length > commentLimit
  const change = (text: string) => {
    onChange(text)
    warning.textChanged(isTooLong(text) ? `${label} ${t('not_over')} ${commentLimit} ${t('char_str')}` : '')
  }
  const count = maxLength ? maxLength - value.length : `${value.length}/${commentLimit}`
  return (
    <LabeledField label={`${label} (${count})`} trailing={trailing}>
      <AppTextField {...field} hasError={hasError || isTooLong(value)} onChange={change} />
    </LabeledField>
  )
}

interface CharLimitedFieldProps extends ComponentProps<typeof AppTextField> {
  label: string
  /** Stands at the end of the label's line. */
  trailing?: ReactNode
}

/** Shows a warning when people pause while typing. */
class LimitWarning extends StateController<object> {
  #stop = () => {}

  constructor() {
    super({})
  }

  /** `fault` tells what is wrong with the text, and is empty if nothing is. */
  textChanged(fault: string) {
    this.#stop()
    if (fault) this.#stop = this.after(1500, () => showErrorToast(fault))
  }
}
