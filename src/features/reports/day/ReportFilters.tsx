import { bankNow } from '../../../models/dates'
import type { ReportEntry, ReportFilter, ReportSearch } from '../../../services/reports/ReportEntry'
import { chooseFilter } from '../../../shared/filters/FilterSheet'
import { FormFields } from '../../../shared/forms/FormFields'
import type { FormRow } from '../../../shared/forms/FormRow'
import { useControllerState } from '../../../state/hooks'
import { PrimaryButton } from '../../../ui_kit/buttons/PrimaryButton'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { useSearchBar } from '../../../ui_kit/search/useSearchBar'
import { useTexts } from '../../../ui_kit/texts/LanguageController'
import type { ReportCountsController } from './ReportCountsController'
import styles from './ReportFilters.module.css'

/** Lets people choose the leader whose report is shown, if several leaders got a report on that day. */
export function LeaderField({ counts }: { counts: ReportCountsController }) {
  const { leaders } = useControllerState(counts)
  const options = leaders.map(({ leaderId: id, positionName, fullName }) => ({
    id,
    label: `${positionName} ${fullName}`,
  }))
  return (
    <ReportFields
      counts={counts}
      rows={[{ label: 'boss', kind: 'list', key: 'leaderId', required: true, options }]}
    />
  )
}

/** The filter on tablets, above the lines. Each choice takes effect at once. */
export function ReportFilterBar({ counts, report }: FilterProps) {
  const t = useTexts()
  const hasChoice = useControllerState(counts).leaders.length > 1
  const { value, onChange, onSearch } = useSearchBar(counts.search)
  return (
    <search className={styles.bar} data-short={!hasChoice || undefined}>
      {hasChoice && <LeaderField counts={counts} />}
      <LabeledField label={t('title_search')}>
        <AppTextField
          hint={t('hint_search_report')}
          searchIcon="end"
          value={value}
          onChange={onChange}
          onSubmit={onSearch}
          onClear={onSearch}
        />
      </LabeledField>
      <PrimaryButton onClick={onSearch}>{t('title_search')}</PrimaryButton>
      <ReportFields counts={counts} rows={rowsOf(report)} />
    </search>
  )
}

interface FilterProps {
  counts: ReportCountsController
  /** The report that was opened. People can filter by its groups. */
  report: ReportEntry
}

function ReportFields({ counts, rows }: ReportFieldsProps) {
  const { leader } = useControllerState(counts)
  const { filter } = useControllerState(counts.search)
  return (
    <FormFields
      isFilter
      rows={rows.map((row) => ({ ...row, width: 'short' }))}
      values={{ ...filter, leaderId: leader?.leaderId ?? filter.leaderId }}
      onChange={(changes) => void counts.search.requested({ filter: changes })}
    />
  )
}

interface ReportFieldsProps {
  counts: ReportCountsController
  rows: readonly FormRow<ReportFilter>[]
}

/** Opens the filter on phones. Its result always shows all lines, not only the important ones. */
export async function openReportFilter({ search }: ReportCountsController, report: ReportEntry) {
  const { keyword, filter } = search.state
  const all = { ...filter, onlyImportant: false }
  const chosen = await chooseFilter<ReportSearch>(
    {
      rows: [
        { label: 'keywords', kind: 'text', key: 'keyword', hint: 'hint_search_report' },
        ...rowsOf(report),
      ],
      cleared: { ...all, keyword: '', textGroupId: null, organGroupId: null },
      confirmLabel: 'see_results',
    },
    { ...all, keyword },
  )
  if (!chosen) return
  const { keyword: typed, ...changes } = chosen
  await search.requested({ keyword: typed, filter: changes })
}

const rowsOf = ({ organGroups, textGroups }: ReportEntry): readonly FormRow<ReportFilter>[] => [
  { label: 'org_group', kind: 'list', key: 'organGroupId', options: organGroups.map(optionOf) },
  { label: 'text_group', kind: 'list', key: 'textGroupId', options: textGroups.map(optionOf) },
  {
    label: 'report_date',
    kind: 'day',
    key: 'date',
    required: true,
    earliestDate: new Date(1970, 0),
    latestDate: bankNow(),
  },
]

const optionOf = ({ id, name: label }: ReportEntry['textGroups'][number]) => ({ id, label })
