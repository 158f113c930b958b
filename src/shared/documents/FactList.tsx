import type { ReactNode } from 'react'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './FactList.module.css'

/** Facts with their names: above them on the phone, unless they are many and short, beside them on the tablet. */
export function FactList({ facts, areShort }: { facts: readonly Fact[]; areShort?: boolean }) {
  const t = useTexts()
  return (
    <dl className={styles.facts} data-short={areShort || undefined}>
      {facts
        .filter(({ when = true }) => when)
        .map(({ label, value }) => (
          <div key={label}>
            <dt>{t(label)}</dt>
            <dd>{value}</dd>
          </div>
        ))}
    </dl>
  )
}

export interface Fact {
  readonly label: TextKey
  readonly value: ReactNode
  /** Always, unless told. */
  readonly when?: boolean
}
