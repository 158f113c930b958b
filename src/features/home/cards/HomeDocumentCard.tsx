import { Send } from 'lucide-react'
import { DocumentTab } from '../../../services/documents/DocumentTab'
import { DocumentListController } from '../../../shared/documents/DocumentListController'
import { figureOf } from '../../../shared/home/figureOf'
import { useControllerState } from '../../../state/hooks'
import { CardFrame } from '../../../ui_kit/cards/CardFrame'
import { CountTile } from '../../../ui_kit/cards/CountTile'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { HomeCardProps } from './homeCards'

export function HomeDocumentCard({ dashboard }: HomeCardProps) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const counts = useControllerState(dashboard.documentCounts)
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

function documentsOpener(documentTypeId: number, processStatusId: number) {
  if (!navigation.has('/documentList')) return undefined
  return () => {
    void DocumentListController.ofSession().presetRequested({ documentTypeId, processStatusId })
    void navigation.goTo('/documentList')
  }
}
