import type { PointerEvent, ReactNode } from 'react'
import { type ButtonStyle, buttonStyle } from '../../values/buttonStyles'
import { paddingOf } from '../../values/lengths'
import { flag, or, required, text, Unreadable } from '../../values/readers'
import { Box, type BoxStyle } from '../Box'
import { child } from '../elementReaders'
import { type Drawn, type ElementReader, kind } from '../kinds'
import { placeAt } from '../placeAt'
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
  const look = buttonKinds[widgetName]
  // An empty container.
  if (!look) return <Box isClear element={element} />
  const place = placeAt(style.alignment ?? { x: 0, y: 0 })
  return (
    <Box
      as="button"
      element={element}
      className={`${styles.button} ${look} ${place.className}`}
      width={style.fixedSize?.width}
      height={style.fixedSize?.height}
      style={{
        ...place.style,
        ...styleOf(style),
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
function styleOf({ minimumSize, maximumSize, shape, side = shape?.side, ...style }: ButtonStyle): BoxStyle {
  return {
    ...style.textStyle,
    padding: paddingOf(style.padding),
    minWidth: finite(minimumSize?.width),
    minHeight: finite(minimumSize?.height),
    ...(maximumSize && { maxWidth: finite(maximumSize.width), maxHeight: finite(maximumSize.height) }),
    borderRadius: shape?.radius,
    transitionDuration: style.animationDuration === undefined ? undefined : `${style.animationDuration}ms`,
    '--corner': shape?.corner,
    '--letters-colour': style.foregroundColor,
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

const finite = (size?: number) => (Number.isFinite(size) ? size : undefined)

/** "Infinity" as the least size asks for all the room. */
const buttonFills = ({ style: { minimumSize } = {} }: Pick<Drawn<typeof buttonTable>, 'style'>) => ({
  x: minimumSize?.width === Number.POSITIVE_INFINITY,
  y: minimumSize?.height === Number.POSITIVE_INFINITY,
})

export const buttonElements = {
  button_style_button: kind(buttonTable, Button, { fills: buttonFills }),
}
