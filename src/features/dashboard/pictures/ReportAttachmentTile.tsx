import noPicture from '../../../../assets/images/no_data.png'
import type { DashboardReportAttachment } from '../../../services/dashboard/DashboardReportAttachment'
import { useControllerState } from '../../../state/hooks'
import { DotsLoadingIndicator } from '../../../ui_kit/busy/DotsLoadingIndicator'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { labelOf } from './captions'
import type { DashboardReportController } from './DashboardReportController'
import styles from './ReportAttachmentTile.module.css'

/** The picture of a report. It fills its container, and loads shortly before it becomes visible. */
export function ReportAttachmentTile({ controller, report }: ReportAttachmentTileProps) {
  const t = useTexts()
  const picture = useControllerState(controller).pictures.get(report.id)
  const watch = (tile: HTMLElement | null) => {
    if (!tile) return
    const observer = new IntersectionObserver(
      (entries) => entries.at(-1)?.isIntersecting && controller.pictureNeeded(report),
      { scrollMargin: '100%' },
    )
    observer.observe(tile)
    return () => observer.disconnect()
  }
  return (
    <span ref={watch} className={styles.tile}>
      {picture === undefined && <DotsLoadingIndicator />}
      {picture && (
        <img
          src={picture}
          alt={labelOf(report)}
          draggable={false}
          onError={() => controller.pictureUnreadable(report)}
        />
      )}
      {picture === '' && (
        <span className={styles.none}>
          <img src={noPicture} alt={labelOf(report)} draggable={false} />
          {t('no_data')}
        </span>
      )}
    </span>
  )
}

interface ReportAttachmentTileProps {
  controller: DashboardReportController
  report: DashboardReportAttachment
}
