import { ChevronDown } from 'lucide-react'
import { type MouseEvent, type ReactNode, useRef } from 'react'
import { Modal } from '../../../ui_kit/dialogs/Modal'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import { alignmentFromName } from '../../values/alignments'
import { colour } from '../../values/colours'
import { radius } from '../../values/lengths'
import {
  flag,
  isMap,
  number,
  or,
  read,
  strictFlag,
  strictList,
  toMap,
  Unreadable,
  whole,
} from '../../values/readers'
import { textStyle } from '../../values/styles'
import { Box, loosened, RoomContext, useRooms } from '../Box'
import { part, parts } from '../elementReaders'
import { type Drawn, type ElementReader, kind } from '../kinds'
import { placeAt } from '../placeAt'
import { keepFocus } from '../taps'
import styles from './dropdown.module.css'

const itemTable = { enabled: or(strictFlag, true), alignment: alignmentFromName }

const menuItems: ElementReader<readonly MenuItem[]> = (attributes, key, element) =>
  (strictList(attributes, key) ?? []).map((json, index) => {
    const node = toMap(json)
    const own = toMap(node?.attributes)
    if (!node || !own) throw new Unreadable('An item has no attributes')
    const { enabled, alignment } = read(itemTable, own)
    const [content] = strictList(node, 'children') ?? []
    return {
      index,
      hashCode: Number.isInteger(node.hashCode) ? (node.hashCode as number) : undefined,
      isEnabled: enabled,
      place: placeAt(alignment),
      content: isMap(content) && part({ content }, 'content', element),
    }
  })

interface MenuItem {
  /** The place of the item in the menu, which is also its value. */
  readonly index: number
  readonly hashCode: number | undefined
  readonly isEnabled: boolean
  readonly place: ReturnType<typeof placeAt>
  readonly content: ReactNode
}

const dropdownTable = {
  items: menuItems,
  value: whole,
  selectedItemBuilder: parts,
  hint: part,
  disabledHint: part,
  elevation: or(whole, 8),
  style: textStyle,
  underline: part,
  icon: part,
  iconDisabledColor: colour,
  iconEnabledColor: colour,
  iconSize: or(number, 24),
  isDense: or(flag, false),
  isExpanded: or(flag, false),
  itemHeight: or(number, 48),
  focusColor: colour,
  autofocus: or(flag, false),
  dropdownColor: colour,
  menuMaxHeight: number,
  alignment: alignmentFromName,
  borderRadius: radius,
}

type DropdownValues = Drawn<typeof dropdownTable>

function Dropdown({ element, ...dropdown }: DropdownValues) {
  const { items, value = -1, selectedItemBuilder, hint, disabledHint = hint, alignment } = dropdown
  const button = useRef<HTMLDivElement>(null)
  const isEnabled = items.length > 0
  const chosen = selectedItemBuilder ? selectedItemBuilder[value] : items[value]?.content
  const place = placeAt(alignment)
  const open = async (event: MouseEvent) => {
    event.stopPropagation()
    const anchor = button.current?.getBoundingClientRect()
    if (!anchor) return
    element.sendEvent('onTap', {})
    const { stage } = element.store.host
    const index = await stage.show<number>((close) => (
      <Menu {...dropdown} anchor={anchor} room={stage.viewport.width} onClose={close} />
    ))
    if (index === undefined) return
    element.sendEvent('onTap', {}, items[index]?.hashCode)
    element.sendEvent('onChanged', { value: index })
  }
  return (
    <Box
      ref={button}
      as="button"
      className={styles.dropdown}
      width={dropdown.isExpanded ? Number.POSITIVE_INFINITY : undefined}
      style={{ ...dropdown.style, '--focus-colour': dropdown.focusColor }}
      data-dense={dropdown.isDense || undefined}
      {...(isEnabled ? { onClick: open } : { disabled: true })}
      onMouseDown={keepFocus}
      autoFocus={dropdown.autofocus}
      aria-haspopup="dialog"
      inside={{ ...loosened(useRooms()), y: 'open' }}
    >
      <span className={place.className} style={place.style}>
        {chosen ?? (isEnabled ? hint : disabledHint)}
      </span>
      <span style={{ color: isEnabled ? dropdown.iconEnabledColor : dropdown.iconDisabledColor }}>
        {dropdown.icon ?? <ChevronDown size={dropdown.iconSize} aria-hidden />}
      </span>
      {dropdown.underline && <span className={styles.underline}>{dropdown.underline}</span>}
    </Box>
  )
}

/** Shows the items over the button. The chosen item covers the button. */
function Menu({ items, value = 0, itemHeight, menuMaxHeight, anchor, room, onClose, ...menu }: MenuProps) {
  const t = useTexts()
  const height = Math.min(items.length * itemHeight + 16, menuMaxHeight ?? Number.POSITIVE_INFINITY)
  const top = anchor.top + anchor.height / 2 - (value + 0.5) * itemHeight - 8
  return (
    <div className={styles.layer}>
      <Modal
        label={t('parley_text')}
        className={styles.menu}
        style={{
          ...menu.style,
          ...besideEdges(anchor, room),
          top: `clamp(8px, ${top}px, max(8px, 100% - ${height + 8}px))`,
          minWidth: `min(${anchor.width + 32}px, 100% - 16px)`,
          maxHeight: `min(${height}px, 100% - 16px)`,
          borderRadius: menu.borderRadius,
          background: menu.dropdownColor,
          boxShadow: `0 ${menu.elevation / 2}px ${menu.elevation * 2}px var(--ink-25)`,
        }}
      >
        {items.map(({ index, isEnabled, place, content }) => (
          <button
            key={index}
            ref={(item) => {
              if (index === value) item?.scrollIntoView({ block: 'nearest' })
            }}
            type="button"
            className={place.className}
            style={{ ...place.style, height: itemHeight }}
            disabled={!isEnabled}
            aria-current={index === value || undefined}
            onClick={() => onClose(index)}
          >
            <RoomContext value={{ x: 'loose', y: 'loose' }}>{content}</RoomContext>
          </button>
        ))}
      </Modal>
    </div>
  )
}

/** Aligns the menu with one end of the button, so that it has room towards the other side. */
function besideEdges({ left, right }: DOMRect, room: number) {
  const isAtEnd = left + right > room
  const edge = Math.max(8, (isAtEnd ? room - right : left) - 16)
  return { [isAtEnd ? 'right' : 'left']: edge, maxWidth: `calc(100% - ${edge + 8}px)` }
}

interface MenuProps extends Omit<DropdownValues, 'element'> {
  /** Where the button is. */
  anchor: DOMRect
  /** The width of the screen. */
  room: number
  onClose(index: number): void
}

export const dropdownElements = {
  dropdown_button: kind(dropdownTable, Dropdown, { needsAttributes: true }),
}
