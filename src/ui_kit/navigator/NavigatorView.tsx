import { useDeferredValue, useEffect, useLayoutEffect, useRef } from 'react'
import { useControllerState, useNotices } from '../../state/hooks'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { LoadingOverlay } from '../busy/LoadingOverlay'
import { DrawnNext } from '../look/DrawnNext'
import { askToLose } from './askToLose'
import { connectBackButton } from './BackButton'
import { type Layer, navigation } from './NavigationService'
import styles from './NavigatorView.module.css'
import { InSight, Place } from './Place'
import { ScreenGuard } from './ScreenGuard'
import { showLoadFailed } from './showLoadFailed'

/** Draws the stack. Covered layers keep their state but can't be reached. */
export function NavigatorView() {
  const { layers } = useControllerState(navigation)
  const topPage = layers.findLastIndex((layer) => layer.kind === 'page')

  useEffect(() => connectBackButton(navigation), [])
  useNotices(navigation, (notice) => {
    if ('leave' in notice) return void askToLose(notice)
    reportError(notice.error)
    void showLoadFailed()
  })

  return layers.map((layer, index) => (
    <LayerView
      key={layer.id}
      layer={layer}
      isCovered={index < layers.length - 1}
      isHidden={index < topPage}
      isFirst={index === 0}
    />
  ))
}

function LayerView({ layer, isCovered, isHidden, isFirst }: LayerViewProps) {
  const element = useRef<HTMLDivElement>(null)
  const opener = useRef<Element>(null)
  const place = { layer, level: 0, isShown: true }
  // Dialogs have a frame of their own (`Modal`), and the first page takes over one that is drawn already.
  const isDrawnNext = layer.kind === 'page' && !isFirst
  // `inert` makes the browser look at the styles of the whole page anew, so it follows a picture later. Until then what
  // covers the page keeps taps away.
  const wasCovered = useDeferredValue(isCovered)

  // A new layer takes the focus, and gives it back to what opened it.
  useLayoutEffect(() => {
    const frame = element.current
    if (isCovered || !frame) return
    // Not as the application starts: nobody has tapped yet.
    if (!isFirst || opener.current) ignoreSecondTap()
    if (!frame.contains(document.activeElement)) {
      const target = frame.contains(opener.current) ? (opener.current as HTMLElement) : frame
      target.focus({ preventScroll: true })
    }
    return () => {
      opener.current = LoadingOverlay.interrupted ?? document.activeElement
    }
  }, [isCovered, isFirst])

  return (
    <div
      ref={element}
      className={styles.layer}
      data-kind={layer.kind}
      data-hidden={isHidden || undefined}
      data-first={isFirst || undefined}
      inert={isCovered && wasCovered && !isHidden}
      tabIndex={-1}
    >
      <Place value={place}>
        <InSight value={!isHidden}>
          <ScreenGuard>{isDrawnNext ? <DrawnNext>{layer.element}</DrawnNext> : layer.element}</ScreenGuard>
        </InSight>
      </Place>
    </div>
  )
}

interface LayerViewProps {
  layer: Layer
  isCovered: boolean
  isHidden: boolean
  isFirst: boolean
}
