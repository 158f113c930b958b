import { Send } from 'lucide-react'
import { DashboardRepository } from '../../../services/dashboard/DashboardRepository'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import { documentList } from '../../../shared/documents/DocumentListController'
import { figureOf } from '../../../shared/home/figureOf'
import { useHomeFigure } from '../../../shared/home/homeFigures'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

export function HomeDocumentCard() {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const documents = useController(
    () => new Loaded((signal) => new DashboardRepository().countDocument(signal)),
  )
  useHomeFigure(() => documents.load())
  const counts = useControllerState(documents)
  return (
    <CardFrame title={isTablet && t('document_lable')}>
      <CountTile
        look="sky"
        label={t('unread_document')}
        count={figureOf(counts, ({ unreadDocument }) => unreadDocument)}
        onOpen={documentsOpener(DocumentTab.received, 0)}
      />
      <CountTile
        icon={Send}
        label={t('send_document')}
        count={figureOf(counts, ({ transferDocument }) => transferDocument)}
        onOpen={documentsOpener(DocumentTab.transferred, -1)}
      />
    </CardFrame>
  )
}

const documentsOpener = (documentTypeId: number, readStatusId: number) => () => {
  void documentList().presetRequested({ documentTypeId, readStatusId })
  void navigation.goTo('/documentList')
}
