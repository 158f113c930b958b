import { useState } from 'react'
import { containsText } from '../../models/diacritics'
import { type DropdownLook, DropdownSearchField } from './DropdownSearchField'
import styles from './SearchableSelectField.module.css'

/** One of a list of labelled options, found by typing part of its label. */
export function SearchableSelectField({
  options,
  selectedId,
  onChange,
  ...field
}: SearchableSelectFieldProps) {
  const [text, setText] = useState('')
  return (
    <DropdownSearchField
      {...field}
      value={options.find(({ id }) => id === selectedId)?.label ?? ''}
      suggestions={suggestOptions(options, text)}
      onSearch={setText}
      idOf={({ id }) => id}
      row={({ id, label }) => (
        <span className={id === selectedId ? styles.selected : undefined}>{label}</span>
      )}
      onSelect={({ id }) => onChange(id)}
    />
  )
}

interface SearchableSelectFieldProps extends Omit<DropdownLook, 'look'> {
  options: readonly SelectOption[]
  selectedId: number | null
  onChange(id: number): void
  /** Forgets the choice. Without it there is always one. */
  onClear?(): void
}

export interface SelectOption {
  /** -1 stands for all and comes first. */
  readonly id: number
  readonly label: string
}

export function suggestOptions(options: readonly SelectOption[], text: string): readonly SelectOption[] {
  const isBehind = (a: SelectOption, b: SelectOption) => Number(b.id === -1) - Number(a.id === -1)
  return options
    .filter(({ label }) => containsText(label, text))
    .sort((a, b) => isBehind(a, b) || (a.label < b.label ? -1 : Number(a.label > b.label)))
}
