import { DocumentRepository } from '../../../services/documents/DocumentRepository'
import type { ReportNoteItem } from '../../../services/reports/ReportNotePage'
import { openDocumentDetail } from '../../../shared/documents/openDocumentDetail'
import { SessionStore } from '../../../state/Session'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { isTabletLayout } from '../../../ui_kit/look/layout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showStatusToast } from '../../../ui_kit/toasts/toasts'
import { isOwnReport, type ReportCountsController } from './ReportCountsController'
import { ReportLineSummaryPopup } from './ReportLineSummaryPopup'

/**
 * Opens the document itself for the author of the line and for the leader of the report. On tablets this includes all
 * leaders who got the report. Everybody else sees what the report says about the document.
 */
export async function openReportLine(line: ReportNoteItem, { state }: ReportCountsController) {
  const session = SessionStore.current
  const { employeeId } = session.user
  const hasGot = isTabletLayout() && state.recipients.some((each) => each.employeeId === employeeId)
  if (line.creatorId !== employeeId && !hasGot && !isOwnReport(state, session)) {
    return navigation.show(() => <ReportLineSummaryPopup line={line} />)
  }
  const find = () => new DocumentRepository().findReportedDocument(line.documentId)
  const document = await lookUp(find, translate('error_data'))
  if (document === null) return
  if (!document) return showStatusToast('error', translate('no_data'))
  const report = { id: line.documentReportId, comment: line.commentContent }
  await openDocumentDetail({ document, report })
}
