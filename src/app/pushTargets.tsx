import { isUserOutsideUnit8497 } from '../models/roles'
import { DocumentRepository } from '../services/documents/DocumentRepository'
import { DocumentTab } from '../services/documents/DocumentTab'
import { ReportEntry } from '../services/reports/ReportEntry'
import { DocumentListController } from '../shared/documents/DocumentListController'
import { openDocumentDetail } from '../shared/documents/openDocumentDetail'
import type { PushTargets } from '../signin/push/pushTargets'
import { SessionStore } from '../state/Session'
import { whileBusy } from '../ui_kit/busy/whileBusy'
import { NoticeDialog } from '../ui_kit/dialogs/NoticeDialog'
import { openDetail, showInDialog } from '../ui_kit/dialogs/openDetail'
import { screenInfo } from '../ui_kit/look/layout'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { translate } from '../ui_kit/texts/LanguageController'

/** What tapped push messages open. An area adds its lines; until then its messages open nothing. */
export const pushTargets: Partial<PushTargets> = {
  signDetail: ({ textId, tabId }) =>
    openDetail('/DetailSignScreen', { textId, type: tabId }, { title: 'detail_document' }),

  signList: (list) => navigation.has('/signList') && navigation.goTo('/signList', list),

  documentList: openReceivedDocuments,

  /** One that can't be found stands in the list, or the list says why not. */
  async transferredDocument(documentId) {
    const { ending } = SessionStore.current
    const find = () => new DocumentRepository().findDocument(documentId)
    const document = await whileBusy(find).catch((error) => {
      if (!ending.aborted) reportError(error)
    })
    if (ending.aborted) return
    if (!document) return openReceivedDocuments()
    await openDocumentDetail({ document, documentTypeId: DocumentTab.received })
  },

  /** People of other units have no place for it on their main screen. */
  parley: (item) =>
    navigation.has('/parley') &&
    !isUserOutsideUnit8497(SessionStore.current.user) &&
    navigation.goTo('/parley', item),
  parleyItem(item) {
    if (!navigation.has('/parley')) return
    if (screenInfo().isPhone) void navigation.open('/parley', item)
    else void showInDialog('/parley', item, { title: 'parley_text' })
  },

  meetingRecordNotice: () =>
    navigation.show(
      () => (
        <NoticeDialog buttonLabel={translate('button_close')}>
          {translate('notification_meeting_record_mobile')}
        </NoticeDialog>
      ),
      { leaveBy: 'back' },
    ),

  reportNote: ({ reportId, reportDate }) =>
    openDetail(
      '/report-document',
      { report: new ReportEntry({ reportDate }), reportId },
      { title: 'documentary' },
    ),

  mission: (mission) =>
    navigation.has('/taskDetail') &&
    openDetail('/taskDetail', mission, { title: 'unit_mission_lable', width: '85%', radius: 16 }),
}

function openReceivedDocuments() {
  const preset = { documentTypeId: DocumentTab.received, processStatusId: -1 }
  void DocumentListController.ofSession().presetRequested(preset)
  void navigation.goTo('/documentList')
}
