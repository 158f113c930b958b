import { useState } from 'react'
import type { ReportEntry } from '../../services/reports/ReportEntry'
import { homeDashboard } from '../../shared/home/HomeDashboardController'
import { ReportDay } from '../../shared/reports/ReportDay'
import { reportOpener } from '../../shared/reports/reportOpener'
import { CardFrame } from '../../ui_kit/cards/CardFrame'
import { SegmentSwitch } from '../../ui_kit/cards/SegmentSwitch'
import { Chart } from '../../ui_kit/charts/Chart'
import { Legend } from '../../ui_kit/charts/Legend'
import { SideScroller } from '../../ui_kit/charts/SideScroller'
import { scaledAxis } from '../../ui_kit/charts/scaledAxis'
import { LoadedView } from '../../ui_kit/lists/LoadedView'
import { useTexts } from '../../ui_kit/texts/LanguageController'
import cardStyles from './GroupDocumentsCard.module.css'
import styles from './HomeReportSection.module.css'

/** The documents that were reported to the leaders on one day, by group. */
export function GroupDocumentsCard() {
  const t = useTexts()
  const [grouping, setGrouping] = useState<'orgGroup' | 'textGroup'>('orgGroup')
  return (
    <CardFrame title={t('number_document')} aside={<ReportDay />}>
      <SegmentSwitch
        label={t('number_document')}
        options={[
          { value: 'textGroup', label: t('text_group') },
          { value: 'orgGroup', label: t('org_group') },
        ]}
        value={grouping}
        onChange={(chosen) => setGrouping(chosen)}
      />
      <LoadedView loaded={homeDashboard().report}>
        {(report) => <GroupCounts report={report} isByText={grouping === 'textGroup'} />}
      </LoadedView>
    </CardFrame>
  )
}

function GroupCounts({ report, isByText }: { report: ReportEntry; isByText: boolean }) {
  const t = useTexts()
  const groups = isByText ? report.textGroups : report.organGroups
  const colorOf = (index: number) => palette[index % palette.length] as string
  return (
    <>
      {groups.length > 0 && (
        <div className={cardStyles.groups}>
          <SideScroller label={t(isByText ? 'text_group' : 'org_group')}>
            <Legend
              entries={groups.map(({ name, count }, index) => ({
                label: name,
                color: colorOf(index),
                figure: count,
              }))}
            />
          </SideScroller>
        </div>
      )}
      <Legend entries={[{ label: `${t('percent')} (%)`, color: shareColor }]} />
      <div className={styles.chart}>
        <Chart
          label={t('number_document')}
          interval={scaledAxis(Math.max(0, ...groups.map(({ count }) => count)), 5)}
          categoryWidth={78}
          categories={groups.map((group, index) => ({
            name: group.name,
            columns: [
              {
                label: t('number_document'),
                value: group.count,
                color: colorOf(index),
                onTap: reportOpener({ report, [isByText ? 'textGroup' : 'organGroup']: group }),
              },
            ],
          }))}
          lines={[
            {
              label: t('percent'),
              color: shareColor,
              values: groups.map(({ count }) => (100 * count) / (report.reportReceiver || Infinity)),
            },
          ]}
        />
      </div>
    </>
  )
}

/** The colours of the groups, in their order. They repeat from the seventh group on. */
const palette = [
  'var(--blue-76)',
  'var(--brand)',
  'var(--violet-70)',
  'var(--green-60)',
  'var(--red-73)',
  'var(--slate-71)',
]

const shareColor = 'var(--orange-53b)'
