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
import type { ArgumentsOf, RouteName } from '../ui_kit/navigator/routes'
import { translate } from '../ui_kit/texts/LanguageController'

/** Opens what a tapped push message is about. */
export const pushTargets: PushTargets = {
  signDetail: ({ textId, tabId }) => openDetail('/DetailSignScreen', { textId, type: tabId }),

  signList: (list) => goTo('/signList', list),

  documentList: openReceivedDocuments,

  /** If the document can't be loaded, opens the list of received documents instead. */
  async transferredDocument(documentId) {
    const { ending } = SessionStore.current
    const find = () => new DocumentRepository().findDocument(documentId)
    const document = await whileBusy(find).catch((error) => {
      if (!ending.aborted) reportError(error)
    })
    if (ending.aborted) return
    if (!document) return openReceivedDocuments()
    await openDocumentDetail({ document, documentTypeId: DocumentTab.received })
    return navigation.isLoaded('detail_document')
  },

  /** Does nothing for people outside unit 8497, because their main screen has no page for Parley. */
  parley: (item) => isUserOutsideUnit8497(SessionStore.current.user) || goTo('/parley', item),
  async parleyItem(item) {
    if (!screenInfo().isPhone) {
      return navigation.show((close) => <ParleyDialog item={item} close={close} />, { leaveBy: 'back' })
    }
    await navigation.open('/parley', item)
    return navigation.isLoaded('/parley')
  },

  meetingRecord: (id) => openDetail('/councilRecord', { id }),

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
    openDetail('/report-document', { report: new ReportEntry({ reportDate }), reportId }),

  mission: (mission) => openDetail('/taskDetail', mission),

  async signConfirmation(text) {
    await navigation.showNamed('SignConfirmPrompt', text)
    return navigation.isLoaded('SignConfirmPrompt')
  },
  signVerification: (request) =>
    openDetail('VerificationRequestScreen', { request: new SignChallenge(request) }),
  sealVerification: (request) =>
    openDetail('VerificationRequestScreen', { request: new SignChallenge({ ...request, verifyType: 1 }) }),
}

/** Returns false if people stay on their page because they would lose unsaved input. */
const goTo = async <Name extends RouteName>(name: Name, ...args: ArgumentsOf<Name>) =>
  (await navigation.goTo(name, ...args)).hasLeft

/** Returns false if the code of the screen couldn't be loaded. The navigator has then shown a message. */
async function openDetail<Name extends RouteName>(name: Name, ...args: ArgumentsOf<Name>) {
  await navigation.openDetail(name, ...args)
  return navigation.isLoaded(name)
}

function openReceivedDocuments() {
  const preset = { documentTypeId: DocumentTab.received, readStatusId: -1 }
  void documentList().presetRequested(preset)
  return goTo('/documentList')
}

/** Shows Parley in a dialog with a title. Phones show it as a page without one. */
const ParleyDialog = ({ item, close }: { item: ParleyItem; close(): void }) => (
  <DetailPage title={translate('parley_text')}>
    <NamedScreen name="/parley" args={item} close={close} />
  </DetailPage>
)
