import { Combobox } from '@base-ui/react/combobox'
import { ChevronDown, Search } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import boxStyles from '../fields/AppTextField.module.css'
import { ClearButton } from '../fields/ClearButton'
import { bringIntoSight } from '../forms/bringIntoSight'
import { useUnsettled } from '../forms/unsettled'
import { useTexts } from '../texts/LanguageController'
import { showErrorToast } from '../toasts/toasts'
import styles from './DropdownSearchField.module.css'
import type { SuggestionState } from './SuggestionController'

/**
 * A field in which people type to find something, and then choose it. With the look `dropdown`, the field is emptied
 * when a search begins. With `search`, the text stays, and deleting it also removes the choice.
 *
 * People have to choose a suggestion, because two colleagues may have the same name. If they confirm a form after only
 * typing, the form isn't sent at first, and the field shows that nothing was chosen.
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
  /** Without `value`, the field keeps the typed text when people leave. */
  const keepsTyped = value === undefined
  /** Changes each time the text is to be selected, so that people can type over it. */
  const [selection, setSelection] = useState({})
  /** The text that people have typed, or null before they type. When they leave, the field shows `value` again. */
  const [typed, setTyped] = useState<string | null>(null)
  /** Whether people have confirmed the form with text that they typed but didn't choose. */
  const [isMissed, setMissed] = useState(false)
  useUnsettled(!isMissed && Boolean(typed?.trim()) && typed !== value, () => {
    setMissed(true)
    leave()
    // A closed section also hides the message below the field. Then a toast shows it.
    const isOutOfSight = frame?.offsetParent === null
    if (isOutOfSight) showErrorToast(missed)
  })
  const missed = `${t('not_chosen')}: ${typed}`

  // The library adds two buttons for screen readers, with English names. Gives them names in the person's language.
  const nameButtons = () => {
    for (const button of frame?.querySelectorAll('[aria-label="Dismiss"]') ?? []) {
      button.setAttribute('aria-label', t('hide_suggestions'))
    }
  }

  const showsTyped = isEditing || (keepsTyped && !isMissed)
  const text = (showsTyped ? typed : null) ?? value ?? ''
  const canClear = text !== '' && !disabled && (isEditing || keepsTyped || onClear !== undefined)
  const isSearching = status === 'searching'
  const hasFailed = status === 'failed'
  const isNothingFound = status === 'ready' && suggestions.length === 0 && Boolean(typed)
  const isOpen = isEditing && (suggestions.length > 0 || isSearching || hasFailed || isNothingFound)

  const search = (next: string) => {
    setTyped(next)
    // Some keyboards write accents as separate characters. Joins them to their letters, because the search wouldn't
    // find anything otherwise.
    onSearch(next.normalize('NFC'))
  }
  const open = () => {
    // The typed text stays if people have confirmed the form without choosing a suggestion. Now they can choose one. It
    // also stays in fields without `value`.
    const last = isMissed || keepsTyped ? typed : null
    setIsEditing(true)
    setMissed(false)
    setTyped(look === 'dropdown' ? (last ?? '') : last)
    setSelection({})
    onSearch(last ?? '')
  }
  useEffect(() => {
    if (input.current === document.activeElement) input.current?.select()
  }, [selection])
  const leave = () => {
    setIsEditing(false)
    input.current?.blur()
  }
  const change = (next: string) => {
    setIsEditing(true)
    search(next)
    if (look === 'search' && next.trim() === '') onClear?.()
  }
  const clear = () => {
    // The button disappears. A second tap would hit the field below it, and open the suggestions.
    ignoreSecondTap()
    if (isEditing || keepsTyped) search('')
    if (look === 'search' || !isEditing) onClear?.()
  }

  const choose = (item: Item | null) => {
    if (item === null) return
    // The suggestions close. A second tap would hit something below them.
    ignoreSecondTap()
    setTyped(null)
    onSelect(item)
  }
  const openOrClose = (opens: boolean, { reason, event }: Combobox.Root.ChangeEventDetails) => {
    if (opens) return reason === 'list-navigation' && open()
    // The Enter key was pressed without a choice. The suggestions stay open.
    if (reason === 'none') return closeKeyboard()
    if (reason === 'escape-key' && !keepsTyped) setTyped(null)
    if (!(event instanceof KeyboardEvent)) return leave()
    // If a key has closed the suggestions, the focus stays in this field.
    setIsEditing(false)
    setSelection({})
  }

  return (
    <Combobox.Root<Item>
      items={suggestions}
      filter={null}
      value={null}
      onValueChange={choose}
      inputValue={text}
      open={isOpen}
      onOpenChange={openOrClose}
      disabled={disabled}
    >
      <div ref={setFrame}>
        <Combobox.InputGroup
          className={boxStyles.box}
          data-error={hasError || isMissed || undefined}
          data-disabled={disabled || undefined}
        >
          {look === 'search' && <Search size={20} className={boxStyles.searchIcon} aria-hidden />}
          <Combobox.Input
            ref={input}
            className={boxStyles.input}
            placeholder={hint}
            enterKeyHint="search"
            aria-invalid={hasError || isMissed || undefined}
            onFocus={open}
            // Safari puts the caret where the press ends. Then the text isn't selected any more, and people can't type
            // over it.
            onMouseDown={() =>
              isEditing || addEventListener('mouseup', (event) => event.preventDefault(), { once: true })
            }
            onClick={() => isEditing || open()}
            onBlur={() => !isOpen && leave()}
            // `onInputValueChange` isn't called while an accent is being typed.
            onChange={(event) => change(event.target.value)}
          />
          {canClear && <ClearButton onClear={clear} />}
          {look === 'dropdown' && <ChevronDown size={20} className={styles.arrow} aria-hidden />}
        </Combobox.InputGroup>
        {isMissed && (
          <p ref={bringIntoSight} className={styles.missed} role="alert">
            {missed}
          </p>
        )}
      </div>
      <Combobox.Portal container={frame}>
        <Combobox.Positioner className={styles.positioner} positionMethod="fixed" sideOffset={4}>
          <Combobox.Popup ref={nameButtons} className={styles.popup} aria-busy={isSearching}>
            <Combobox.Status className={styles.status}>
              {isSearching && <DotsLoadingIndicator />}
              {isNothingFound && t('no_search_result')}
              {hasFailed && t('error_data')}
            </Combobox.Status>
            <Combobox.List>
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
  /** The text of the field while nobody searches. Without `value`, the field keeps the typed text. */
  value?: string
  suggestions: readonly Item[]
  status?: SuggestionState<Item>['status']
  idOf(item: Item): string | number
  row(item: Item): ReactNode
  /** Also called when the field opens, usually with an empty text. */
  onSearch(text: string): void
  onSelect(item: Item): void
  /** Removes the choice. Without `onClear`, people can only change it. */
  onClear?(): void
}

/** Fields that use `DropdownSearchField` pass these props on. */
export interface DropdownLook {
  look?: 'dropdown' | 'search'
  hint: string
  hasError?: boolean
  disabled?: boolean
}
