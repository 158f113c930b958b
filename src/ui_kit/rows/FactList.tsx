import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import type { TextKey } from '../texts/keys'
import { useTexts } from '../texts/LanguageController'
import styles from './FactList.module.css'

/**
 * Facts with their names. On tablets, the name is beside the fact. On phones it is above the fact, unless `areShort`.
 */
export function FactList({ facts, areShort, areLarge }: FactListProps) {
  const t = useTexts()
  return (
    <dl className={styles.facts} data-short={areShort || undefined} data-large={areLarge || undefined}>
      {facts
        .filter(({ when = true }) => when)
        .map(({ label, icon: Icon, value }) => (
          <div key={label}>
            <dt>
              {Icon && <Icon size={16} aria-hidden />}
              {t(label)}
            </dt>
            <dd>{value}</dd>
          </div>
        ))}
    </dl>
  )
}

interface FactListProps {
  facts: readonly Fact[]
  areShort?: boolean
  /** Puts each value below its name, also on tablets. Use this for a page about one person. */
  areLarge?: boolean
}

export interface Fact {
  readonly label: TextKey
  readonly icon?: LucideIcon
  readonly value: ReactNode
  /** True by default. */
  readonly when?: boolean
}
