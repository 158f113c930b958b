import { useState } from 'react'
import { ConfirmDialog } from '../../ui_kit/dialogs/ConfirmDialog'
import { PasswordField } from '../../ui_kit/fields/SignInFields'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FilePasswordDialog.module.css'

/** Asks for the password of a protected file. Returns undefined if the person cancels. */
export const askFilePassword = (isRepeated: boolean) =>
  navigation.show<string>((close) => <FilePasswordDialog isRepeated={isRepeated} onEnter={close} />, {
    leaveBy: 'back',
  })

function FilePasswordDialog({
  isRepeated,
  onEnter,
}: {
  isRepeated: boolean
  onEnter(password: string): void
}) {
  const t = useTexts()
  const [typed, setTyped] = useState('')
  const password = typed.trim()
  return (
    <ConfirmDialog
      title={t('enter_password_file')}
      cancelLabel={t('cancel')}
      confirmLabel={t('confirm')}
      canConfirm={password !== ''}
      onConfirm={() => onEnter(password)}
    >
      <form
        onSubmit={(event) => {
          event.preventDefault()
          if (password) onEnter(password)
        }}
      >
        <PasswordField value={typed} onChange={setTyped} autoComplete="new-password" autoFocus />
      </form>
      {isRepeated && (
        <p role="alert" className={styles.error}>
          {t('password_file_invalid')}
        </p>
      )}
    </ConfirmDialog>
  )
}
