import { useState } from 'react'
import { periodOf } from '../../services/dashboard/periods'
import type { SlaTextCounts } from '../../services/dashboard/SlaTextCounts'
import { useControllerState } from '../../state/hooks'
import { SessionStore } from '../../state/Session'
import { CardFrame } from '../../ui_kit/cards/CardFrame'
import { Chart } from '../../ui_kit/charts/Chart'
import { Legend } from '../../ui_kit/charts/Legend'
import { scaledAxis } from '../../ui_kit/charts/scaledAxis'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import type { TextKey } from '../../ui_kit/texts/keys'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './HomeReportSection.module.css'
import { PeriodSelector } from './PeriodSelector'
import type { ProcessedCountsController } from './ProcessedCountsController'
import { RoleTabs } from './RoleTabs'
import { monthKey, monthsOf, showsLeaderAtFirst } from './rules'

/** How many documents the assistant has approved, or the leader signed, in each month. */
export function ProcessedCountCard({ processed }: { processed: ProcessedCountsController }) {
  const t = useTexts()
  const { period } = useControllerState(processed)
  const [showsLeader, setShowsLeader] = useState(() => showsLeaderAtFirst(SessionStore.current))
  return (
    <CardFrame
      title={t('number_profile')}
      aside={<PeriodSelector period={period} onChange={(chosen) => processed.periodChosen(chosen)} />}
    >
      <RoleTabs showsLeader={showsLeader} onChange={setShowsLeader} />
      <LoadedView loaded={processed.counts}>
        {(counts) => <ProcessedCounts counts={counts} period={period} showsLeader={showsLeader} />}
      </LoadedView>
    </CardFrame>
  )
}

function ProcessedCounts({ counts, period, showsLeader }: ProcessedCountsProps) {
  const t = useTexts()
  const detail = showsLeader ? counts.leaderDetail : counts.assistantDetail
  const months = monthsOf(periodOf(period))
  const shown = (showsLeader ? leaderSeries : assistantSeries).map(({ label, sum, color, from }) => {
    const values = months.map((month) => detail[from].get(`${month}`) ?? 0)
    return {
      label: t(label),
      sum: t(sum),
      color,
      values,
      total: values.reduce((total, count) => total + count),
    }
  })

  return (
    <>
      <Legend entries={shown} />
      <Legend entries={shown.map(({ sum, color, total }) => ({ label: sum, color, figure: total }))} />
      <div className={styles.chart}>
        <Chart
          label={t('number_profile')}
          interval={scaledAxis(Math.max(...shown.flatMap(({ values }) => values)), 15)}
          categories={months.map((month, index) => ({
            name: t(monthKey(month)),
            columns: shown.map(({ label, color, values }) => ({ label, color, value: values[index] ?? 0 })),
          }))}
        />
      </div>
    </>
  )
}

interface ProcessedCountsProps {
  counts: SlaTextCounts
  period: number
  showsLeader: boolean
}

interface Series {
  readonly from: 'detailProcessed' | 'detailNonProcessed' | 'detailPendingAddBrief'
  readonly label: TextKey
  /** The label of the sum of all months. */
  readonly sum: TextKey
  readonly color: string
}

const assistantSeries: readonly Series[] = [
  {
    from: 'detailProcessed',
    label: 'approved_label',
    sum: 'cumulative_approved_profile',
    color: 'var(--blue-76)',
  },
  {
    from: 'detailPendingAddBrief',
    label: 'waiting_for_add_text',
    sum: 'waiting_for_additional_records_cumulative',
    color: 'var(--violet-70)',
  },
  {
    from: 'detailNonProcessed',
    label: 'un_approve',
    sum: 'cumulative_unapproved_profile',
    color: 'var(--orange-53b)',
  },
]

const leaderSeries: readonly Series[] = [
  {
    from: 'detailProcessed',
    label: 'approved_label_ceo',
    sum: 'cumulative_signed_profile',
    color: 'var(--blue-76)',
  },
  {
    from: 'detailNonProcessed',
    label: 'un_approve_ceo',
    sum: 'cumulative_unsigned_profile',
    color: 'var(--orange-53b)',
  },
]
