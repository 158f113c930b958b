import { ReportEntry } from '../../../services/reports/ReportEntry'
import { figureOf } from '../../../shared/home/figureOf'
import { homeDashboard } from '../../../shared/home/HomeDashboardController'
import { ReportDay } from '../../../shared/reports/ReportDay'
import { reportOpener } from '../../../shared/reports/reportOpener'
import { useControllerState } from '../../../state/hooks'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './HomeReportCard.module.css'

/** How many documents were reported to the leaders on one day. */
export function HomeReportCard() {
  const t = useTexts()
  const state = useControllerState(homeDashboard().report)
  const report = state.value ?? new ReportEntry()
  return (
    <CardFrame title={t('documentary')} aside={<ReportDay />}>
      <div className={styles.counts}>
        <CountTile
          look="violet"
          label={t('sum_all_documentary')}
          count={figureOf(state, ({ reportReceiver }) => reportReceiver)}
          onOpen={reportOpener({ report })}
        />
        <CountTile
          look="violet"
          label={t('important')}
          count={figureOf(state, ({ reportNote }) => reportNote)}
          onOpen={reportOpener({ report, onlyImportant: true })}
        />
      </div>
    </CardFrame>
  )
}
