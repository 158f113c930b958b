import type { ComponentProps, ReactNode } from 'react'
import { useController } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import { useTexts } from '../texts/LanguageController'
import { showErrorToast } from '../toasts/toasts'
import { AppTextField } from './AppTextField'
import { LabeledField } from './LabeledField'

/** The greatest length of a comment. People can type more, but can't send it. */
export const commentLimit = 1900

/**
 * A text field with a counter in its label. With `maxLength`, the label tells how many characters are left, and the
 * field takes no more. Without `maxLength`, the field is for comments: people are told if the text gets too long.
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

/** Tells people that their text is too long, but only when they have stopped typing for a moment. */
class LimitWarning extends StateController<object> {
  #stop = () => {}

  constructor() {
    super({})
  }

  /** `fault` is the message to show, or "" if the text isn't too long. */
  textChanged(fault: string) {
    this.#stop()
    if (fault) this.#stop = this.after(1500, () => showErrorToast(fault))
  }
}
