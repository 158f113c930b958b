import { useHomeFigure } from '../../shared/home/homeFigures'
import { useController, useControllerState } from '../../state/hooks'
import { GroupDocumentsCard } from './GroupDocumentsCard'
import styles from './HomeReportSection.module.css'
import { ProcessedCountCard } from './ProcessedCountCard'
import { ProcessedCountsController } from './ProcessedCountsController'
import { ReportPicturesRow } from './pictures/ReportPicturesRow'
import { SlaCard } from './SlaCard'

/** The charts of the home page. Some of them are only for leaders and their assistants. */
export function HomeReportSection() {
  const processed = useController(() => new ProcessedCountsController())
  useHomeFigure((isPulled) => (isPulled ? processed.homePulled() : processed.periodChosen()))
  const { seesManagement } = useControllerState(processed)
  return (
    <div className={styles.cards}>
      {seesManagement && <ProcessedCountCard processed={processed} />}
      <GroupDocumentsCard />
      {seesManagement && <SlaCard />}
      {seesManagement && <ReportPicturesRow />}
    </div>
  )
}
