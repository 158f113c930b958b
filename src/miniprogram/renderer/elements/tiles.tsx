import { ChevronDown } from 'lucide-react'
import { type MouseEvent, useId } from 'react'
import { alignmentFromName } from '../../values/alignments'
import { borderStyle, decorationBorder } from '../../values/borders'
import { colour } from '../../values/colours'
import { insets, paddingOf } from '../../values/lengths'
import { choice, flag, type JsonMap, number, or } from '../../values/readers'
import { Box, type BoxStyle } from '../Box'
import { children, part } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { placeAt } from '../placeAt'
import { keepFocus } from '../taps'
import { useKept } from '../useKept'
import { usePressable } from '../usePresses'
import styles from './tiles.module.css'

/** Any value asks for the event. */
const isGiven = (values: JsonMap | undefined, key: string) => (values?.[key] ?? null) !== null

const wide = { fills: () => ({ x: true, y: false }) }

// ---- a row with a title ----

const listTileTable = {
  leading: part,
  title: part,
  subtitle: part,
  trailing: part,
  isThreeLine: or(flag, false),
  dense: flag,
  style: choice('list', 'drawer'),
  selectedColor: colour,
  iconColor: colour,
  textColor: colour,
  contentPadding: insets,
  enabled: or(flag, false),
  selected: or(flag, false),
  focusColor: colour,
  hoverColor: colour,
  splashColor: colour,
  autofocus: or(flag, false),
  tileColor: colour,
  selectedTileColor: colour,
  horizontalTitleGap: number,
  minVerticalPadding: number,
  minLeadingWidth: number,
  onTap: isGiven,
  onLongPress: isGiven,
  onFocusChange: isGiven,
}

/** Only one that is enabled reacts. */
function ListTile({
  element,
  enabled,
  selected,
  onTap,
  onLongPress,
  onFocusChange,
  ...tile
}: Drawn<typeof listTileTable>) {
  const presses = usePressable({
    onTap: onTap ? () => element.sendEvent('onTap', {}) : undefined,
    onLongPress: onLongPress ? () => element.sendEvent('onLongPress', {}) : undefined,
  })
  const lit = tile.selectedColor ?? 'var(--brand)'
  const tellFocus = (value: boolean) => () => onFocusChange && element.sendEvent('onFocusChange', { value })
  return (
    <Box
      element={element}
      className={styles.tile}
      data-disabled={!enabled || undefined}
      data-dense={tile.dense || undefined}
      style={{
        ...looksOf({
          hover: tile.hoverColor,
          focus: tile.focusColor,
          pressed: tile.splashColor,
          icon: selected ? lit : tile.iconColor,
        }),
        '--title-gap': tile.horizontalTitleGap === undefined ? undefined : `${tile.horizontalTitleGap}px`,
        '--leading-width': tile.minLeadingWidth === undefined ? undefined : `${tile.minLeadingWidth}px`,
        color: selected ? lit : tile.textColor,
        background: selected ? tile.selectedTileColor : tile.tileColor,
        padding: paddingOf(tile.contentPadding),
        paddingBlock: tile.minVerticalPadding,
      }}
      {...(enabled && (onTap || onLongPress) && presses)}
      onFocus={tellFocus(true)}
      onBlur={tellFocus(false)}
      inside={{ x: 'loose', y: 'open' }}
    >
      {tile.leading && <div className={styles.leading}>{tile.leading}</div>}
      <div className={styles.titles}>
        {tile.title}
        {tile.subtitle}
      </div>
      {tile.trailing}
    </Box>
  )
}

const looksOf = (colours: Readonly<Record<string, string | undefined>>): BoxStyle =>
  Object.fromEntries(Object.entries(colours).map(([name, value]) => [`--${name}-colour`, value]))

// ---- a row that opens ----

const expansionTileTable = {
  leading: part,
  title: part,
  subtitle: part,
  trailing: part,
  iconColor: colour,
  textColor: colour,
  children,
  initiallyExpanded: or(flag, false),
  maintainState: or(flag, false),
  tilePadding: insets,
  expandedCrossAxisAlignment: choice('start', 'end', 'center', 'stretch', 'baseline'),
  expandedAlignment: alignmentFromName,
  childrenPadding: insets,
  backgroundColor: colour,
  collapsedBackgroundColor: colour,
  collapsedTextColor: colour,
  collapsedIconColor: colour,
  border: decorationBorder,
  collapsedBorder: decorationBorder,
  controlAffinity: choice('leading', 'trailing', 'platform'),
}

const crossNames = {
  start: 'flex-start',
  end: 'flex-end',
  center: 'center',
  stretch: 'stretch',
  baseline: 'baseline',
}

function ExpansionTile({ element, children, ...tile }: Drawn<typeof expansionTileTable>) {
  const [isOpen, setOpen] = useKept<boolean>(element, 'isOpen', tile.initiallyExpanded)
  const id = useId()
  const border = isOpen ? tile.border : tile.collapsedBorder
  const toggle = (event: MouseEvent) => {
    event.stopPropagation()
    setOpen(!isOpen)
    element.sendEvent('onExpansionChanged', { value: !isOpen })
  }
  const arrow = tile.trailing ?? <ChevronDown size={24} className={styles.arrow} aria-hidden />
  const isArrowFirst = tile.controlAffinity === 'leading'
  const place = placeAt(tile.expandedAlignment)
  return (
    <Box
      element={element}
      className={styles.expansion}
      style={{
        background: isOpen ? tile.backgroundColor : tile.collapsedBackgroundColor,
        ...(border && borderStyle(border)),
      }}
      inside={{ x: 'loose', y: 'open' }}
    >
      <button
        type="button"
        className={styles.tile}
        aria-expanded={isOpen}
        aria-controls={id}
        style={{
          ...looksOf({ icon: isOpen ? tile.iconColor : tile.collapsedIconColor }),
          padding: paddingOf(tile.tilePadding),
          color: isOpen ? tile.textColor : tile.collapsedTextColor,
        }}
        onMouseDown={keepFocus}
        onClick={toggle}
      >
        {isArrowFirst && arrow}
        {tile.leading && <span className={styles.leading}>{tile.leading}</span>}
        <span className={styles.titles}>
          {tile.title}
          {tile.subtitle}
        </span>
        {!isArrowFirst && arrow}
      </button>
      <div id={id} hidden={!isOpen}>
        {(isOpen || tile.maintainState) && (
          <div
            className={place.className}
            style={{ ...place.style, padding: paddingOf(tile.childrenPadding) }}
          >
            <div
              className={styles.opened}
              style={{ alignItems: crossNames[tile.expandedCrossAxisAlignment ?? 'center'] }}
            >
              {children}
            </div>
          </div>
        )}
      </div>
    </Box>
  )
}

export const tileElements = {
  list_tile: kind(listTileTable, ListTile, { needsAttributes: true, ...wide }),
  expansion_tile: kind(expansionTileTable, ExpansionTile, wide),
}
