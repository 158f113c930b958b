import { useState } from 'react'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { PrimaryButton } from '../../ui_kit/buttons/PrimaryButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { PanelOverList } from '../../ui_kit/panes/ListWithDetail'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { FilterForm } from './FilterForm'
import styles from './FilterPanel.module.css'
import { type FilterRow, isSound } from './FilterRow'

/** The tablet's filter, over the list of a `ListWithDetail`. It has the keyword too. */
export function FilterPanel<Values>({ rows, hint, onSearch, onClear, ...panel }: FilterPanelProps<Values>) {
  const t = useTexts()
  const [keyword, setKeyword] = useState(panel.keyword)
  const [values, setValues] = useState(panel.values)
  const change = (changes: Partial<Values>) => setValues((values) => ({ ...values, ...changes }))
  const canSearch = isSound(rows, values)
  const search = () => canSearch && onSearch(values, keyword)
  return (
    <PanelOverList label={t('text_filter')} onLeave={panel.onLeave}>
      <header className={styles.header}>
        <AppTextField
          hint={hint}
          searchIcon="start"
          value={keyword}
          onChange={setKeyword}
          onSubmit={search}
        />
        <button type="button" onClick={panel.onCancel ?? panel.onLeave}>
          {t('cancel')}
        </button>
      </header>
      <FilterForm rows={rows} values={values} onChange={change} />
      <DialogFooter>
        {onClear ? (
          <ButtonPair
            cancelLabel={t('delete_filter')}
            confirmLabel={t('search_now')}
            canConfirm={canSearch}
            onCancel={onClear}
            onConfirm={search}
          />
        ) : (
          <PrimaryButton disabled={!canSearch} onClick={search}>
            {t('search_now')}
          </PrimaryButton>
        )}
      </DialogFooter>
    </PanelOverList>
  )
}

interface FilterPanelProps<Values> {
  rows: readonly FilterRow<Values>[]
  values: Values
  keyword: string
  /** Of the keyword's field. */
  hint: string
  onSearch(values: Values, keyword: string): void
  /** "delete_filter", where it stands beside the search. */
  onClear?(): void
  /** "cancel" at the top; leaves it unless told. */
  onCancel?(): void
  /** Back and Escape. */
  onLeave(): void
}
