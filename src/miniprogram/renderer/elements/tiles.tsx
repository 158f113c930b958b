import { ChevronDown } from 'lucide-react'
import { type MouseEvent, type ReactNode, useId } from 'react'
import { alignmentFromName } from '../../values/alignments'
import { borderStyle, decorationBorder } from '../../values/borders'
import { colour } from '../../values/colours'
import { insets, paddingOf } from '../../values/lengths'
import { choice, flag, type JsonMap, number, or } from '../../values/readers'
import { Box, type BoxStyle } from '../Box'
import { Cell } from '../Cell'
import { children, part } from '../elementReaders'
import { type Drawn, kind } from '../kinds'
import { keepFocus } from '../taps'
import { useKept } from '../useKept'
import { usePressable } from '../usePresses'
import styles from './tiles.module.css'

/** Whether the attribute has any value. If so, the script wants the event of that name. */
const isGiven = (values: JsonMap | undefined, key: string) => (values?.[key] ?? null) !== null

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

/** Only an enabled tile reacts to taps. */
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
      className={styles.tile}
      width={Number.POSITIVE_INFINITY}
      data-disabled={!enabled || undefined}
      data-dense={tile.dense || undefined}
      style={{
        ...looksOf({
          hover: tile.hoverColor,
          focus: tile.focusColor,
          pressed: tile.splashColor,
          icon: selected ? lit : tile.iconColor,
        }),
        color: selected ? lit : tile.textColor,
        background: selected ? tile.selectedTileColor : tile.tileColor,
        padding: paddingOf(tile.contentPadding),
        gap: tile.horizontalTitleGap,
      }}
      {...(enabled && (onTap || onLongPress) && presses)}
      onFocus={tellFocus(true)}
      onBlur={tellFocus(false)}
    >
      <TileParts {...tile} />
    </Box>
  )
}

/** The parts beside the titles are no higher than a tile with one line. */
const TileParts = ({ leading, title, subtitle, trailing, ...tile }: TilePartsProps) => (
  <>
    {leading && (
      <Cell
        x="loose"
        y="loose"
        className={`${styles.beside} ${styles.leading}`}
        style={{ minWidth: tile.minLeadingWidth }}
      >
        {leading}
      </Cell>
    )}
    <Cell x="tight" y="open" className={styles.titles} style={{ paddingBlock: tile.minVerticalPadding }}>
      {title}
      {subtitle}
    </Cell>
    {trailing && (
      <Cell x="loose" y="loose" className={styles.beside}>
        {trailing}
      </Cell>
    )}
  </>
)

interface TilePartsProps {
  leading: ReactNode
  title: ReactNode
  subtitle: ReactNode
  trailing: ReactNode
  minLeadingWidth?: number | undefined
  minVerticalPadding?: number | undefined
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
  const withArrow = (
    <>
      {arrow}
      {tile.leading}
    </>
  )
  const sides =
    tile.controlAffinity === 'leading' ? { leading: withArrow, trailing: undefined } : { trailing: arrow }
  return (
    <Box
      className={styles.expansion}
      width={Number.POSITIVE_INFINITY}
      style={{
        background: isOpen ? tile.backgroundColor : tile.collapsedBackgroundColor,
        ...(border && borderStyle(border)),
      }}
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
        <TileParts {...tile} {...sides} />
      </button>
      <div id={id} hidden={!isOpen}>
        {(isOpen || tile.maintainState) && <Opened {...tile}>{children}</Opened>}
      </div>
    </Box>
  )
}

/** A column that is as wide as its widest child. */
const Opened = ({ expandedAlignment, childrenPadding, children, ...tile }: OpenedProps) => {
  const { expandedCrossAxisAlignment: across = 'center' } = tile
  const isStretched = across === 'stretch'
  return (
    <Box at={expandedAlignment} style={{ padding: paddingOf(childrenPadding) }}>
      <Cell
        x={isStretched ? 'tight' : 'loose'}
        y="open"
        style={{
          width: isStretched ? '100%' : undefined,
          justifyItems: across === 'baseline' ? 'start' : across,
        }}
      >
        {children}
      </Cell>
    </Box>
  )
}

type OpenedProps = Pick<
  Drawn<typeof expansionTileTable>,
  'expandedAlignment' | 'expandedCrossAxisAlignment' | 'childrenPadding' | 'children'
>

export const tileElements = {
  list_tile: kind(listTileTable, ListTile, { needsAttributes: true }),
  expansion_tile: kind(expansionTileTable, ExpansionTile),
}
