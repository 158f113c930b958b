import { useState } from 'react'
import type { DocumentGroup, GroupType } from '../../services/documents/DocumentGroup'
import { chooseFilter } from '../../shared/filters/FilterSheet'
import { useController, useControllerState } from '../../state/hooks'
import { Ticked } from '../../state/Ticked'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { openPageOrDialog } from '../../ui_kit/dialogs/openPageOrDialog'
import { EmptyDataView } from '../../ui_kit/empty/EmptyDataView'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { PagedListView } from '../../ui_kit/lists/PagedListView'
import { useLayout } from '../../ui_kit/look/useLayout'
import { SearchBar } from '../../ui_kit/search/SearchBar'
import { ChoiceStrip } from '../../ui_kit/tabs/ChoiceStrip'
import { translate, useTexts } from '../../ui_kit/texts/LanguageController'
import { choiceOf, type GroupChoice, GroupController } from './GroupController'
import { GroupRow } from './GroupRow'
import styles from './RecipientGroupPicker.module.css'
import { ChosenGroup } from './Recipients'
import type { TransferController } from './TransferController'

/** Lets people choose the groups that get the document. Going back changes nothing. */
export async function chooseGroups(transfer: TransferController) {
  const search = transfer.groupSearch ?? new GroupController(transfer.document.documentId)
  const groups = await openPageOrDialog<readonly ChosenGroup[]>(
    translate('choose_individual_group'),
    (close) => <RecipientGroupPicker search={search} chosen={transfer.state.groups} onConfirm={close} />,
    { width: '80%' },
  )
  if (search !== transfer.groupSearch) search.dispose()
  if (groups) transfer.groupsChosen(groups)
}

function RecipientGroupPicker({ search, chosen, onConfirm }: RecipientGroupPickerProps) {
  const t = useTexts()
  // If people untick a group and tick it again, it has all its members, even those that were removed.
  const ticked = useController(() => new Ticked(({ group }: ChosenGroup) => group.groupId ?? 0, chosen))
  const { rows, ids } = useControllerState(ticked)
  const toggle = (group: DocumentGroup) => ticked.toggle(new ChosenGroup(group))
  return (
    <>
      <GroupSearch search={search} />
      <div className={styles.groups}>
        <PagedListView list={search.groups} empty={<EmptyDataView message={t('no_data_search')} />}>
          {(group) => (
            <GroupRow
              group={group}
              search={search}
              isTicked={ids.has(group.groupId ?? 0)}
              onToggle={() => toggle(group)}
            />
          )}
        </PagedListView>
      </div>
      <DialogFooter>
        <PrimaryButton disabled={rows.length === 0} onClick={() => onConfirm(rows)}>
          {t('confirm')}
        </PrimaryButton>
      </DialogFooter>
    </>
  )
}

interface RecipientGroupPickerProps {
  search: GroupController
  chosen: readonly ChosenGroup[]
  onConfirm(groups: readonly ChosenGroup[]): void
}

/** Searches for groups by name, type and scope. For type and scope, phones have a filter and tablets have chips. */
function GroupSearch({ search }: { search: GroupController }) {
  const t = useTexts()
  const isTablet = useLayout() === 'tablet'
  const { filter, request } = useControllerState(search)
  // On tablets the field begins with the last search.
  const [keyword, setKeyword] = useState(request.keyword)
  const { status } = useControllerState(search.groups)
  const choice = choiceOf(request)
  const kinds = [
    { label: 'type_group', key: 'typeId', options: optionsOf(filter?.groupTypes) },
    { label: 'scope', key: 'scopeId', options: optionsOf(filter?.groupScopes) },
  ] as const
  const field = {
    hint: t('enter_group_name_to_search'),
    value: keyword,
    onChange: setKeyword,
  }

  if (!isTablet) {
    const openFilter = async () => {
      const chosen = await chooseFilter<GroupChoice>(
        {
          rows: kinds.map((kind) => ({ kind: 'grid', ...kind })),
          cleared: { typeId: null, scopeId: null },
          confirmLabel: 'confirm',
        },
        choice,
      )
      if (chosen) search.filterChosen(keyword, chosen)
    }
    return (
      <div className={styles.search}>
        <SearchBar
          {...field}
          isFiltered={choice.typeId !== null || choice.scopeId !== null}
          onSearch={(text) => search.keywordSubmitted(text)}
          onFilter={openFilter}
        />
      </div>
    )
  }
  return (
    <div className={styles.search}>
      <AppTextField
        {...field}
        searchIcon="start"
        onClear={() => search.keywordSubmitted('')}
        onSubmit={(text) => search.keywordSubmitted(text)}
      />
      {kinds.map(({ label, key, options }) => (
        <div key={label} className={styles.chips}>
          <span>{t(label)}:</span>
          <ChoiceStrip
            look="chips"
            label={t(label)}
            choices={options}
            chosenId={choice[key]}
            isResting={status === 'loading'}
            onChoose={(id) => search.chipTapped(keyword, key, id)}
          />
        </div>
      ))}
    </div>
  )
}

const optionsOf = (types: readonly GroupType[] | null | undefined) =>
  (types ?? []).flatMap(({ typeId, typeName }) =>
    typeId === null ? [] : [{ id: typeId, label: typeName ?? '' }],
  )
