import { useDeferredValue, useEffect, useLayoutEffect, useRef } from 'react'
import { useControllerState, useNotices } from '../../state/hooks'
import { ignoreSecondTap } from '../busy/ignoreSecondTap'
import { LoadingOverlay } from '../busy/LoadingOverlay'
import { askToLose } from './askToLose'
import { connectBackButton } from './BackButton'
import { type Layer, navigation } from './NavigationService'
import styles from './NavigatorView.module.css'
import { InSight, Place } from './Place'
import { ScreenGuard } from './ScreenGuard'
import { tellLoadFailed } from './showLoadFailed'

/** Draws all layers. Covered ones keep their state but can't be reached. */
export function NavigatorView() {
  const { layers } = useControllerState(navigation)
  const topPage = layers.findLastIndex((layer) => layer.kind === 'page')

  useEffect(() => connectBackButton(navigation), [])
  useNotices(navigation, (notice) => {
    if ('leave' in notice) return void askToLose(notice)
    reportError(notice.error)
    void tellLoadFailed(notice.isOutdated)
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
  const isBusy = useControllerState(LoadingOverlay).message !== null
  // A new page appears at once, and its content one frame later. Dialogs do this themselves (`Modal`), and the first
  // page is on the screen already.
  const isDrawn = useDeferredValue(true, layer.kind !== 'page' || isFirst)
  // `inert` makes the browser recalculate the styles of the whole page, so it is set one frame later. Until then the
  // layer above keeps taps away.
  const wasCovered = useDeferredValue(isCovered)

  useLayoutEffect(() => {
    if (isCovered) return
    // At the start of the application nobody has tapped anything, so there is no second tap to ignore.
    if (!isFirst || opener.current) ignoreSecondTap()
    return () => {
      opener.current = LoadingOverlay.interrupted ?? document.activeElement
    }
  }, [isCovered, isFirst])

  // A new layer takes the focus. When it closes, the focus returns to what opened it. Nothing can take the focus under
  // the busy sign.
  useLayoutEffect(() => {
    if (isCovered || isBusy || !element.current) return
    takeFocus(element.current, opener.current)
    opener.current = null
  }, [isCovered, isBusy, isDrawn])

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
          <ScreenGuard>{isDrawn && layer.element}</ScreenGuard>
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

/**
 * Gives the focus back to `opener`, which had opened the layer above. Without an `opener`, the first dialog or title
 * gets the focus, so that screen readers announce where people are.
 */
function takeFocus(layer: HTMLElement, opener: Element | null) {
  const titles = layer.querySelectorAll('[role="dialog"], h1, section[aria-label]')
  const hasFocusInside = () => document.activeElement !== layer && layer.contains(document.activeElement)
  // Hidden elements refuse the focus. Then the next one gets it.
  for (const element of [opener, ...titles, layer]) {
    if (hasFocusInside()) return
    if (!(element instanceof HTMLElement && layer.contains(element))) continue
    if (element !== opener && !element.hasAttribute('tabindex')) element.tabIndex = -1
    element.focus({ preventScroll: true })
  }
}
