import { ArrowLeft, ChevronDown, X } from 'lucide-react'
import { type KeyboardEvent, useEffect, useId, useRef, useState } from 'react'
import { pressedKey } from '../../../platform/pressedKey'
import { TemplatePicker } from '../../../shared/templates/TemplatePicker'
import { IconButton } from '../../../ui_kit/buttons/IconButton'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import type { ScreenProps } from '../../../ui_kit/navigator/routes'
import { useBackStep } from '../../../ui_kit/navigator/useBackStep'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { SigningFields } from './SigningFields'
import styles from './SignPanel.module.css'
import { useSigning } from './useSigning'

/** Shows the form of `SignDialog` below the text, on tablets. A list of templates can replace the fields. */
export function SignPanel({ args, close }: ScreenProps<'SignPanel' | 'SignAllSheetHost'>) {
  const t = useTexts()
  const titleId = useId()
  const [isChoosing, setChoosing] = useState(false)
  const { form, title, buttons } = useSigning(args, close)
  const back = () => setChoosing(false)
  useBackStep(isChoosing, back)

  // The button that opens or closes the templates disappears when it is pressed. The panel then takes the focus.
  const panel = useRef<HTMLElement>(null)
  useEffect(() => {
    if (document.activeElement === document.body) panel.current?.focus({ preventScroll: true })
  }, [isChoosing])
  const frame = {
    ref: panel,
    className: styles.panel,
    'aria-labelledby': titleId,
    tabIndex: -1,
    onKeyDown: (event: KeyboardEvent) => pressedKey(event) === 'Escape' && navigation.back(),
  }

  if (isChoosing) {
    return (
      <section {...frame} data-page="templates">
        <header>
          <IconButton icon={ArrowLeft} label={t('back')} onClick={back} />
          <h2 id={titleId}>{t('select_template')}</h2>
        </header>
        <TemplatePicker
          type={0}
          comment={form.state.comment}
          onSelect={({ name }) => {
            form.commentChanged(name)
            back()
          }}
        />
      </section>
    )
  }
  const { isRejection, cancelLabel, onCancel, confirmLabel, canConfirm, onConfirm } = buttons
  return (
    <section {...frame}>
      <header>
        <h2 id={titleId}>{title}</h2>
        <IconButton icon={ChevronDown} label={t('close')} onClick={() => close()} />
      </header>
      <div className={styles.content}>
        <div className={styles.fields}>
          <SigningFields form={form} onChooseTemplate={() => setChoosing(true)} />
        </div>
        <div className={styles.buttons}>
          {confirmLabel && (
            <PrimaryButton disabled={!canConfirm} onClick={onConfirm}>
              {confirmLabel}
            </PrimaryButton>
          )}
          <PrimaryButton look="tinted" onClick={onCancel}>
            {isRejection && <X size={20} aria-hidden />}
            {cancelLabel}
          </PrimaryButton>
        </div>
      </div>
    </section>
  )
}
