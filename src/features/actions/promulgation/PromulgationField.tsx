import { formatDate } from '../../../models/dates'
import { chooseUnits } from '../../../shared/units/OrganizationSearchSheet'
import { useControllerState } from '../../../state/hooks'
import { CalendarDateField } from '../../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../../ui_kit/dates/pickDate'
import { SearchableSelectField } from '../../../ui_kit/dropdowns/SearchableSelectField'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { TapField } from '../../../ui_kit/fields/TapField'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { PromulgationController } from './PromulgationController'
import styles from './PromulgationForm.module.css'
import type { FormInput, FormRow } from './rows'

export function PromulgationField({ row, form }: PromulgationFieldProps) {
  const t = useTexts()
  const { values, faults } = useControllerState(form)
  const { label, input, when, required, error } = row
  if (when && !when(values, form.facts)) return null
  const isCounted = input.type === 'text' && input.lines !== undefined
  return (
    <div className={styles.field} data-width={widthOf(row)}>
      <LabeledField
        label={t(label)}
        isRequired={typeof required === 'function' ? required(values) : required}
        trailing={isCounted && `${values[input.field].length}/${input.maxLength}`}
      >
        <Input
          input={input}
          form={form}
          label={t(label)}
          hasError={error !== undefined && faults.includes(error)}
        />
      </LabeledField>
    </div>
  )
}

/** A date that can be cleared needs a row of its own on the phone. */
function widthOf({ input, isLong }: FormRow) {
  if (input.type === 'text' && input.lines) return 'full'
  if (isLong) return 'long'
  return input.type === 'date' && input.canClear ? 'date' : undefined
}

interface PromulgationFieldProps {
  row: FormRow
  form: PromulgationController
}

function Input({ input, form, label, hasError }: InputProps) {
  const t = useTexts()
  const { values } = useControllerState(form)
  const { facts } = form
  switch (input.type) {
    case 'text': {
      const { field, maxLength, lines, isNumber, hint } = input
      const change = (text: string) => form.changed({ [field]: isNumber ? text.replace(/\D/g, '') : text })
      return (
        <AppTextField
          hint={hint ? t(hint) : ''}
          inputMode={isNumber ? 'numeric' : undefined}
          maxLength={maxLength}
          lines={lines}
          value={values[field]}
          hasError={hasError}
          onChange={change}
        />
      )
    }
    case 'list': {
      const { field, canClear, options } = input
      return (
        <SearchableSelectField
          hint={t('choose')}
          options={options(facts, values).filter(({ id }) => id !== -1)}
          selectedId={values[field]}
          keepsOrder
          hasError={hasError}
          onChange={(id) => form.changed({ [field]: id })}
          onClear={canClear ? () => form.changed({ [field]: null }) : undefined}
        />
      )
    }
    case 'place': {
      // The text's own place need not be one of the usual ones.
      const places = [...new Set([...(facts.catalog.receiverPlaces ?? []), facts.text.receiverPlace])]
      return (
        <SearchableSelectField
          hint={t('choose')}
          options={places.map((label, id) => ({ id, label })).filter(({ label }) => label)}
          selectedId={places.indexOf(values.receivePlace)}
          keepsOrder
          hasError={hasError}
          onChange={(id) => form.changed({ receivePlace: places[id] })}
        />
      )
    }
    case 'date': {
      const { field, canClear } = input
      const date = values[field]
      const choose = async () => {
        const chosen = await pickDate({ startDate: date ?? undefined })
        if (chosen) form.changed({ [field]: chosen })
      }
      return (
        <CalendarDateField
          label={label}
          value={date ? formatDate('dd/MM/yyyy', date) : ''}
          placeholder="dd/mm/yyyy"
          hasError={hasError}
          onTap={choose}
          onClear={canClear ? () => form.changed({ [field]: null }) : undefined}
        />
      )
    }
    default: {
      const isMultiple = input.type === 'corpus'
      const chosen = isMultiple ? values.corpus : [values.sender].filter((unit) => unit !== null)
      const choose = async () => {
        const units = (await chooseUnits({ chosen, isMultiple })) ?? []
        // Whoever lifts the choice leaves everything as it was.
        if (units[0]) form.changed(isMultiple ? { corpus: units } : { sender: units[0] })
      }
      return (
        <TapField
          label={label}
          value={chosen.map(({ pathName, name }) => (isMultiple && pathName) || name).join(', ')}
          placeholder={t('choose')}
          hasError={hasError}
          onTap={choose}
        />
      )
    }
  }
}

interface InputProps {
  input: FormInput
  form: PromulgationController
  label: string
  hasError: boolean
}
