import { ChevronRight, type LucideIcon } from 'lucide-react'
import styles from './CountTile.module.css'

/** Shows a number and its label. With `onOpen`, a tap opens the list that was counted. */
export function CountTile({ label, note, count, icon: Icon, look = 'plain', onOpen }: CountTileProps) {
  const Tile = onOpen ? 'button' : 'div'
  return (
    <Tile type={onOpen && 'button'} className={styles.tile} data-look={look} onClick={onOpen}>
      {Icon && <Icon size={24} aria-hidden />}
      <span className={styles.text}>
        <span>{label}</span>
        {note && <small>{note}</small>}
        <span className={styles.count}>
          <strong>{count}</strong>
          {onOpen && look !== 'plain' && <ChevronRight size={24} aria-hidden />}
        </span>
      </span>
    </Tile>
  )
}

interface CountTileProps {
  label: string
  note?: string
  /** A text if the number couldn't be loaded. */
  count: number | string
  icon?: LucideIcon
  /** A coloured tile is the main one of its card; a plain one stands below or beside others. */
  look?: 'plain' | 'brand' | 'orange' | 'sky' | 'blue' | 'violet'
  onOpen?(): void
}
