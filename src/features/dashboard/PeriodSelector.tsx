import { ChevronDown } from 'lucide-react'
import { periodOf } from '../../services/dashboard/periods'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './PeriodSelector.module.css'
import { periodNumbers } from './rules'

/** Lets people choose one of the half-years since 2019. */
export function PeriodSelector({ period, onChange }: PeriodSelectorProps) {
  const t = useTexts()
  return (
    <span className={styles.selector}>
      <select
        aria-label={t('half_year')}
        value={period}
        onChange={(event) => onChange(Number(event.target.value))}
      >
        {periodNumbers().map((number) => {
          const { half, year } = periodOf(number)
          return (
            <option key={number} value={number}>
              {`${t('half_year')} ${half === 1 ? 'I' : 'II'} - ${year}`}
            </option>
          )
        })}
      </select>
      <ChevronDown size={20} aria-hidden />
    </span>
  )
}

interface PeriodSelectorProps {
  /** 1 for the present half-year, 2 for the one before it, and so on. */
  period: number
  onChange(period: number): void
}
