import { useController, useControllerState } from '../../../state/hooks'
import { LogoLoadingIndicator } from '../../../ui_kit/busy/LogoLoadingIndicator'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { DashboardReportController } from './DashboardReportController'
import { ReportFailurePage } from './ReportFailurePage'
import styles from './ReportImageViewer.module.css'
import { ReportPages } from './ReportPages'

/** The bank's reports as pictures, one on each page. */
export function ReportImageViewer() {
  const t = useTexts()
  const controller = useController(
    () => new DashboardReportController(),
    (controller) => controller.loadRequested(),
  )
  const { status, rows, version } = useControllerState(controller.reports)

  if (status === 'failed') return <ReportFailurePage onReload={() => controller.loadRequested()} />
  if (rows.length === 0 && status !== 'ready') {
    return (
      <main className={styles.loading}>
        <LogoLoadingIndicator message={t('text_loading')} size={40} />
      </main>
    )
  }
  // After each search there is a new key, so that the pages start at the first one.
  return <ReportPages key={version} controller={controller} />
}
