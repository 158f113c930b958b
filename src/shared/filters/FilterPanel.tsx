import { useState } from 'react'
import type { ListSearch } from '../../state/ListSearch'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { ConfirmButton } from '../../ui_kit/buttons/ConfirmButton'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { AppTextField } from '../../ui_kit/fields/AppTextField'
import { PanelOverList } from '../../ui_kit/panes/ListWithDetail'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FilterPanel.module.css'
import type { ListFilter } from './ListFilter'
import { useFilling } from './useFilling'

/** The filter on tablets. It covers the list of a `ListWithDetail`, and has a field for the keyword, too. */
export function FilterPanel<Values extends object>({ search, hint, ...panel }: FilterPanelProps<Values>) {
  const t = useTexts()
  const [filter] = useState(panel.filter)
  const [keyword, setKeyword] = useState(search.state.typedKeyword)
  const { fields, values, canApply } = useFilling(filter, search.state.filter)
  const apply = () => canApply && void search.requested({ keyword, filter: values })
  const clear = () =>
    void search.requested({ keyword: filter.clearsKeyword ? '' : keyword, filter: filter.cleared })
  const leave = () => search.panelShown(false)
  const confirmLabel = t(filter.confirmLabel ?? 'search_now')
  return (
    <PanelOverList label={t('text_filter')} onLeave={leave}>
      <header className={styles.header}>
        <AppTextField hint={hint} searchIcon="start" value={keyword} onChange={setKeyword} onSubmit={apply} />
        <button type="button" onClick={filter.isClearedByCancel ? clear : leave}>
          {t('cancel')}
        </button>
      </header>
      {fields}
      <DialogFooter>
        {filter.isClearedByCancel ? (
          <ConfirmButton disabled={!canApply} onClick={apply}>
            {confirmLabel}
          </ConfirmButton>
        ) : (
          <ButtonPair
            cancelLabel={t('delete_filter')}
            confirmLabel={confirmLabel}
            canConfirm={canApply}
            onCancel={clear}
            onConfirm={apply}
          />
        )}
      </DialogFooter>
    </PanelOverList>
  )
}

interface FilterPanelProps<Values extends object> {
  search: ListSearch<Values>
  filter: () => ListFilter<Values>
  hint: string
}
