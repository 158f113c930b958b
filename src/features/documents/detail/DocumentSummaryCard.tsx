import { Star } from 'lucide-react'
import { TitleLine } from '../../../shared/documents/TitleLine'
import { UrgencyTag } from '../../../shared/documents/UrgencyTag'
import { useLayout } from '../../../ui_kit/look/useLayout'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { FactList } from '../../../ui_kit/rows/FactList'
import { DetailSummary } from '../../../ui_kit/sections/DetailSummary'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import styles from './DocumentSummaryCard.module.css'
import { factsOf, type ShownDocument } from './facts'

/** The main facts about a document. A tap shows all of them. */
export function DocumentSummaryCard(shown: ShownDocument) {
  const t = useTexts()
  const { documentId, title, priorityId, isImportantAll } = shown.detail
  const facts = factsOf(shown, useLayout())
  return (
    <DetailSummary onViewAll={() => showAllFacts(shown)}>
      <TitleLine id={documentId} title={title}>
        <UrgencyTag priorityId={priorityId} />
        {isImportantAll === 1 && <Star size={18} role="img" aria-label={t('important')} />}
      </TitleLine>
      <FactList facts={facts.filter(({ isMain }) => isMain)} />
    </DetailSummary>
  )
}

const showAllFacts = (shown: ShownDocument) =>
  navigation.show(() => (
    <SheetOrDialog title={translate('detail_document')} height="88%" tabletWidth="60%">
      <AllFacts {...shown} />
    </SheetOrDialog>
  ))

const AllFacts = (shown: ShownDocument) => (
  <div className={styles.card}>
    <TitleLine id={shown.detail.documentId} title={shown.detail.title} />
    <FactList facts={factsOf(shown, useLayout())} />
  </div>
)
