import {
  type ComponentProps,
  createContext,
  type KeyboardEvent,
  type ReactNode,
  useContext,
  useId,
} from 'react'
import { navigation } from '../navigator/NavigationService'
import { useTexts } from '../texts/LanguageController'
import styles from './Modal.module.css'

/**
 * What dialogs and sheets share: the dimmed page around them, their name and the focus. The navigator keeps
 * everything below out of reach.
 */
export function Modal({ label, barrierDismissible = true, children, ...frame }: ModalFrame) {
  const t = useTexts()
  const titleId = useId()
  return (
    <>
      {barrierDismissible ? (
        <button
          type="button"
          className={styles.barrier}
          aria-label={t('close')}
          tabIndex={-1}
          onClick={() => navigation.back()}
        />
      ) : (
        <div className={styles.barrier} />
      )}
      <div
        {...frame}
        ref={takeFocus}
        role="dialog"
        aria-modal
        aria-label={label}
        aria-labelledby={label ? undefined : titleId}
        tabIndex={-1}
        onKeyDown={leaveByEscape}
      >
        <TitleId value={titleId}>{children}</TitleId>
      </div>
    </>
  )
}

/** The `id` for the heading that names the dialog or sheet around it. */
export const useModalTitleId = () => useContext(TitleId)

const TitleId = createContext<string | undefined>(undefined)

/** What a caller settles about any dialog or sheet. */
export interface ModalProps {
  /** Whether a tap beside it goes back. */
  barrierDismissible?: boolean
  /** Its name for screen readers, where no title bar inside gives one. */
  label?: string
  children: ReactNode
}

type ModalFrame = ModalProps & Pick<ComponentProps<'div'>, 'className' | 'style' | 'onPointerDown'>

function leaveByEscape(event: KeyboardEvent) {
  if (event.key === 'Escape') navigation.back()
}

/** A field inside that has asked for the focus keeps it. */
function takeFocus(modal: HTMLElement | null) {
  if (modal && !modal.contains(document.activeElement)) modal.focus({ preventScroll: true })
}
