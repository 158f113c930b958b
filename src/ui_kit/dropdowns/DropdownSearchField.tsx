import { Combobox } from '@base-ui/react/combobox'
import { ChevronDown, Search } from 'lucide-react'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { closeKeyboard } from '../../platform/closeKeyboard'
import { DotsLoadingIndicator } from '../busy/DotsLoadingIndicator'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import boxStyles from '../fields/AppTextField.module.css'
import { ClearButton } from '../fields/ClearButton'
import { typing } from '../fields/typing'
import { bringIntoSight } from '../forms/bringIntoSight'
import { useUnsettled } from '../forms/unsettled'
import { useTexts } from '../texts/LanguageController'
import { showErrorToast } from '../toasts/toasts'
import styles from './DropdownSearchField.module.css'
import type { SuggestionState } from './SuggestionController'

/**
 * A field in which typing finds what can be chosen. It has the looks of a `dropdown`, which is empty while
 * somebody searches in it, or of a `search`, whose text stays and can be deleted together with the choice.
 *
 * What is typed is no choice: two colleagues may have the same name. A form that is confirmed without one goes out only
 * after people have seen what the field holds.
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
  /** A new one each time that the field shows what can be typed over. */
  const [offer, setOffer] = useState({})
  /** Null while nobody has typed over `value`, which shows again when the field is left. */
  const [typed, setTyped] = useState<string | null>(null)
  /** The form was confirmed while something was typed that nobody had chosen. */
  const [isMissed, setMissed] = useState(false)
  useUnsettled(!isMissed && Boolean(typed?.trim()) && typed !== value, () => {
    setMissed(true)
    leave()
    // In a section that somebody has closed.
    const isOutOfSight = frame?.offsetParent === null
    if (isOutOfSight) showErrorToast(missed)
  })
  const missed = `${t('not_chosen')}: ${typed}`

  // The library has two buttons for screen readers, with English names.
  const nameButtons = () => {
    for (const button of frame?.querySelectorAll('[aria-label="Dismiss"]') ?? []) {
      button.setAttribute('aria-label', t('hide_suggestions'))
    }
  }

  const isTypedShown = isEditing || (value === undefined && !isMissed)
  const text = (isTypedShown ? typed : null) ?? value ?? ''
  const hasFailed = status === 'failed'
  const isNothingFound = status === 'ready' && suggestions.length === 0 && Boolean(typed)
  const isOpen =
    isEditing && (suggestions.length > 0 || status === 'searching' || hasFailed || isNothingFound)

  const search = (next: string) => {
    setTyped(next)
    onSearch(next)
  }
  const open = () => {
    // What was missed can still be chosen.
    const last = isMissed || value === undefined ? typed : null
    setIsEditing(true)
    setMissed(false)
    setTyped(look === 'dropdown' ? (last ?? '') : last)
    setOffer({})
    onSearch(last ?? '')
  }
  useEffect(() => {
    if (input.current === document.activeElement) input.current?.select()
  }, [offer])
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
      onOpenChange={(opens, { reason, event }) => {
        if (opens) return reason === 'list-navigation' && open()
        // The Enter key without a choice leaves the suggestions open.
        if (reason === 'none') return closeKeyboard()
        if (reason === 'escape-key' && value !== undefined) setTyped(null)
        if (!(event instanceof KeyboardEvent)) return leave()
        // Whoever uses keys goes on from here.
        setIsEditing(false)
        setOffer({})
      }}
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
            // Safari puts the caret where the press ends, which opened the field: nothing could be typed over any more.
            onMouseDown={() =>
              isEditing || addEventListener('mouseup', (event) => event.preventDefault(), { once: true })
            }
            onClick={() => isEditing || open()}
            onBlur={() => !isOpen && leave()}
            // `onInputValueChange` doesn't come while an accent is being typed.
            {...typing(change)}
          />
          {text && !disabled && (isEditing || value === undefined || onClear) && (
            <ClearButton onClear={clear} />
          )}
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
          <Combobox.Popup ref={nameButtons} className={styles.popup} aria-busy={status === 'searching'}>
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
