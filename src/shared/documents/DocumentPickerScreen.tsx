import { Tabs } from '@base-ui/react/tabs'
import { isSameDay } from 'date-fns'
import type { ReceivedDocument } from '../../services/documents/ReceivedDocument'
import { useController, useControllerState } from '../../state/hooks'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import type { DayRange } from '../../ui_kit/dates/DayRangeFields'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { LabeledField } from '../../ui_kit/fields/LabeledField'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SearchBar } from '../../ui_kit/search/SearchBar'
import { useSearchBar } from '../../ui_kit/search/useSearchBar'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { TabStrip } from '../../ui_kit/tabs/TabStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { openFilterSheet } from '../filters/FilterSheet'
import type { FormRow } from '../forms/FormRow'
import { DocumentPickerController, usualDays } from './DocumentPickerController'
import styles from './DocumentPickerScreen.module.css'
import { FolderDocumentRow } from './FolderDocumentRow'

/**
 * Lets people choose documents to refer to, among those that they have received or created. Returns the whole new
 * selection, or undefined if they cancel.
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
      <PickerSearch picker={picker} />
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
            search={picker.search}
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
          onCancel={() => navigation.leave()}
          onConfirm={() => onConfirm(picker.chosen.state.rows)}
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

function PickerSearch({ picker: { search } }: { picker: DocumentPickerController }) {
  const t = useTexts()
  const { fromDate, toDate } = useControllerState(search).filter
  const usual = usualDays()
  return (
    <div className={styles.search}>
      <LabeledField label={t('title_search')}>
        <SearchBar
          {...useSearchBar(search)}
          hint={t('hint_search_document')}
          isFiltered={!isSameDay(fromDate, usual.fromDate) || !isSameDay(toDate, usual.toDate)}
          onFilter={() =>
            openFilterSheet(search, { rows, cleared: usualDays(), confirmLabel: 'see_results' })
          }
        />
      </LabeledField>
    </div>
  )
}

const rows: readonly FormRow<DayRange>[] = [{ label: 'time', kind: 'days', from: 'fromDate', to: 'toDate' }]

function FolderTotal({ folder }: { folder: DocumentPickerController['folders'][number] }) {
  const { totals, key } = useControllerState(folder)
  const total = totals.get(key)
  return total === undefined ? null : `(${total})`
}

function Row({ picker, document }: { picker: DocumentPickerController; document: ReceivedDocument }) {
  const { ids } = useControllerState(picker.chosen)
  return (
    <FolderDocumentRow
      document={document}
      isChosen={ids.has(document.documentId)}
      onChange={() => picker.documentTapped(document)}
    />
  )
}
