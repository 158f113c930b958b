import type { PointerEvent, ReactNode } from 'react'
import { type ButtonStyle, buttonStyle } from '../../values/buttonStyles'
import { paddingOf } from '../../values/lengths'
import { flag, or, required, text, Unreadable } from '../../values/readers'
import { Box, type BoxStyle, type Limits } from '../Box'
import { EmptyContainer } from '../ElementView'
import { child } from '../elementReaders'
import { type Drawn, type ElementReader, kind } from '../kinds'
import { keepFocus } from '../taps'
import { usePresses } from '../usePresses'
import styles from './buttons.module.css'

/** The styles of the kinds of buttons, by the names that scripts use. */
const buttonKinds: Readonly<Record<string, string | undefined>> = {
  _ElevatedButtonPlatformView: styles.raised,
  _TextButtonPlatFormView: styles.flat,
  _OutlinedButtonPlatformView: styles.outlined,
}

/** Every button needs a label, except a raised one. */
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
  if (!look) return <EmptyContainer />
  return (
    <Box
      as="button"
      className={`${styles.button} ${look}`}
      limits={limitsOf(style)}
      style={{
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
    >
      <Box
        passesTaps
        at={style.alignment ?? { x: 0, y: 0 }}
        className={styles.label}
        style={{ padding: paddingOf(style.padding) }}
      >
        {label}
      </Box>
    </Box>
  )
}

/** Returns the styles that the script has set. For all others, CSS has defaults for each kind of button. */
function styleOf({ shape, side = shape?.side, ...style }: ButtonStyle): BoxStyle {
  const { color, ...letters } = style.textStyle ?? {}
  return {
    ...letters,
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

function limitsOf({ minimumSize = usualSize, maximumSize, fixedSize }: ButtonStyle): Limits {
  const fixed = (side: 'width' | 'height') => {
    const size = fixedSize?.[side]
    return Number.isFinite(size) ? size : undefined
  }
  return {
    minWidth: fixed('width') ?? minimumSize.width,
    maxWidth: fixed('width') ?? maximumSize?.width,
    minHeight: fixed('height') ?? minimumSize.height,
    maxHeight: fixed('height') ?? maximumSize?.height,
  }
}

/** The least size, large enough for a finger. */
const usualSize = { width: 64, height: 44 }

export const buttonElements = {
  button_style_button: kind(buttonTable, Button),
}
