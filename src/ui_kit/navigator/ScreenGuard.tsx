import { Component, type ReactNode } from 'react'
import { useTexts } from '../texts/LanguageController'
import styles from './ScreenGuard.module.css'

/** Keeps an error of one screen from taking down the others. The person can draw that screen anew. */
export class ScreenGuard extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  static getDerivedStateFromError = () => ({ hasFailed: true })

  override render() {
    if (!this.state.hasFailed) return this.props.children
    return <FailedScreen onReload={() => this.setState({ hasFailed: false })} />
  }
}

export function FailedScreen({ onReload }: { onReload(): void }) {
  const t = useTexts()
  return (
    <div className={styles.failed} role="alert">
      <p>{t('error_unknown')}</p>
      <button type="button" onClick={onReload}>
        {t('reload_page')}
      </button>
    </div>
  )
}
