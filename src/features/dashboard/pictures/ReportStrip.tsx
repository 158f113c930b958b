import type { DashboardReportAttachment } from '../../../services/dashboard/DashboardReportAttachment'
import { useControllerState } from '../../../state/hooks'
import { bringToMiddle } from '../../../ui_kit/tabs/bringToMiddle'
import type { DashboardReportController } from './DashboardReportController'
import { ReportAttachmentTile } from './ReportAttachmentTile'
import styles from './ReportStrip.module.css'

/** Small versions of all report pictures. */
export function ReportStrip({ controller, shown, onChoose }: ReportStripProps) {
  const { rows } = useControllerState(controller.reports)
  return (
    <div className={styles.strip}>
      {rows.map((report, index) => (
        <button
          key={report.id}
          ref={report === shown ? bringToMiddle : undefined}
          type="button"
          aria-current={report === shown || undefined}
          onClick={() => onChoose(index)}
        >
          <ReportAttachmentTile controller={controller} report={report} />
        </button>
      ))}
    </div>
  )
}

interface ReportStripProps {
  controller: DashboardReportController
  shown: DashboardReportAttachment
  onChoose(index: number): void
}
