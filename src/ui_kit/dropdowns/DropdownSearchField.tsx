import { Combobox } from '@base-ui/react/combobox'
import { ChevronDown, Search } from 'lucide-react'
import { type ReactNode, useRef, useState } from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import boxStyles from '../fields/AppTextField.module.css'
import { ClearButton } from '../fields/ClearButton'
import { useTexts } from '../texts/LanguageController'
import styles from './DropdownSearchField.module.css'
import type { SuggestionState } from './SuggestionController'

/**
 * A field in which typing finds what can be chosen. It has the looks of a `dropdown`, which is empty while
 * somebody searches in it, or of a `search`, whose text stays and can be deleted together with the choice.
 */
export function DropdownSearchField<Item>({
  look = 'dropdown',
  value,
  hint,
  suggestions,
  status = 'ready',
  hasError,
  disabled,
  idOf,
  row,
  onSearch,
  onSelect,
  onClear,
}: DropdownSearchFieldProps<Item>) {
  const t = useTexts()
  const [frame, setFrame] = useState<HTMLElement | null>(null)
  const input = useRef<HTMLInputElement>(null)
  const [isEditing, setIsEditing] = useState(false)
  /** Null while the field shows `value`, and nobody has typed over it. */
  const [typed, setTyped] = useState<string | null>(null)

  const text = typed ?? value ?? ''
  const hasFailed = status === 'failed'
  const isNothingFound = status === 'ready' && suggestions.length === 0 && Boolean(typed)
  const isOpen =
    isEditing && (suggestions.length > 0 || status === 'searching' || hasFailed || isNothingFound)

  const search = (next: string) => {
    setTyped(next)
    onSearch(next)
  }
  const open = () => {
    setIsEditing(true)
    if (look === 'dropdown') return search('')
    input.current?.select()
    onSearch(typed ?? '')
  }
  const leave = () => {
    setIsEditing(false)
    if (value !== undefined) setTyped(null)
    input.current?.blur()
  }
  const change = (next: string) => {
    search(next)
    if (look === 'search' && next.trim() === '') onClear?.()
  }
  const clear = () => {
    // The button goes. A second tap would hit the field below it, and open the suggestions.
    ignoreSecondTap()
    if (isEditing || value === undefined) search('')
    if (look === 'search' || !isEditing) onClear?.()
  }

  return (
    <Combobox.Root<Item>
      items={suggestions}
      filter={null}
      value={null}
      onValueChange={(item) => {
        if (item === null) return
        // The suggestions close. A second tap would hit what lay below them.
        ignoreSecondTap()
        setTyped(null)
        onSelect(item)
      }}
      inputValue={text}
      open={isOpen}
      onOpenChange={(opens, { reason }) => {
        if (opens) return
        // The Enter key without a choice leaves the suggestions open.
        if (reason === 'none') closeKeyboard()
        else leave()
      }}
      disabled={disabled}
    >
      <div ref={setFrame}>
        <Combobox.InputGroup
          className={boxStyles.box}
          data-error={hasError || undefined}
          data-disabled={disabled || undefined}
        >
          {look === 'search' && <Search size={20} className={boxStyles.searchIcon} aria-hidden />}
          <Combobox.Input
            ref={input}
            className={boxStyles.input}
            placeholder={hint}
            enterKeyHint="search"
            aria-invalid={hasError || undefined}
            onFocus={open}
            onBlur={() => !isOpen && leave()}
            // `onInputValueChange` doesn't come while an accent is being typed.
            onChange={(event) => change(event.target.value)}
          />
          {text && !disabled && (isEditing || value === undefined || onClear) && (
            <ClearButton onClear={clear} />
          )}
          {look === 'dropdown' && <ChevronDown size={20} className={styles.arrow} aria-hidden />}
        </Combobox.InputGroup>
      </div>
      <Combobox.Portal container={frame}>
        <Combobox.Positioner className={styles.positioner} positionMethod="fixed" sideOffset={4}>
          <Combobox.Popup className={styles.popup} aria-busy={status === 'searching'}>
            <Combobox.Status className={styles.status}>
              {status === 'searching' && <DotsLoadingIndicator />}
              {isNothingFound && t('no_search_result')}
              {hasFailed && t('error_data')}
            </Combobox.Status>
            <Combobox.List className={styles.list}>
              {(item: Item) => (
                <Combobox.Item key={idOf(item)} value={item} className={styles.item}>
                  {row(item)}
                </Combobox.Item>
              )}
            </Combobox.List>
          </Combobox.Popup>
        </Combobox.Positioner>
      </Combobox.Portal>
    </Combobox.Root>
  )
}

interface DropdownSearchFieldProps<Item> extends DropdownLook {
  /** What stands in the field while nobody searches. Without it the field keeps what was typed. */
  value?: string
  suggestions: readonly Item[]
  status?: SuggestionState<Item>['status']
  idOf(item: Item): string | number
  row(item: Item): ReactNode
  /** With an empty text when the field is opened. */
  onSearch(text: string): void
  onSelect(item: Item): void
  /** Forgets the choice. Without it there is always one. */
  onClear?(): void
}

/** What fields built on this one leave to their callers. */
export interface DropdownLook {
  look?: 'dropdown' | 'search'
  hint: string
  hasError?: boolean
  disabled?: boolean
}
