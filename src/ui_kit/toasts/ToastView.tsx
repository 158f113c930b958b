import { Check, CircleCheck, CircleX, X } from 'lucide-react'
import { isValidElement, useEffect } from 'react'
import { useControllerState } from '../../state/hooks'
import { IconButton } from '../buttons/IconButton'
import { navigation } from '../navigator/NavigationService'
import { ScreenOnItsWay } from '../navigator/ScreenOnItsWay'
import { followSwipe } from '../sheets/swipe'
import { useTexts } from '../texts/LanguageController'
import styles from './ToastView.module.css'
import { type Toast, type ToastPosition, toasts } from './toasts'

/** Draws the toasts above everything else. The application contains it once, beside its pages. */
export function ToastView() {
  const { toasts: shown } = useControllerState(toasts)
  const top = useControllerState(navigation).layers.at(-1)
  const isOnItsWay = isValidElement(top?.element) && top.element.type === ScreenOnItsWay
  const isOverDialog = top?.kind === 'overlay' && !isOnItsWay
  const isEmpty = shown.length === 0
  useEffect(() => (isEmpty ? undefined : closeByTap()), [isEmpty])

  // Both places are always on the page, because screen readers watch them for new toasts.
  return places.map((place) => (
    <div key={place} className={styles.place} data-place={place} aria-live="polite">
      {shown
        // Notifications stay until people tap them. Over a dialog they are at the top, because its buttons are at the
        // bottom.
        .filter((toast) => (isOverDialog && toast.onOpen ? 'top' : toast.position) === place)
        .map((toast) => (
          <ToastBox key={toast.id} toast={toast} />
        ))}
    </div>
  ))
}

const places: readonly ToastPosition[] = ['top', 'bottom']

function ToastBox({ toast }: { toast: Toast }) {
  const t = useTexts()
  const { id, look, message, isLeaving, title, notice, onOpen } = toast
  const isError = look === 'error'
  return (
    <div
      className={styles.toast}
      data-toast={id}
      data-look={look}
      data-leaving={isLeaving || undefined}
      data-grounded={notice?.isGrounded || undefined}
      data-steady={notice?.isSteady || undefined}
      style={notice && { background: notice.ground, color: notice.ink }}
      role={isError ? 'alert' : undefined}
      onPointerDown={(event) =>
        followSwipe(event, event.currentTarget, {
          distance: 40,
          fromButtons: true,
          onDismiss: () => toasts.close(id),
        })
      }
    >
      {look === 'success' && <CircleCheck className={styles.icon} aria-hidden />}
      {isError && <CircleX className={styles.icon} aria-hidden />}
      {notice && (
        <span className={styles.notice} data-icon={notice.icon}>
          {notice.icon === 'done' ? <Check size={20} /> : <X size={20} />}
        </span>
      )}
      {onOpen ? (
        <button type="button" className={styles.text} onClick={() => onOpen()}>
          <strong>{title || t('notify_lable')}</strong>
          {message}
        </button>
      ) : (
        <div className={styles.text}>
          {isError && <strong>{t('error')}</strong>}
          {message}
        </div>
      )}
      {(isError || onOpen) && <IconButton icon={X} label={t('close')} />}
    </div>
  )
}

/**
 * A tap closes the toast that it hits, or the latest toast if it hits none. This listener runs before the page reacts
 * to the tap. So a toast that the page then shows isn't closed.
 */
function closeByTap() {
  const tapped = ({ target }: MouseEvent) => {
    const toast = (target as Element).closest<HTMLElement>('[data-toast]')
    if (!toast) toasts.tappedBeside()
    else toasts.close(Number(toast.dataset.toast))
  }
  // Listens on the document, because `dropEarlierTaps` stops taps at the window. These must not close a toast.
  document.addEventListener('click', tapped, { capture: true })
  return () => document.removeEventListener('click', tapped, { capture: true })
}
