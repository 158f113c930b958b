import { Field } from '@base-ui/react/field'
import type { ReactNode } from 'react'
import styles from './LabeledField.module.css'

/** A form field below its label. A tap on the label also reaches the field. */
export function LabeledField({ label, isRequired, trailing, fault, children }: LabeledFieldProps) {
  return (
    <Field.Root>
      <div className={styles.line}>
        <Field.Label className={styles.label}>
          {label}
          {isRequired && <span className={styles.star}> *</span>}
          <span aria-hidden>:</span>
        </Field.Label>
        {trailing}
      </div>
      {children}
      {fault && (
        <Field.Error match className={styles.fault} data-fault>
          {fault}
        </Field.Error>
      )}
    </Field.Root>
  )
}

interface LabeledFieldProps {
  label: string
  isRequired?: boolean
  /** A button or a number at the end of the label's line. */
  trailing?: ReactNode
  /** Tells what is missing or wrong. The field itself needs `hasError`. */
  fault?: string | undefined
  children: ReactNode
}
