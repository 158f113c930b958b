import { ChevronDown, ChevronUp } from 'lucide-react'
import { useState } from 'react'
import type { SelectOption } from '../dropdowns/SearchableSelectField'
import { useLayout } from '../look/useLayout'
import { useTexts } from '../texts/LanguageController'
import styles from './TickOptionGroup.module.css'

/**
 * Shows options. People can tick any number of them. If there are many, only the first ones are shown until people ask
 * for more.
 *
 *   <TickOptionGroup label={t('services')} options={services} chosenIds={ids} onChange={setIds} />
 */
export function TickOptionGroup({ label, options, chosenIds, onChange }: TickOptionGroupProps) {
  const t = useTexts()
  const shortLength = useLayout() === 'tablet' ? 3 : 4
  const [isWhole, setWhole] = useState(false)
  const toggle = (id: number) =>
    onChange(chosenIds.includes(id) ? chosenIds.filter((each) => each !== id) : [...chosenIds, id])
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset brings a frame of its own.
    <div role="group" aria-label={label}>
      <div className={styles.options}>
        {options.slice(0, isWhole ? undefined : shortLength).map(({ id, label }) => (
          <label key={id}>
            <input type="checkbox" checked={chosenIds.includes(id)} onChange={() => toggle(id)} />
            <span>{label}</span>
          </label>
        ))}
      </div>
      {options.length > shortLength && (
        <button type="button" className={styles.more} onClick={() => setWhole(!isWhole)}>
          {isWhole ? <ChevronUp size={20} aria-hidden /> : <ChevronDown size={20} aria-hidden />}
          {t(isWhole ? 'collapse' : 'view_more')}
        </button>
      )}
    </div>
  )
}

interface TickOptionGroupProps {
  /** Tells screen readers what people choose here. */
  label: string
  options: readonly SelectOption[]
  chosenIds: readonly number[]
  /** Called with the new choice. Ids in `chosenIds` that aren't among the options are kept. */
  onChange(chosenIds: readonly number[]): void
}
