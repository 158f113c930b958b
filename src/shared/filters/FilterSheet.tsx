import type { ListSearch } from '../../state/ListSearch'
import { ButtonPair } from '../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../ui_kit/dialogs/DialogFooter'
import { navigation } from '../../ui_kit/navigator/NavigationService'
import type { LeaveBy } from '../../ui_kit/navigator/Place'
import { SheetOrDialog } from '../../ui_kit/sheets/SheetOrDialog'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { ListFilter } from './ListFilter'
import { useFilling } from './useFilling'

/**
 * Lets people change the filter of a list, and then searches. Nothing changes if they close the sheet without using its
 * buttons.
 */
export async function openFilterSheet<Values extends object>(
  search: ListSearch<Values>,
  filter: ListFilter<Values>,
) {
  const values = await chooseFilter(filter, search.state.filter)
  if (values) await search.requested({ filter: values })
}

export const chooseFilter = <Values extends object>(
  filter: ListFilter<Values>,
  values: Values,
  leaveBy?: LeaveBy,
) =>
  navigation.show<Values>(
    (close) => <FilterSheet<Values> filter={filter} values={values} onApply={close} />,
    { leaveBy },
  )

function FilterSheet<Values extends object>({ filter, values: start, onApply }: FilterSheetProps<Values>) {
  const t = useTexts()
  const { fields, values, canApply } = useFilling(filter, start)
  return (
    <SheetOrDialog title={t('text_filter')} height="fit-content" tabletWidth="50%">
      {fields}
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('delete_filter')}
          confirmLabel={t(filter.confirmLabel ?? 'search_now')}
          canConfirm={canApply}
          onCancel={() => onApply(filter.cleared)}
          onConfirm={() => onApply(values)}
        />
      </DialogFooter>
    </SheetOrDialog>
  )
}

interface FilterSheetProps<Values> {
  filter: ListFilter<Values>
  values: Values
  onApply(values: Values): void
}
