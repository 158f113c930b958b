import { useEffect, useState } from 'react'
import { Prefs } from '../platform/Prefs'
import { openEcard } from '../shared/ecard/openEcard'
import { useControllerState } from '../state/hooks'
import { LoadingOverlay } from '../ui_kit/busy/LoadingOverlay'
import { PrimaryButton } from '../ui_kit/buttons/PrimaryButton'
import { useLayout } from '../ui_kit/look/useLayout'
import { useTexts } from '../ui_kit/texts/LanguageController'
import { showStatusToast } from '../ui_kit/toasts/toasts'
import type { LoginController } from './LoginController'
import styles from './LoginEcardSection.module.css'

/** Opens the e-card of the person whose name is in the form, so that people can show it without signing in. */
export function LoginEcardSection({ login }: { login: LoginController }) {
  const t = useTexts()
  const isPhone = useLayout() === 'phone'
  const isBusy = useControllerState(LoadingOverlay).message !== null
  const [isWanted, setWanted] = useState(false)
  useEffect(() => {
    if (!isBusy) setWanted(false)
  }, [isBusy])
  if (!isPhone || !Prefs.getBoolOrTrue('isOnEcard')) return null

  const open = () => {
    const { userName } = login.state
    if (!userName.trim()) return showStatusToast('error', t('toast_valid_login_username'))
    setWanted(true)
    void openEcard(userName, 'signIn')
  }
  return (
    <section className={styles.section} aria-label={t('share')}>
      <p>{t('share')}</p>
      <PrimaryButton look="tinted" aria-busy={isWanted && isBusy} onClick={open}>
        {t('my_ecard')}
      </PrimaryButton>
    </section>
  )
}
