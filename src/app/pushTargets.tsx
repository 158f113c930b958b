import { isUserOutsideUnit8497 } from '../models/roles'
import { SignChallenge } from '../services/certificates/SignChallenge'
import { DocumentRepository } from '../services/documents/DocumentRepository'
import { DocumentTab } from '../services/documents/DocumentTab'
import type { ParleyItem } from '../services/parley/ParleyItem'
import { ReportEntry } from '../services/reports/ReportEntry'
import { documentList } from '../shared/documents/DocumentListController'
import { openDocumentDetail } from '../shared/documents/openDocumentDetail'
import type { PushTargets } from '../signin/push/pushTargets'
import { SessionStore } from '../state/Session'
import { whileBusy } from '../ui_kit/busy/whileBusy'
import { DetailPage } from '../ui_kit/dialogs/DetailPage'
import { NoticeDialog } from '../ui_kit/dialogs/NoticeDialog'
import { screenInfo } from '../ui_kit/look/layout'
import { NamedScreen } from '../ui_kit/navigator/NamedScreen'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { translate } from '../ui_kit/texts/LanguageController'

/** What tapped push messages open. */
export const pushTargets: PushTargets = {
  signDetail: ({ textId, tabId }) => navigation.openDetail('/DetailSignScreen', { textId, type: tabId }),

  signList: (list) => navigation.goTo('/signList', list),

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
  parley: (item) => !isUserOutsideUnit8497(SessionStore.current.user) && navigation.goTo('/parley', item),
  parleyItem(item) {
    if (screenInfo().isPhone) void navigation.open('/parley', item)
    else void navigation.show((close) => <ParleyDialog item={item} close={close} />, { leaveBy: 'back' })
  },

  meetingRecord: (id) => navigation.openDetail('/councilRecord', { id }),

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
    navigation.openDetail('/report-document', { report: new ReportEntry({ reportDate }), reportId }),

  mission: (mission) => navigation.openDetail('/taskDetail', mission),

  signConfirmation: (text) => navigation.showNamed('SignConfirmPrompt', text),
  signVerification: (request) =>
    navigation.openDetail('VerificationRequestScreen', { request: new SignChallenge(request) }),
  sealVerification: (request) =>
    navigation.openDetail('VerificationRequestScreen', {
      request: new SignChallenge({ ...request, verifyType: 1 }),
    }),
}

function openReceivedDocuments() {
  const preset = { documentTypeId: DocumentTab.received, processStatusId: -1 }
  void documentList().presetRequested(preset)
  void navigation.goTo('/documentList')
}

/** On phones the page has no title bar. */
const ParleyDialog = ({ item, close }: { item: ParleyItem; close(): void }) => (
  <DetailPage title={translate('parley_text')}>
    <NamedScreen name="/parley" args={item} close={close} />
  </DetailPage>
)
