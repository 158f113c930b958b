import type { CSSProperties, ReactNode } from 'react'
import type { SysOrganization } from '../../models/UserInfo'
import styles from './UnitRow.module.css'
import { isChosen } from './unitSelection'

/** A unit that can be chosen, in the tree and among the results of a search. */
export function UnitRow({ unit, choice, level, arrow, children }: UnitRowProps) {
  const isOn = isChosen(choice.chosen, unit)
  const choose = () => choice.choose(unit)
  return (
    <div className={styles.row} data-chosen={isOn || undefined} style={{ '--level': level } as CSSProperties}>
      {arrow}
      {choice.by === 'tap' ? (
        <button type="button" className={styles.name} aria-pressed={isOn} onClick={choose}>
          {children}
        </button>
      ) : (
        <>
          <span className={styles.name}>{children}</span>
          <label className={styles.control}>
            <input type={choice.by} aria-label={unit.name} checked={isOn} onChange={choose} />
          </label>
        </>
      )}
    </div>
  )
}

interface UnitRowProps {
  unit: SysOrganization
  choice: UnitChoice
  /** The depth in the tree. 0 is the level below the root. */
  level?: number
  /** The button that opens the units below this one. */
  arrow?: ReactNode
  children: ReactNode
}

export interface UnitChoice {
  readonly chosen: readonly SysOrganization[]
  readonly by: 'checkbox' | 'radio' | 'tap'
  choose(unit: SysOrganization): void
}
