import { statusFilters } from '../../services/documents/filterCatalogs'
import { type DocumentListController, listKey } from '../../shared/documents/DocumentListController'
import { useControllerState } from '../../state/hooks'
import { ChoiceStrip } from '../../ui_kit/tabs/ChoiceStrip'
import { useTexts } from '../../ui_kit/texts/LanguageController'

/** The statuses of documents as tabs, and the groups of the chosen status as chips below them. */
export function DocumentTabsView({ list }: { list: DocumentListController }) {
  const t = useTexts()
  const { documentTypeId, groupId } = useControllerState(list)
  const { totals } = useControllerState(list.documents)
  const tabs = useControllerState(statusFilters()).value?.statusDocument ?? []
  const groups = tabs.find(({ typeId }) => typeId === documentTypeId)?.groupDocument ?? []
  return (
    <>
      <ChoiceStrip
        look="tabs"
        label={t('list_document')}
        choices={tabs.map(({ typeId, name, groupDocument }) => ({
          id: typeId,
          label: name,
          total: groupDocument.length > 0 ? undefined : totals.get(listKey(typeId, null)),
        }))}
        chosenId={documentTypeId}
        onChoose={(id) => list.tabSelected(id)}
      />
      <ChoiceStrip
        look="chips"
        label={t('documentGroups')}
        choices={groups.map(({ sysCatId, name }) => ({
          id: sysCatId,
          label: name ?? '',
          total: totals.get(listKey(documentTypeId, sysCatId)),
        }))}
        chosenId={groupId}
        onChoose={(id) => list.tabSelected(documentTypeId, id)}
      />
    </>
  )
}
