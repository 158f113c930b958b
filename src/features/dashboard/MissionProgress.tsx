import type { MonthlyStatistics, OrgPerformStatistics } from '../../services/missions/MissionStatistics'
import { useControllerState } from '../../state/hooks'
import { SegmentSwitch } from '../../ui_kit/cards/SegmentSwitch'
import { type Category, Chart } from '../../ui_kit/charts/Chart'
import { Legend } from '../../ui_kit/charts/Legend'
import { scaledAxis } from '../../ui_kit/charts/scaledAxis'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import type { MissionDashboardController } from './MissionDashboardController'
import styles from './MissionProgress.module.css'
import { missionsOfUnit, missionsOpener, missionsUntil } from './missionsBehind'

/** Charts of completed missions by month. Assigned missions also have a chart by unit. */
export function MissionProgress({ missions }: { missions: MissionDashboardController }) {
  const t = useTexts()
  const shown = useControllerState(missions)
  const isAssigned = shown.assignKind === 'deliver'
  return (
    <section className={styles.progress}>
      <h3>{t('missions_chart')}</h3>
      {isAssigned && (
        <SegmentSwitch
          label={t('missions_chart')}
          options={[
            { value: 'byMonth', label: t('progress_by_month') },
            { value: 'byUnit', label: t('progress_by_unit') },
          ]}
          value={shown.selectedTab}
          onChange={(tab) => missions.missionTabSelected(tab)}
        />
      )}
      <div className={styles.chart}>
        {isAssigned && shown.selectedTab === 'byUnit' ? (
          <LoadedView key="byUnit" loaded={missions.byUnit}>
            {(units) => (
              <MissionChart
                items={units}
                nameOf={({ orgPerformName }) => orgPerformName}
                openCompleted={(unit) => missionsOpener(missionsOfUnit(unit, 'end', shown))}
                openNotCompleted={(unit) => missionsOpener(missionsOfUnit(unit, 'unClosed', shown))}
              />
            )}
          </LoadedView>
        ) : (
          <LoadedView key="byMonth" loaded={missions.monthly}>
            {(months) => (
              <MissionChart
                items={months}
                nameOf={({ month }) => month}
                openCompleted={(month) => missionsOpener(missionsUntil(month, shown))}
              />
            )}
          </LoadedView>
        )}
      </div>
      <Legend
        entries={[
          { label: t('missions_not_completed'), color: colors.notCompleted },
          { label: t('missions_completed'), color: colors.completed },
          { label: t('missions_on_time_rate'), color: colors.onTime },
        ]}
      />
    </section>
  )
}

const colors = { notCompleted: 'var(--orange-68)', completed: 'var(--green-60)', onTime: 'var(--danger)' }

function MissionChart<Item extends MonthlyStatistics | OrgPerformStatistics>(props: MissionChartProps<Item>) {
  const { items, nameOf, openCompleted, openNotCompleted } = props
  const t = useTexts()
  const categories = items.map((item): Category => {
    const completed = item.completed ?? 0
    const notCompleted = item.notCompleted ?? 0
    return {
      name: nameOf(item) ?? '',
      columns: [
        {
          label: t('missions_not_completed'),
          value: notCompleted,
          color: colors.notCompleted,
          onTap: notCompleted > 0 ? openNotCompleted?.(item) : undefined,
        },
        {
          label: t('missions_completed'),
          value: completed,
          color: colors.completed,
          onTap: completed > 0 ? openCompleted(item) : undefined,
        },
      ],
    }
  })
  const highest = Math.max(0, ...items.map((item) => (item.completed ?? 0) + (item.notCompleted ?? 0)))

  return (
    <Chart
      label={t('missions_chart')}
      categories={categories}
      interval={scaledAxis(highest, 1, 1)}
      isStacked
      categoryWidth={60}
      lines={[
        {
          label: t('missions_on_time_rate'),
          color: colors.onTime,
          values: items.map(({ onTimeCompletionRate }) => onTimeCompletionRate ?? 0),
        },
      ]}
    />
  )
}

interface MissionChartProps<Item> {
  items: readonly Item[]
  nameOf(item: Item): string | null
  openCompleted(item: Item): (() => void) | undefined
  openNotCompleted?(item: Item): (() => void) | undefined
}
