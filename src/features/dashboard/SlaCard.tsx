import { useState } from 'react'
import { DashboardRepository } from '../../services/dashboard/DashboardRepository'
import { type Period, periodOf } from '../../services/dashboard/periods'
import type { SlaChart } from '../../services/dashboard/SlaChart'
import { beginAnew, useHomeFigure } from '../../shared/home/homeFigures'
import { useController } from '../../state/hooks'
import { Loaded } from '../../state/Loaded'
import { SessionStore } from '../../state/Session'
import { CardFrame } from '../../ui_kit/cards/CardFrame'
import { Chart } from '../../ui_kit/charts/Chart'
import { Legend } from '../../ui_kit/charts/Legend'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import styles from './HomeReportSection.module.css'
import { PeriodSelector } from './PeriodSelector'
import { RoleTabs } from './RoleTabs'
import { monthKey, monthsOf, showsLeaderAtFirst, slaOf } from './rules'
import cardStyles from './SlaCard.module.css'

/** The share of documents that were processed in time, by month, and the bank's standard for it. */
export function SlaCard() {
  const t = useTexts()
  const [period, setPeriod] = useState(1)
  const [showsLeader, setShowsLeader] = useState(() => showsLeaderAtFirst(SessionStore.current))
  const sla = useController(
    () =>
      new Loaded((signal, period: number) => new DashboardRepository().getSla(periodOf(period).year, signal)),
  )
  const choosePeriod = (chosen: number) => {
    setPeriod(chosen)
    return sla.load(chosen)
  }
  useHomeFigure((isPulled) => (isPulled ? beginAnew(sla, 1, period, setPeriod) : choosePeriod(period)))
  return (
    <CardFrame title={t('sla_profile')} aside={<PeriodSelector period={period} onChange={choosePeriod} />}>
      <RoleTabs showsLeader={showsLeader} onChange={setShowsLeader} />
      <LoadedView loaded={sla}>
        {(chart) => <SlaFigures chart={chart} period={periodOf(period)} showsLeader={showsLeader} />}
      </LoadedView>
    </CardFrame>
  )
}

function SlaFigures({ chart, period, showsLeader }: SlaFiguresProps) {
  const t = useTexts()
  const { slaStandard } = chart
  const months = monthsOf(period)

  const lineOf = (group: number, label: string, color: string) => {
    const { mean, points } = slaOf(chart, period, showsLeader, group)
    return { label, color, mean, values: points, hasMarkers: true }
  }
  const standard = {
    label: t('standard'),
    color: 'var(--orange-53b)',
    mean: slaStandard,
    values: months.map(() => slaStandard),
    hasMarkers: false,
  }
  const average = lineOf(4, t('average'), 'var(--green-75)')
  const groups = [
    lineOf(1, `${t('group')} 1`, 'var(--blue-81)'),
    lineOf(2, `${t('group')} 2`, 'var(--brand)'),
    lineOf(3, `${t('group')} 3`, 'var(--violet-81)'),
  ]

  return (
    <>
      <p className={cardStyles.headline} data-low={average.mean < slaStandard || undefined}>
        {average.mean}%
      </p>
      <Legend
        entries={[standard, average, ...groups].map(({ label, color, mean }) => ({
          label,
          color,
          figure: `${mean}%`,
        }))}
      />
      <div className={styles.chart}>
        <Chart
          label={t('sla_profile')}
          categories={months.map((month) => ({ name: t(monthKey(month)) }))}
          lines={[...groups, standard, average]}
        />
      </div>
    </>
  )
}

interface SlaFiguresProps {
  chart: SlaChart
  period: Period
  showsLeader: boolean
}
