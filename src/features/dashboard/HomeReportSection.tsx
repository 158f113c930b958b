import { useState } from 'react'
import { HomeDashboardController } from '../../shared/home/HomeDashboardController'
import { useControllerState } from '../../state/hooks'
import { GroupDocumentsCard } from './GroupDocumentsCard'
import styles from './HomeReportSection.module.css'
import { ProcessedCountCard } from './ProcessedCountCard'
import { ReportPicturesRow } from './pictures/ReportPicturesRow'
import { SlaCard } from './SlaCard'

/** The charts of the home page. Some of them the bank shows to leaders and their assistants only. */
export function HomeReportSection() {
  const [dashboard] = useState(() => HomeDashboardController.ofSession())
  const { seesManagement } = useControllerState(dashboard)
  return (
    <div className={styles.cards}>
      {seesManagement && <ProcessedCountCard dashboard={dashboard} />}
      <GroupDocumentsCard dashboard={dashboard} />
      {seesManagement && <SlaCard dashboard={dashboard} />}
      {seesManagement && <ReportPicturesRow />}
    </div>
  )
}
