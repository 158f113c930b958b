import type { ComponentProps } from 'react'
import type { Loaded } from '../../state/Loaded'
import type { SelectOption } from '../../ui_kit/dropdowns/SearchableSelectField'
import { SelectField } from '../../ui_kit/dropdowns/SelectField'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { useTexts } from '../../ui_kit/texts/LanguageController'

/** A choice between options that a service returns. If they can't be loaded, the field offers to try again. */
export function LoadedSelectField<Value, Query>({
  loaded,
  optionsOf,
  ...field
}: LoadedSelectFieldProps<Value, Query>) {
  const t = useTexts()
  return (
    <LoadedView loaded={loaded}>
      {(value) => <SelectField {...field} hint={t('choose')} options={optionsOf(value)} />}
    </LoadedView>
  )
}

interface LoadedSelectFieldProps<Value, Query>
  extends Omit<ComponentProps<typeof SelectField<number>>, 'options' | 'hint'> {
  loaded: Loaded<Value, Query>
  optionsOf(value: Value): readonly SelectOption[]
}
