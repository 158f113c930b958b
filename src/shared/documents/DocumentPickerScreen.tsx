import { Tabs } from '@base-ui/react/tabs'
import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { useController, useControllerState } from '../../state/hooks'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { FilterButton } from '../../ui_kit/buttons/FilterButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../ui_kit/fields/LabeledField'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { TabStrip } from '../../ui_kit/tabs/TabStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { chooseDays } from './DocumentDateFilterSheet'
import { DocumentPickerController } from './DocumentPickerController'
import styles from './DocumentPickerScreen.module.css'
import { FolderDocumentRow } from './FolderDocumentRow'

/**
 * Asks for documents to refer to, among those that the person has received or created. Gives the whole new
 * choice, and undefined when everything stays as it was.
 *
 *   const documents = await chooseDocuments(state.referenceDocuments)
 */
export const chooseDocuments = (chosen: readonly ReceivedDocument[] = []) =>
  navigation.show<readonly ReceivedDocument[]>((close) => (
    <DocumentPickerScreen initialSelection={chosen} onConfirm={close} />
  ))

function DocumentPickerScreen({ initialSelection, onConfirm }: DocumentPickerScreenProps) {
  const t = useTexts()
  const picker = useController(
    () => new DocumentPickerController(initialSelection),
    (picker) => picker.pickerStarted(),
  )
  const { tabIndex } = useControllerState(picker)
  return (
    <SheetOrDialog title={t('add_reference_document')} tabletWidth="70%">
      <SearchBar picker={picker} />
      <Tabs.Root className={styles.folders} value={tabIndex} onValueChange={(tab) => picker.tabSelected(tab)}>
        <TabStrip
          tabs={tabs.map(({ tab, label }) => ({
            value: tab,
            label: (
              <>
                {t(label)} <FolderTotal folder={picker.folders[tab]} />
              </>
            ),
          }))}
        />
        <Tabs.Panel key={tabIndex} value={tabIndex} className={styles.rows}>
          <PagedListView
            list={picker.folders[tabIndex]}
            failure={t('connect-server')}
            empty={<EmptyDataView message={t('empty_data')} />}
          >
            {(document) => <Row picker={picker} document={document} />}
          </PagedListView>
        </Tabs.Panel>
      </Tabs.Root>
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('cancels')}
          confirmLabel={t('confirm')}
          onCancel={() => navigation.back()}
          onConfirm={() => onConfirm(picker.state.selectedDocuments)}
        />
      </DialogFooter>
    </SheetOrDialog>
  )
}

interface DocumentPickerScreenProps {
  initialSelection: readonly ReceivedDocument[]
  onConfirm(documents: readonly ReceivedDocument[]): void
}

const tabs = [
  { tab: 0, label: 'tooltip_document_received' },
  { tab: 1, label: 'vb_seft_created' },
] as const

function SearchBar({ picker }: { picker: DocumentPickerController }) {
  const t = useTexts()
  const { keyword, isFiltered } = useControllerState(picker)
  const filter = async () => {
    const days = await chooseDays(picker.state)
    if (days) picker.dateRangeChanged(days)
  }
  return (
    <search className={styles.search}>
      <LabeledField label={t('title_search')}>
        <div className={styles.fields}>
          <AppTextField
            hint={t('hint_search_document')}
            searchIcon="end"
            value={keyword}
            onChange={(keyword) => picker.keywordChanged(keyword)}
            onClear={() => picker.keywordCleared()}
            onSubmit={() => picker.keywordSubmitted()}
          />
          <FilterButton isInForce={isFiltered} onClick={filter} />
        </div>
      </LabeledField>
    </search>
  )
}

function FolderTotal({ folder }: { folder: DocumentPickerController['folders'][number] }) {
  const { totals, key } = useControllerState(folder)
  const total = totals.get(key)
  return total === undefined ? null : `(${total})`
}

function Row({ picker, document }: { picker: DocumentPickerController; document: ReceivedDocument }) {
  const { selectedDocuments } = useControllerState(picker)
  return (
    <FolderDocumentRow
      document={document}
      isChosen={selectedDocuments.some(({ documentId }) => documentId === document.documentId)}
      onChange={(isTicked) => picker.documentTicked(document, isTicked)}
    />
  )
}
