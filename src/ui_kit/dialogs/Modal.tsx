import {
  type ComponentProps,
  createContext,
  type KeyboardEvent,
  type MouseEvent,
  type ReactNode,
  useContext,
  useId,
} from 'react'
import { pressedKey } from '../../platform/pressedKey'
import { DrawnNext } from '../look/DrawnNext'
import { navigation } from '../navigator/NavigationService'
import { Place } from '../navigator/Place'
import { useTexts } from '../texts/LanguageController'
import styles from './Modal.module.css'

/**
 * The base of all dialogs and sheets: the dimmed page around them, their name and the focus. The navigator makes
 * everything below unreachable, and decides how people can close them.
 */
export function Modal({ label, children, ...frame }: ModalFrame) {
  const t = useTexts()
  const titleId = useId()
  const leaveBy = useLeaveBy()
  const leaveByEscape = (event: KeyboardEvent) => {
    if (pressedKey(event) === 'Escape' && leaveBy !== 'buttons') navigation.leave()
  }
  return (
    <>
      {leaveBy === 'anything' ? (
        <button
          type="button"
          className={styles.barrier}
          aria-label={t('close')}
          tabIndex={-1}
          onClick={() => navigation.leave()}
          onKeyDown={leaveByEscape}
        />
      ) : (
        <div className={styles.barrier} />
      )}
      <DrawnNext>
        <div
          {...frame}
          ref={takeFocus}
          role="dialog"
          aria-modal
          aria-label={label}
          aria-labelledby={label ? undefined : titleId}
          tabIndex={-1}
          onKeyDown={leaveByEscape}
          onClick={keepFocus}
        >
          <TitleId value={titleId}>{children}</TitleId>
        </div>
      </DrawnNext>
    </>
  )
}

/** Returns how the dialog or sheet around this component may be closed. */
export const useLeaveBy = () => useContext(Place).layer?.leaveBy ?? 'anything'

/** Returns the `id` for the heading of the dialog or sheet around this component. Undefined if there is none. */
export const useModalTitleId = () => useContext(TitleId)

const TitleId = createContext<string | undefined>(undefined)

export interface ModalProps {
  /** The name for screen readers, if there is no title bar inside. */
  label?: string
  /** The `id` of a text that screen readers read after the name. */
  'aria-describedby'?: string
  children: ReactNode
}

type ModalFrame = ModalProps & Pick<ComponentProps<'div'>, 'className' | 'style' | 'onPointerDown'>

/**
 * The pressed element may disappear and take the focus with it. The dialog then takes the focus, or no key would reach
 * it.
 */
function keepFocus({ currentTarget: modal }: MouseEvent<HTMLElement>) {
  requestAnimationFrame(() => {
    if (document.activeElement === document.body) modal.focus({ preventScroll: true })
  })
}

/** Gives the dialog the focus, unless a field inside already has it. */
function takeFocus(modal: HTMLElement | null) {
  if (modal && !modal.contains(document.activeElement)) modal.focus({ preventScroll: true })
}
