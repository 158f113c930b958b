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
 * What dialogs and sheets share: the dimmed page around them, their name and the focus. The navigator keeps
 * everything below out of reach, and was told how they may be left.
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

/** How the dialog or sheet around it may be left. */
export const useLeaveBy = () => useContext(Place).layer?.leaveBy ?? 'anything'

/** The `id` for the heading that names the dialog or sheet around it. */
export const useModalTitleId = () => useContext(TitleId)

const TitleId = createContext<string | undefined>(undefined)

/** What a caller settles about any dialog or sheet. */
export interface ModalProps {
  /** Its name for screen readers, where no title bar inside gives one. */
  label?: string
  /** The `id` of what screen readers tell with the name. */
  'aria-describedby'?: string
  children: ReactNode
}

type ModalFrame = ModalProps & Pick<ComponentProps<'div'>, 'className' | 'style' | 'onPointerDown'>

/** What was pressed may be gone after it, and the focus with it: then no key would reach the dialog. */
function keepFocus({ currentTarget: modal }: MouseEvent<HTMLElement>) {
  requestAnimationFrame(() => {
    if (document.activeElement === document.body) modal.focus({ preventScroll: true })
  })
}

/** A field inside that has asked for the focus keeps it. */
function takeFocus(modal: HTMLElement | null) {
  if (modal && !modal.contains(document.activeElement)) modal.focus({ preventScroll: true })
}
