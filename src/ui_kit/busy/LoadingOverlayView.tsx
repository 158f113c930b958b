import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { useControllerState } from '../../state/hooks'
import { dropEarlierTaps, ignoreSecondTap } from './ignoreSecondTap'
import { LoadingOverlay } from './LoadingOverlay'
import styles from './LoadingOverlayView.module.css'
import { LogoLoadingIndicator } from './LogoLoadingIndicator'

/** Contains the application's pages, and shows the busy sign over them. */
export function LoadingOverlayView({ children }: { children: ReactNode }) {
  const { message } = useControllerState(LoadingOverlay)
  const isBusy = message !== null
  const pages = useRef<HTMLDivElement>(null)

  useLayoutEffect(() => {
    if (!isBusy) return
    // The second tap of a double tap may come after the answer. It must not send the request again.
    ignoreSecondTap()
    // The field in which people were typing gets the focus back afterwards, unless another page has opened.
    const focused = document.activeElement as HTMLElement
    LoadingOverlay.interrupted = focused
    const alerts = () => pages.current?.querySelectorAll('[role="alert"]') ?? []
    const toldBefore = new Set(alerts())
    return () => {
      dropEarlierTaps()
      LoadingOverlay.interrupted = null
      if (document.activeElement === document.body) focused.focus()
      // VoiceOver doesn't read messages that appeared below the sign, unless they are inserted again.
      for (const alert of alerts()) if (!toldBefore.has(alert)) alert.replaceWith(alert)
    }
  }, [isBusy])

  return (
    <>
      <div ref={pages} inert={isBusy} aria-busy={isBusy}>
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
