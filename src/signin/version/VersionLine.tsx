import { CircleArrowUp } from 'lucide-react'
import { useController, useControllerState, useNotices } from '../../state/hooks'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { AppVersionController } from './AppVersionController'
import { showNewVersion } from './NotifyDialog'
import styles from './VersionLine.module.css'

/** Shows the installed version, or a button for a newer one. */
export function VersionLine() {
  const t = useTexts()
  const version = useController(
    () => new AppVersionController(),
    (version) => version.checkRequested(),
  )
  const state = useControllerState(version)
  useNotices(version, () => void showNewVersion(version.state))

  if (state.status === 'loading') return null
  if (!state.hasNewer) {
    return (
      <p className={styles.line}>
        {t('version')}: <strong>{state.currentVersion}</strong>
      </p>
    )
  }
  return (
    <button type="button" className={styles.line} onClick={() => showNewVersion(state)}>
      <CircleArrowUp size={28} aria-hidden />
      <strong>{t('update_version')}</strong>
    </button>
  )
}
