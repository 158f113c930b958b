import { Eye, EyeOff, LockKeyhole, type LucideIcon, UserRound } from 'lucide-react'
import { type ComponentProps, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'
import { IconButton } from '../buttons/IconButton'
import { useTexts } from '../texts/LanguageController'
import styles from './SignInFields.module.css'

export function UserNameField(field: SignInFieldProps) {
  const t = useTexts()
  return (
    <IconField
      {...field}
      icon={UserRound}
      placeholder={t('username')}
      autoComplete="username"
      autoCapitalize="none"
      spellCheck={false}
    />
  )
}

/**
 * By default, the browser suggests the password with which the person signs in. Use "new-password" for any other
 * password.
 */
export function PasswordField({ autoComplete = 'current-password', ...field }: PasswordFieldProps) {
  const t = useTexts()
  const [isHidden, setIsHidden] = useState(true)
  return (
    <IconField
      {...field}
      icon={LockKeyhole}
      placeholder={t('password')}
      type={isHidden ? 'password' : 'text'}
      autoComplete={autoComplete}
      autoCapitalize="none"
      spellCheck={false}
    >
      {field.value && (
        <IconButton
          icon={isHidden ? Eye : EyeOff}
          label={t(isHidden ? 'show_password' : 'hide_password')}
          // Keeps the focus in the field. Otherwise phones would close their keyboard.
          onMouseDown={(event) => event.preventDefault()}
          onClick={() => setIsHidden(!isHidden)}
        />
      )}
    </IconField>
  )
}

interface SignInFieldProps extends Pick<ComponentProps<'input'>, 'autoFocus' | 'disabled'> {
  value: string
  onChange(text: string): void
}

interface PasswordFieldProps extends SignInFieldProps {
  autoComplete?: 'current-password' | 'new-password'
}

function IconField({ icon: Icon, onChange, children, ...input }: IconFieldProps) {
  const element = useRef<HTMLInputElement>(null)
  // Reports text that people typed before the script was loaded.
  const takeTyped = useEffectEvent(() => {
    const { value = '' } = element.current ?? {}
    if (value !== input.value) onChange(value)
  })
  useLayoutEffect(() => takeTyped(), [])

  return (
    <div className={styles.field}>
      <Icon size={25} className={styles.icon} aria-hidden />
      <input {...input} ref={element} onChange={(event) => onChange(event.target.value)} />
      {children}
    </div>
  )
}

interface IconFieldProps extends Omit<ComponentProps<'input'>, 'onChange'> {
  icon: LucideIcon
  onChange(text: string): void
}
