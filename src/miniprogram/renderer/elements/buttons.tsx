import type { PointerEvent, ReactNode } from 'react'
import type { MiniAppElementHolder } from '../../host/MiniAppElementStore'
import { type ButtonStyle, buttonStyle } from '../../values/buttonStyles'
import { paddingOf } from '../../values/lengths'
import { flag, or, required, text, Unreadable } from '../../values/readers'
import { Box, type BoxStyle, type Rooms, useRooms } from '../Box'
import { child } from '../elementReaders'
import { type Drawn, type ElementReader, kind } from '../kinds'
import { placeAt } from '../placeAt'
import { childFills } from '../readElement'
import { keepFocus } from '../taps'
import { usePresses } from '../usePresses'
import styles from './buttons.module.css'

/** By the names that scripts have for them. */
const buttonKinds: Readonly<Record<string, string | undefined>> = {
  _ElevatedButtonPlatformView: styles.raised,
  _TextButtonPlatFormView: styles.flat,
  _OutlinedButtonPlatformView: styles.outlined,
}

/** Only a raised button can do without. */
const label: ElementReader<ReactNode> = (attributes, key, element) => {
  const content = child(attributes, key, element)
  const needsLabel = /^_(Text|Outlined)/.test(`${attributes?.widgetName}`)
  if (content === undefined && needsLabel) throw new Unreadable('The button has no label')
  return content
}

const buttonTable = {
  widgetName: text,
  enabled: required(flag),
  style: buttonStyle,
  autofocus: or(flag, false),
  clipBehavior: text,
  label,
}

function Button({
  widgetName = '',
  enabled,
  style = {},
  autofocus,
  label,
  element,
}: Drawn<typeof buttonTable>) {
  const presses = usePresses({
    onTap: () => element.sendEvent('onPressed', {}),
    onLongPress: () => element.sendEvent('onLongPress', {}),
  })
  const tellHover = (val: boolean) => element.sendEvent('onHover', { val })
  const hover = (val: boolean) => (event: PointerEvent) => {
    if (!val) presses.onPointerLeave(event)
    // A finger doesn't hover.
    if (event.pointerType === 'mouse') tellHover(val)
  }
  const rooms = useRooms()
  const look = buttonKinds[widgetName]
  // An empty container.
  if (!look) return <Box isClear element={element} />
  const place = placeAt(style.alignment ?? { x: 0, y: 0 })
  return (
    <Box
      as="button"
      element={element}
      className={`${styles.button} ${look} ${place.className}`}
      width={finite(style.fixedSize?.width)}
      height={finite(style.fixedSize?.height)}
      style={{
        ...place.style,
        ...styleOf(style),
        ...sizesIn(rooms, style),
        '--icon-colour': (enabled ? undefined : style.disabledIconColor) ?? style.iconColor,
      }}
      {...(enabled
        ? {
            ...presses,
            onPointerEnter: hover(true),
            onPointerLeave: hover(false),
            onFocus: () => tellHover(true),
            onBlur: () => tellHover(false),
          }
        : { disabled: true })}
      onMouseDown={keepFocus}
      autoFocus={autofocus}
      inside={{ x: 'loose', y: 'loose' }}
    >
      {label}
    </Box>
  )
}

/** What is left open the kind of button decides, in CSS. */
function styleOf({ shape, side = shape?.side, ...style }: ButtonStyle): BoxStyle {
  const { color, ...letters } = style.textStyle ?? {}
  return {
    ...letters,
    padding: paddingOf(style.padding),
    borderRadius: shape?.radius,
    transitionDuration: style.animationDuration === undefined ? undefined : `${style.animationDuration}ms`,
    '--corner': shape?.corner,
    '--letters-colour': style.foregroundColor ?? color,
    '--letters-resting': style.disabledForegroundColor,
    '--ground-colour': style.backgroundColor,
    '--ground-resting': style.disabledBackgroundColor,
    '--touched': style.overlayColor,
    '--shadow': style.shadowColor,
    '--elevation': style.elevation,
    '--line-width': side && `${side.width}px`,
    '--line-colour': side?.color,
    '--icon-size': style.iconSize && `${style.iconSize}px`,
  }
}

/** Where its size is settled it has no least and no largest one. */
function sizesIn(
  { x, y, isWrapped }: Rooms,
  { minimumSize = usualSize, maximumSize }: ButtonStyle,
): BoxStyle {
  const least = (size: number) => (isWrapped ? `max(100%, ${finite(size) ?? 0}px)` : finite(size))
  return {
    minWidth: x === 'tight' ? 0 : least(minimumSize.width),
    maxWidth: x === 'tight' ? undefined : finite(maximumSize?.width),
    minHeight: y === 'tight' ? 0 : least(minimumSize.height),
    maxHeight: y === 'tight' ? undefined : finite(maximumSize?.height),
  }
}

/** The least one for a finger. */
const usualSize = { width: 64, height: 44 }

const finite = (size?: number) => (Number.isFinite(size) ? size : undefined)

/** "Infinity" as the least size asks for all the room, and so may the label. */
function buttonFills(
  { style = {} }: Pick<Drawn<typeof buttonTable>, 'style'>,
  element: MiniAppElementHolder,
) {
  const { minimumSize, maximumSize, fixedSize } = style
  const inside = childFills(element)
  const fills = (side: 'width' | 'height', isFilling: boolean) =>
    minimumSize?.[side] === Number.POSITIVE_INFINITY ||
    (isFilling && !finite(fixedSize?.[side]) && !finite(maximumSize?.[side]))
  return { x: fills('width', inside.x), y: fills('height', inside.y) }
}

export const buttonElements = {
  button_style_button: kind(buttonTable, Button, { fills: buttonFills }),
}
