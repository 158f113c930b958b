import { formatDate, tryParseDateTime } from '../../../models/dates'
import type { CategoryReport, ReportEntry, ReportSearch } from '../../../services/reports/ReportEntry'
import type { ReportCountsController } from '../../../shared/reports/ReportCountsController'
import { useControllerState } from '../../../state/hooks'
import { CalendarDateField } from '../../../ui_kit/dates/CalendarDateField'
import { pickDate } from '../../../ui_kit/dates/pickDate'
import { SelectField } from '../../../ui_kit/dropdowns/SelectField'
import { AppTextField } from '../../../ui_kit/fields/AppTextField'
import { LabeledField } from '../../../ui_kit/fields/LabeledField'
import { useTexts } from '../../../ui_kit/texts/LanguageController'

/** Whose report of the day is shown. */
export function LeaderField({ counts }: { counts: ReportCountsController }) {
  const t = useTexts()
  const { leaders, leader, search } = useControllerState(counts)
  return (
    <LabeledField label={t('boss')}>
      <SelectField
        options={leaders.map(({ leaderId: id, positionName, fullName }) => ({
          id,
          label: `${positionName} ${fullName}`,
        }))}
        selectedId={leader?.leaderId ?? search.leaderId}
        onChange={(leaderId) => counts.searchRequested({ leaderId })}
      />
    </LabeledField>
  )
}

/** What the lines of a report are narrowed by. */
export function ReportFilterFields({ report, search, keyword, onChange }: ReportFilterFieldsProps) {
  const t = useTexts()
  const day = tryParseDateTime(search.date) ?? new Date()
  const changeDay = async () => {
    const picked = await pickDate({ startDate: day, earliestDate: new Date(1970, 0), latestDate: new Date() })
    if (picked) onChange({ date: formatDate('yyyy-MM-dd', picked) })
  }
  return (
    <>
      <LabeledField label={t(keyword.label)}>
        <AppTextField
          hint={t('hint_search_report')}
          searchIcon="end"
          value={keyword.value}
          onChange={keyword.onChange}
          onSubmit={keyword.onSubmit}
          onClear={keyword.onSubmit && (() => keyword.onSubmit?.(''))}
        />
      </LabeledField>
      <LabeledField label={t('org_group')}>
        <GroupField
          groups={report.organGroups}
          chosen={search.organGroup}
          onChange={(organGroup) => onChange({ organGroup })}
        />
      </LabeledField>
      <LabeledField label={t('text_group')}>
        <GroupField
          groups={report.textGroups}
          chosen={search.textGroup}
          onChange={(textGroup) => onChange({ textGroup })}
        />
      </LabeledField>
      <LabeledField label={t('report_date')}>
        <CalendarDateField label={t('report_date')} value={formatDate('dd/MM/yyyy', day)} onTap={changeDay} />
      </LabeledField>
    </>
  )
}

interface ReportFilterFieldsProps {
  /** Its groups can be chosen. */
  report: ReportEntry
  search: Pick<ReportSearch, 'date' | 'textGroup' | 'organGroup'>
  keyword: {
    readonly label: 'keywords' | 'title_search'
    readonly value: string
    onChange(text: string): void
    onSubmit?(text: string): void
  }
  onChange(changes: Partial<ReportSearch>): void
}

function GroupField({ groups, chosen, onChange }: GroupFieldProps) {
  return (
    <SelectField
      options={[{ id: -1, label: 'Tất Cả' }, ...groups.map(({ id, name: label }) => ({ id, label }))]}
      selectedId={chosen?.id ?? -1}
      onChange={(id) => onChange(groups.find((group) => group.id === id) ?? null)}
    />
  )
}

interface GroupFieldProps {
  groups: readonly CategoryReport[]
  chosen: CategoryReport | null
  onChange(group: CategoryReport | null): void
}
