import { type DocumentFilterValues, emptyFilter } from '../../services/documents/DocumentFilterValues'
import type { DocumentListController } from '../../shared/documents/DocumentListController'
import { useController } from '../../state/hooks'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { DialogTitleBar } from '../../ui_kit/dialogs/DialogTitleBar'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { BottomSheetPanel } from '../../ui_kit/sheets/BottomSheetPanel'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { AdvancedDocumentFilterForm } from './AdvancedDocumentFilterForm'
import { AdvancedFilterController } from './AdvancedFilterController'

/** The phone's filter. Closed without one of its buttons it changes nothing. */
export async function openFilterSheet(list: DocumentListController) {
  const filter = await navigation.show<DocumentFilterValues>((close) => (
    <AdvancedFilterBottomSheet list={list} onApply={close} />
  ))
  if (filter) await list.filterApplied(filter)
}

function AdvancedFilterBottomSheet({ list, onApply }: AdvancedFilterBottomSheetProps) {
  const t = useTexts()
  const filter = useController(() => new AdvancedFilterController(list.state.filter))
  return (
    <BottomSheetPanel height="90%">
      <DialogTitleBar title={t('text_filter')} onClose={() => navigation.back()} />
      <AdvancedDocumentFilterForm list={list} filter={filter} />
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('delete_filter')}
          confirmLabel={t('search_now')}
          onCancel={() => onApply(emptyFilter())}
          onConfirm={() => onApply(filter.state)}
        />
      </DialogFooter>
    </BottomSheetPanel>
  )
}

interface AdvancedFilterBottomSheetProps {
  list: DocumentListController
  onApply(filter: DocumentFilterValues): void
}
