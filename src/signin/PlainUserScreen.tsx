import { UserAvatar } from '../shared/people/UserAvatar'
import { SessionStore } from '../state/Session'
import { PrimaryButton } from '../ui_kit/buttons/PrimaryButton'
import { askConfirmation } from '../ui_kit/dialogs/ConfirmDialog'
import { PageTitleBar } from '../ui_kit/navigator/PageTitleBar'
import { useTexts } from '../ui_kit/texts/LanguageController'
import styles from './PlainUserScreen.module.css'
import { performLogout } from './performLogout'

/** Who is signed in, and the way out. */
export function PlainUserScreen() {
  const t = useTexts()
  const { user } = SessionStore.current
  const logout = async () => {
    const isSure = await askConfirmation({
      title: t('notify_lable'),
      message: t('content_logout'),
      cancelLabel: t('no'),
      confirmLabel: t('yes'),
    })
    if (isSure) await performLogout()
  }
  return (
    <>
      <PageTitleBar title={t('user_profile')} />
      <main className={styles.person}>
        <UserAvatar size={100} />
        <h2>{user.fullName}</h2>
        <p>{user.positionName}</p>
        <PrimaryButton onClick={logout}>{t('logout')}</PrimaryButton>
      </main>
    </>
  )
}
