import { type ReactNode, useLayoutEffect } from 'react'
import { useControllerState } from '../../state/hooks'
import { LoadingOverlay } from './LoadingOverlay'
import styles from './LoadingOverlayView.module.css'
import { LogoLoadingIndicator } from './LogoLoadingIndicator'

/** Stands around the application's pages, and lays the busy sign over them. */
export function LoadingOverlayView({ children }: { children: ReactNode }) {
  const { message } = useControllerState(LoadingOverlay)
  const isBusy = message !== null

  // Whoever was typing goes on typing afterwards, unless a dialog has come meanwhile.
  useLayoutEffect(() => {
    if (!isBusy) return
    const focused = document.activeElement as HTMLElement
    return () => {
      const dialogs = document.querySelectorAll<HTMLElement>('[role="dialog"]')
      for (const element of [focused, ...dialogs]) {
        if (document.activeElement === document.body) element.focus()
      }
    }
  }, [isBusy])

  return (
    <>
      <div inert={isBusy} aria-busy={isBusy}>
        {children}
      </div>
      {isBusy && (
        <div className={styles.overlay}>
          <LogoLoadingIndicator message={message} />
        </div>
      )}
    </>
  )
}
