import { useState } from 'react'
import { containsText } from '../../models/diacritics'
import { type DropdownLook, DropdownSearchField } from './DropdownSearchField'
import styles from './SearchableSelectField.module.css'

/** A field for choosing one of many options, which people find by typing a part of its label. */
export function SearchableSelectField<Id extends number | string>({
  options,
  selectedId,
  keepsOrder = false,
  onChange,
  ...field
}: SearchableSelectFieldProps<Id>) {
  const [text, setText] = useState('')
  return (
    <DropdownSearchField
      {...field}
      value={options.find(({ id }) => id === selectedId)?.label ?? ''}
      suggestions={suggestOptions(keepsOrder ? options : sortOptions(options), text)}
      onSearch={setText}
      idOf={({ id }) => id}
      row={({ id, label }) =>
        id === selectedId ? (
          <span ref={showSelected} className={styles.selected}>
            {label}
          </span>
        ) : (
          label
        )
      }
      onSelect={({ id }) => onChange(id)}
    />
  )
}

const showSelected = (label: HTMLElement | null) => label?.scrollIntoView({ block: 'center' })

interface SearchableSelectFieldProps<Id> extends Omit<DropdownLook, 'look'> {
  options: readonly SelectOption<Id>[]
  selectedId: NoInfer<Id> | null
  /** Keeps the order of the options, instead of sorting them by the alphabet. */
  keepsOrder?: boolean
  onChange(id: NoInfer<Id>): void
  /** Removes the choice. Without `onClear`, people can only change it. */
  onClear?(): void
}

export interface SelectOption<Id = number> {
  /** -1 means all options, and comes first. */
  readonly id: Id
  readonly label: string
  /** The colour of the label, in a field that shows all options below each other. */
  readonly color?: string | undefined
}

export const suggestOptions = <Id,>(options: readonly SelectOption<Id>[], text: string) =>
  options.filter(({ label }) => containsText(label, text))

/** Sorts by the Vietnamese alphabet, in which "Đ" follows "D". */
export function sortOptions<Id>(options: readonly SelectOption<Id>[]): readonly SelectOption<Id>[] {
  const isBehind = (a: SelectOption<Id>, b: SelectOption<Id>) => Number(b.id === -1) - Number(a.id === -1)
  return [...options].sort((a, b) => isBehind(a, b) || alphabet.compare(a.label, b.label))
}

const alphabet = new Intl.Collator('vi')
