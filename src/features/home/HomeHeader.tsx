import { Settings } from 'lucide-react'
import { EcardButton } from '../../shared/ecard/EcardButton'
import { UserAvatar } from '../../shared/people/UserAvatar'
import { SessionStore } from '../../state/Session'
import { IconButton } from '../../ui_kit/buttons/IconButton'
import { useLayout } from '../../ui_kit/look/useLayout'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './HomeHeader.module.css'
import { hasSettings } from './settings'

/** Shows who is signed in, and opens their profile. Only tablets need a button for the settings: phones have a tab. */
export function HomeHeader() {
  const t = useTexts()
  const layout = useLayout()
  const { user } = SessionStore.current
  return (
    <header className={styles.header}>
      <button
        type="button"
        className={styles.profile}
        aria-label={t('user_profile')}
        onClick={() => navigation.open('/UserScreen')}
      >
        <UserAvatar size={44} />
      </button>
      <div className={styles.person}>
        <h1>{user.fullName}</h1>
        <p>{user.positionName}</p>
      </div>
      {layout === 'phone' && <EcardButton />}
      {layout === 'tablet' && hasSettings(layout, user) && (
        <IconButton
          icon={Settings}
          label={t('other_lable')}
          onClick={() => navigation.open('/SettingPage')}
        />
      )}
    </header>
  )
}
