import { createContext, useContext, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useControllerState, useNotices } from '../../state/hooks'
import { connectBackButton } from './BackButton'
import { type Layer, navigation } from './NavigationService'
import styles from './NavigatorView.module.css'
import { ScreenGuard } from './ScreenGuard'
import { showLoadFailed } from './showLoadFailed'

/** Draws the stack. Covered layers keep their state but can't be reached. */
export function NavigatorView() {
  const { layers } = useControllerState(navigation)
  const topPage = layers.findLastIndex((layer) => layer.kind === 'page')

  useEffect(() => connectBackButton(navigation), [])
  useNotices(navigation, ({ error }) => {
    reportError(error)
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
  const [element, setElement] = useState<HTMLElement | null>(null)
  const opener = useRef<Element>(null)

  // A new layer takes the focus, and gives it back to what opened it.
  useLayoutEffect(() => {
    if (isCovered || !element) return
    if (!element.contains(document.activeElement)) {
      const target = element.contains(opener.current) ? (opener.current as HTMLElement) : element
      target.focus({ preventScroll: true })
    }
    return () => {
      opener.current = document.activeElement
    }
  }, [element, isCovered])

  return (
    <div
      ref={setElement}
      className={styles.layer}
      data-kind={layer.kind}
      data-hidden={isHidden || undefined}
      data-first={isFirst || undefined}
      inert={isCovered}
      tabIndex={-1}
    >
      <LayerContext value={element}>
        <ScreenGuard>{layer.element}</ScreenGuard>
      </LayerContext>
    </div>
  )
}

interface LayerViewProps {
  layer: Layer
  isCovered: boolean
  isHidden: boolean
  isFirst: boolean
}

const LayerContext = createContext<HTMLElement | null>(null)

/** Where pop-ups of a page belong (the `container` of their portal), so that the next layer covers them. */
export const useLayerElement = () => useContext(LayerContext)
