import { useState } from 'react'
import { containsText } from '../../models/diacritics'
import { type DropdownLook, DropdownSearchField } from './DropdownSearchField'
import styles from './SearchableSelectField.module.css'

/** One of a list of labelled options, found by typing part of its label. */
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
  /** Shows the options as they come, not by the alphabet. */
  keepsOrder?: boolean
  onChange(id: NoInfer<Id>): void
  /** Forgets the choice. Without it there is always one. */
  onClear?(): void
}

export interface SelectOption<Id = number> {
  /** -1 stands for all and comes first. */
  readonly id: Id
  readonly label: string
  /** Of the label, where all options stand below each other. */
  readonly color?: string | undefined
}

export const suggestOptions = <Id,>(options: readonly SelectOption<Id>[], text: string) =>
  options.filter(({ label }) => containsText(label, text))

/** By the Vietnamese alphabet, where "Đ" follows "D". */
export function sortOptions<Id>(options: readonly SelectOption<Id>[]): readonly SelectOption<Id>[] {
  const isBehind = (a: SelectOption<Id>, b: SelectOption<Id>) => Number(b.id === -1) - Number(a.id === -1)
  return [...options].sort((a, b) => isBehind(a, b) || alphabet.compare(a.label, b.label))
}

const alphabet = new Intl.Collator('vi')
