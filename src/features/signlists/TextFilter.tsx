import { DocumentFilterCatalog } from '../../models/DocumentFilterCatalog'
import { emptyFilter } from '../../services/sign/signListRequest'
import { FilterPanel } from '../../shared/filters/FilterPanel'
import { chooseFilter } from '../../shared/filters/FilterSheet'
import type { TextList } from '../../shared/signlists/TextList'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { filterOf, filterRows, valuesOf } from './filterRows'

/** The phone's filter. Without one the keyword stays in force. */
export async function openTextFilter({ list, isForTicking }: TextFilterProps) {
  const { search } = list.state
  const values = await chooseFilter({
    rows: filterRows(search, { ...sources(), layout: 'phone', isForTicking }),
    values: valuesOf(search.filter),
    cleared: valuesOf(emptyFilter),
    confirmLabel: 'confirm',
  })
  if (values) await list.searchRequested({ filter: filterOf(values) })
}

/** The tablet's filter, which lies over the list. */
export function TextFilterPanel({ list, isForTicking }: TextFilterProps) {
  const t = useTexts()
  const { search, typedKeyword } = useControllerState(list)
  return (
    <FilterPanel
      rows={filterRows(search, { ...sources(), layout: 'tablet', isForTicking })}
      values={valuesOf(search.filter)}
      keyword={typedKeyword}
      hint={t('hint_search_sign')}
      onSearch={(values, keyword) => list.searchRequested({ keyword, filter: filterOf(values) })}
      onCancel={() => list.searchRequested({ keyword: '', filter: emptyFilter })}
      onLeave={() => list.filterShown(false)}
    />
  )
}

interface TextFilterProps {
  list: TextList
  isForTicking?: boolean
}

function sources() {
  const { textFilterCatalog, orgRoles } = SessionStore.current
  return { catalog: textFilterCatalog ?? new DocumentFilterCatalog(), orgRoles }
}
