import { useState } from 'react'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import { FilterForm } from './FilterForm'
import { type FilterRow, isSound } from './FilterRow'

/**
 * Asks for a filter. Nothing comes back when it is closed without one of its buttons.
 *
 *   const filter = await chooseFilter({ rows, values: list.state.filter, cleared: emptyFilter })
 *   if (filter) list.filterApplied(filter)
 */
export const chooseFilter = <Values,>(filter: FilterToChoose<Values>) =>
  navigation.show<Values>((close) => <FilterSheet<Values> {...filter} onApply={close} />)

function FilterSheet<Values>({ rows, cleared, confirmLabel, onApply, ...start }: FilterSheetProps<Values>) {
  const t = useTexts()
  const [values, setValues] = useState(start.values)
  const change = (changes: Partial<Values>) => setValues((values) => ({ ...values, ...changes }))
  return (
    <SheetOrDialog title={t('text_filter')} height="fit-content" tabletWidth="50%">
      <FilterForm rows={rows} values={values} onChange={change} />
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('delete_filter')}
          confirmLabel={t(confirmLabel ?? 'search_now')}
          canConfirm={isSound(rows, values)}
          onCancel={() => onApply(cleared)}
          onConfirm={() => onApply(values)}
        />
      </DialogFooter>
    </SheetOrDialog>
  )
}

interface FilterToChoose<Values> {
  rows: readonly FilterRow<Values>[]
  values: Values
  /** What "delete_filter" gives. */
  cleared: Values
  /** "search_now" unless told. */
  confirmLabel?: TextKey
}

interface FilterSheetProps<Values> extends FilterToChoose<Values> {
  onApply(values: Values): void
}
