import type { ComponentProps, ReactNode } from 'react'
import { useController } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import { useTexts } from '../texts/LanguageController'
import { showErrorToast } from '../toasts/toasts'
import { AppTextField } from './AppTextField'
import { LabeledField } from './LabeledField'

/** What a comment may hold. Longer ones can be typed, but are not taken. */
export const commentLimit = 1900

/**
 * A text field whose label counts. With a `maxLength` it says how many characters are left, and takes no more. Without one
 * it is for comments: they may grow too long, which the person is told.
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

/** Waits until the person pauses. */
class LimitWarning extends StateController<object> {
  #stop = () => {}

  constructor() {
    super({})
  }

  /** Given what is wrong with it, or "". */
  textChanged(fault: string) {
    this.#stop()
    if (fault) this.#stop = this.after(1500, () => showErrorToast(fault))
  }
}
