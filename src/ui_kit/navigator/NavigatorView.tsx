import { createContext, useContext, useState } from 'react'
import { useControllerState } from '../../state/hooks'
import { type Layer, navigation } from './NavigationService'
import styles from './NavigatorView.module.css'

/** Draws the stack. Covered layers keep their state but can't be reached. */
export function NavigatorView() {
  const { layers } = useControllerState(navigation)
  const topPage = layers.findLastIndex((layer) => layer.kind === 'page')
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
  return (
    <div
      ref={setElement}
      className={styles.layer}
      data-kind={layer.kind}
      data-hidden={isHidden || undefined}
      data-first={isFirst || undefined}
      inert={isCovered}
    >
      <LayerContext value={element}>{layer.element}</LayerContext>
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
