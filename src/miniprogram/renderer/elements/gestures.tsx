import { type JsonMap, toWholeNumber } from '../../values/readers'
import { Box } from '../Box'
import { child } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { type PressPlace, usePressable } from '../usePresses'
import styles from './gestures.module.css'

const isHeard = (values: JsonMap | undefined, key: string) => toWholeNumber(values?.[key]) !== undefined

const gestureDetectorTable = {
  onTap: isHeard,
  onLongPress: isHeard,
  onLongPressStart: isHeard,
  onLongPressMoveUpdate: isHeard,
  onLongPressEnd: isHeard,
  onPanStart: isHeard,
  onPanUpdate: isHeard,
  onPanEnd: isHeard,
  child,
}

type Gesture = Exclude<keyof typeof gestureDetectorTable, 'child'>

function GestureDetector({ child, element, ...heard }: Drawn<typeof gestureDetectorTable>) {
  const tell = (event: Gesture, place: Partial<PressPlace> = {}, moved?: { x: number; y: number }) => {
    const { globalX = null, globalY = null, localX = null, localY = null } = place
    const [dX, dY] = [moved?.x ?? null, moved?.y ?? null]
    if (!heard[event]) return
    element.store.host.postMessage({
      type: 'gesture_detector',
      message: { event, target: element.hashCode, globalX, globalY, localX, localY, dX, dY },
    })
  }
  const hearsLong = heard.onLongPress || heard.onLongPressStart
  const { role, tabIndex, ...pressable } = usePressable({
    onTap: heard.onTap ? () => tell('onTap') : undefined,
    onLongPress: hearsLong
      ? (place) => {
          tell('onLongPress')
          tell('onLongPressStart', place)
        }
      : undefined,
    onLongPressMove: heard.onLongPressMoveUpdate
      ? (place) => tell('onLongPressMoveUpdate', place)
      : undefined,
    onLongPressEnd: heard.onLongPressEnd ? (place) => tell('onLongPressEnd', place) : undefined,
    onDragStart: heard.onPanStart ? (place) => tell('onPanStart', place) : undefined,
    onDrag: heard.onPanUpdate ? (place, moved) => tell('onPanUpdate', place, moved) : undefined,
    onDragEnd: heard.onPanEnd ? () => tell('onPanEnd') : undefined,
  })
  const hearsMoves = heard.onLongPressMoveUpdate || heard.onPanStart || heard.onPanUpdate || heard.onPanEnd
  const hears = hearsMoves || hearsLong || heard.onLongPressEnd || heard.onTap
  return (
    <Box
      className={hearsMoves ? styles.moved : heard.onTap ? styles.tapped : undefined}
      {...(hears && pressable)}
      {...(heard.onTap && { role, tabIndex })}
    >
      {child}
    </Box>
  )
}

export const gestureElements = { gesture_detector: kind(gestureDetectorTable, GestureDetector) }
