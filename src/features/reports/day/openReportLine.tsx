import { isCancelled } from '../../../platform/isCancelled'
import { Logger } from '../../../platform/Logger'
import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import type { ReportNoteItem } from '../../../services/reports/ReportNotePage'
import { openDocumentDetail } from '../../../shared/documents/openDocumentDetail'
import { isOwnReport, type ReportCountsController } from '../../../shared/reports/ReportCountsController'
import { SessionStore } from '../../../state/Session'
import { whileBusy } from '../../../ui_kit/busy/whileBusy'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { ReportLineSummaryPopup } from './ReportLineSummaryPopup'

/** Its author and the leader read the document itself, others what the report says of it. */
export async function openReportLine(line: ReportNoteItem, counts: ReportCountsController) {
  const session = SessionStore.current
  if (line.creatorId !== session.user.employeeId && !isOwnReport(counts.state, session)) {
    return navigation.show(() => <ReportLineSummaryPopup line={line} />)
  }
  try {
    const document = await whileBusy(() => new DocumentRepository().findReportedDocument(line.documentId))
    if (session.ending.aborted) return
    if (!document) return showStatusToast('error', translate('no_data'))
    await openDocumentDetail({
      document,
      report: { id: line.documentReportId, comment: line.commentContent },
    })
  } catch (error) {
    if (session.ending.aborted || isCancelled(error)) return
    Logger.info('openReportLine', error)
    showStatusToast('error', translate('error_data'))
  }
}
