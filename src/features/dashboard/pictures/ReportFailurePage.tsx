import { RotateCw } from 'lucide-react'
import { EmptyDataView } from '../../../ui_kit/empty/EmptyDataView'
import { PageTitleBar } from '../../../ui_kit/navigator/PageTitleBar'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './ReportFailurePage.module.css'

export function ReportFailurePage({ onReload }: { onReload(): void }) {
  const t = useTexts()
  return (
    <main className={styles.page}>
      <PageTitleBar title={t('report_pictures')} />
      <EmptyDataView
        message={t('not_data')}
        action={{ label: t('reload_page'), icon: RotateCw, run: onReload }}
      />
    </main>
  )
}
