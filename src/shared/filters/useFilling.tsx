import { useState } from 'react'
import { FormBody } from '../../ui_kit/forms/FormBody'
import { FormFields } from '../forms/FormFields'
import { firstOf } from '../forms/faults'
import type { ListFilter } from './ListFilter'

/** Returns the fields of an open filter, and their values until people apply them. */
export function useFilling<Values extends object>({ rows, faultsOf }: ListFilter<Values>, start: Values) {
  const [values, setValues] = useState(start)
  const faults = faultsOf?.(values) ?? {}
  return {
    values,
    canApply: firstOf(faults) === null,
    fields: (
      <FormBody>
        <FormFields
          isFilter
          rows={rows}
          values={values}
          faults={faults}
          onChange={(changes) => setValues((values) => ({ ...values, ...changes }))}
        />
      </FormBody>
    ),
  }
}
