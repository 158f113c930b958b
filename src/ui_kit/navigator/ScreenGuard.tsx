import { Component, type ReactNode, useEffect, useState } from 'react'
import { hasNewVersion } from '../../platform/newVersion'
import type { TextKey } from '../texts/keys'
import { useTexts } from '../texts/LanguageController'
import styles from './ScreenGuard.module.css'

/** Keeps an error in one screen from taking down the others. People can draw the failed screen again. */
export class ScreenGuard extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  override render() {
    if (!this.state.hasFailed) return this.props.children
    return <FailedScreen onReload={() => this.setState({ hasFailed: false })} />
  }
}

/** Replaces a screen that has failed. If a newer version has replaced its code, only reloading the page helps. */
export function FailedScreen({ fault = 'error_unknown', onReload }: FailedScreenProps) {
  const t = useTexts()
  const [isOld, setOld] = useState(false)
  useEffect(() => void hasNewVersion().then(setOld), [])
  return (
    <div className={styles.failed} role="alert">
      <p>{t(isOld ? 'new_version' : fault)}</p>
      <button type="button" onClick={isOld ? () => location.reload() : onReload}>
        {t('reload_page')}
      </button>
    </div>
  )
}

interface FailedScreenProps {
  fault?: TextKey
  onReload(): void
}
