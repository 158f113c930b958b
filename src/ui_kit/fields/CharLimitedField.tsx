import type { ReactNode } from 'react'
import { useController } from '../../state/hooks'
import { StateController } from '../../state/StateController'
import { useTexts } from '../texts/LanguageController'
import { showErrorToast } from '../toasts/toasts'
import { AppTextField } from './AppTextField'
import { LabeledField } from './LabeledField'

/** What a comment may hold. Longer ones can be typed, but are not taken. */
export const commentLimit = 1900

/** A field for comments that counts their characters, and warns when they are too many. */
export function CharLimitedField({ label, hint, name, value, ...others }: CharLimitedFieldProps) {
  const { trailing, hasError, onChange } = others
  const t = useTexts()
  const warning = useController(() => new LimitWarning())
  const change = (text: string) => {
    onChange(text)
    const isTooLong = text.length > commentLimit
    warning.textChanged(isTooLong ? `${name} ${t('not_over')} ${commentLimit} ${t('char_str')}` : '')
  }
  return (
    <LabeledField label={`${label} (${value.length}/${commentLimit})`} trailing={trailing}>
      <AppTextField
        hint={hint}
        lines={5}
        value={value}
        hasError={hasError || value.length > commentLimit}
        onChange={change}
      />
    </LabeledField>
  )
}

interface CharLimitedFieldProps {
  label: string
  hint: string
  /** How the warning calls the field. */
  name: string
  value: string
  /** Stands at the end of the label's line. */
  trailing?: ReactNode
  hasError?: boolean
  onChange(text: string): void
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
