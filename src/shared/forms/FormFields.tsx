import { LabeledField } from '../../ui_kit/fields/LabeledField'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FormFields.module.css'
import type { FormRow } from './FormRow'
import { type Fault, type Faults, tell } from './faults'
import { RowControl } from './RowControl'

/**
 * Draws the fields of a form or a filter, in a `FormDialog`, a sheet or a page.
 *
 *   <FormFields rows={rows} values={values} faults={faults} onChange={form.changed} />
 */
export function FormFields<Values extends object>({ rows, ...form }: FormFieldsProps<Values>) {
  return (
    <div className={styles.fields}>
      {rows.map(
        (row, place) =>
          (row.when?.(form.values) ?? true) && (
            <div key={row.label ?? place} className={styles.field} data-width={row.width}>
              <Field row={row} {...form} />
            </div>
          ),
      )}
    </div>
  )
}

interface FormFieldsProps<Values> {
  rows: readonly FormRow<Values>[]
  values: Values
  faults?: Faults<Values>
  /** In a filter each choice has an option for "all". */
  isFilter?: boolean
  onChange(changes: Partial<Values>): void
}

function Field<Values extends object>({ row, faults = {}, isFilter = false, ...form }: FieldProps<Values>) {
  const t = useTexts()
  const { values } = form
  const fault = faultOf(row, faults)
  const isRequired = typeof row.required === 'function' ? row.required(values) : row.required === true
  const control = (
    <RowControl {...form} row={row} hasError={Boolean(fault)} isFilter={isFilter} isRequired={isRequired} />
  )
  if (!row.label || row.kind === 'box') return control
  return (
    <LabeledField
      label={t(row.label)}
      isRequired={isRequired && !isFilter}
      trailing={
        row.kind === 'text' &&
        row.lines &&
        row.maxLength &&
        `${((values[row.key] as string | null) ?? '').length}/${row.maxLength}`
      }
      fault={fault ? tell(fault, t) : undefined}
    >
      {control}
    </LabeledField>
  )
}

interface FieldProps<Values> extends Omit<FormFieldsProps<Values>, 'rows'> {
  row: FormRow<Values>
}

function faultOf<Values>(row: FormRow<Values>, faults: Faults<Values>): Fault | false | null | undefined {
  if (row.kind === 'days') return faults[row.from] || faults[row.to]
  return row.key && faults[row.key]
}
