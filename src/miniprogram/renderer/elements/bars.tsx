import { colour } from '../../values/colours'
import { insets, paddingOf } from '../../values/lengths'
import { flag, number, or, strictText, text } from '../../values/readers'
import { Box } from '../Box'
import { child } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { keepFocus } from '../taps'
import styles from './bars.module.css'

const floatingButtonTable = {
  child,
  tooltip: text,
  foregroundColor: colour,
  backgroundColor: colour,
  focusColor: colour,
  hoverColor: colour,
  splashColor: colour,
  elevation: or(number, 6),
  focusElevation: number,
  hoverElevation: number,
  highlightElevation: number,
  mini: or(flag, false),
  clipBehavior: strictText,
  autofocus: or(flag, false),
  isExtended: or(flag, false),
}

function FloatingButton({ element, child, ...button }: Drawn<typeof floatingButtonTable>) {
  const { mini, isExtended, elevation } = button
  const size = mini ? 40 : 56
  return (
    <Box
      as="button"
      className={styles.floating}
      width={isExtended ? undefined : size}
      height={size}
      style={{
        borderRadius: size / 2,
        '--elevation-rest': elevation,
        '--elevation-focus': button.focusElevation ?? elevation,
        '--elevation-hover': button.hoverElevation ?? elevation + 2,
        '--elevation-pressed': button.highlightElevation ?? elevation + 6,
        '--focus-colour': button.focusColor,
        '--hover-colour': button.hoverColor,
        '--pressed-colour': button.splashColor,
        color: button.foregroundColor,
        background: button.backgroundColor,
      }}
      data-extended={isExtended || undefined}
      title={button.tooltip}
      autoFocus={button.autofocus}
      onMouseDown={keepFocus}
      onClick={(event) => {
        event.stopPropagation()
        element.sendEvent('onPressed', {})
      }}
      at={{ x: 0, y: 0 }}
    >
      {child}
    </Box>
  )
}

const bottomBarTable = {
  child,
  color: colour,
  /** Scripts use this name for the elevation. */
  attributeKey: or(number, 8),
  clipBehavior: strictText,
  notchMargin: or(number, 4),
  padding: insets,
  height: number,
}

function BottomBar({ child, color, padding, height, attributeKey }: Drawn<typeof bottomBarTable>) {
  return (
    <Box
      className={styles.bottomBar}
      height={height}
      style={{
        background: color,
        padding: paddingOf(padding),
        boxShadow: `0 0 ${attributeKey * 2}px var(--ink-25)`,
      }}
    >
      {child}
    </Box>
  )
}

export const barElements = {
  floating_action_button: kind(floatingButtonTable, FloatingButton, { needsAttributes: true }),
  bottom_app_bar: kind(bottomBarTable, BottomBar, { needsAttributes: true }),
}
