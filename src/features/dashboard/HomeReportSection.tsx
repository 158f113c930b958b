import { useState } from 'react'
import { HomeDashboardController } from '../../shared/home/HomeDashboardController'
import { useControllerState } from '../../state/hooks'
import { WaitingCard } from '../../ui_kit/cards/WaitingCard'
import { GroupDocumentsCard } from './GroupDocumentsCard'
import styles from './HomeReportSection.module.css'
import { ProcessedCountCard } from './ProcessedCountCard'
import { ReportPicturesRow } from './pictures/ReportPicturesRow'
import { SlaCard } from './SlaCard'

/** The charts of the home page. Some of them the bank shows to leaders and their assistants only. */
export function HomeReportSection() {
  const [dashboard] = useState(() => HomeDashboardController.ofSession())
  const { slaTextCounts, slaChart, isReportLoaded } = useControllerState(dashboard)
  if (!slaTextCounts && !isReportLoaded) return <WaitingCard />
  return (
    <div className={styles.cards}>
      {slaTextCounts?.isShown && <ProcessedCountCard dashboard={dashboard} counts={slaTextCounts} />}
      {isReportLoaded && <GroupDocumentsCard dashboard={dashboard} />}
      {slaTextCounts?.isShown && slaChart && <SlaCard dashboard={dashboard} chart={slaChart} />}
      {slaTextCounts?.isShown && <ReportPicturesRow />}
    </div>
  )
}
