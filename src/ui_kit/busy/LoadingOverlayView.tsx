import { type ReactNode, useLayoutEffect } from 'react'
import { useControllerState } from '../../state/hooks'
import { dropEarlierTaps, ignoreSecondTap } from './ignoreSecondTap'
import { LoadingOverlay } from './LoadingOverlay'
import styles from './LoadingOverlayView.module.css'
import { LogoLoadingIndicator } from './LogoLoadingIndicator'

/** Stands around the application's pages, and lays the busy sign over them. */
export function LoadingOverlayView({ children }: { children: ReactNode }) {
  const { message } = useControllerState(LoadingOverlay)
  const isBusy = message !== null

  useLayoutEffect(() => {
    if (!isBusy) return
    // The second tap of a double tap may come after the answer, and must not send again.
    ignoreSecondTap()
    // Whoever was typing goes on typing afterwards, unless a dialog has come meanwhile.
    const focused = document.activeElement as HTMLElement
    LoadingOverlay.interrupted = focused
    return () => {
      dropEarlierTaps()
      LoadingOverlay.interrupted = null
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
