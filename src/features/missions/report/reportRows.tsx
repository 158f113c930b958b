import { bankNow } from '../../../models/dates'
import type { UpdateProgressCatalog } from '../../../services/missions/ProgressEntry'
import type { FormRow } from '../../../shared/forms/FormRow'
import type { Loaded } from '../../../state/Loaded'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { LoadedSelectField } from '../LoadedSelectField'
import { optionsOf } from '../options'
import { type ReportStatus, type ReportValues, reportKinds } from './reportKinds'

/** The fields of the form. Days and numbers are only shown if this status needs them. Most texts are always shown. */
export function reportRows(status: ReportStatus, periods: Loaded<UpdateProgressCatalog>) {
  const { needs } = reportKinds[status]
  const rows: readonly FormRow<ReportValues>[] = [
    {
      kind: 'own',
      key: 'period',
      label: 'progress_specific',
      draw: ({ values: { period }, hasError, onChange }) => (
        <LoadedSelectField
          loaded={periods}
          optionsOf={({ periodLevel }) => optionsOf(periodLevel)}
          selectedId={period}
          hasError={hasError}
          onChange={(period) => onChange({ period })}
        />
      ),
    },
    { kind: 'day', key: 'newDeadline', label: 'new_date_complete', hint: 'choose' },
    {
      kind: 'day',
      key: 'actualCompleteDate',
      label: 'actual_complete_date',
      hint: 'choose',
      latestDate: bankNow(),
    },
    longText('reason', 'base'),
  ]
  const texts: readonly FormRow<ReportValues>[] = [
    { ...longText('action', 'content_finish'), width: 'long' },
    { ...longText('actionProcessing', 'content_processing'), width: 'long' },
    { ...longText('difficult', 'difficulty'), width: 'long' },
    { ...longText('propose', 'propose'), width: 'long' },
    longText('strNote', 'note'),
  ]
  const isNeeded = (row: FormRow<ReportValues>) =>
    'key' in row && row.key !== undefined && needs.includes(row.key)
  return [...rows.filter(isNeeded), ...texts].map((row) => ({ ...row, required: isNeeded(row) }))
}

const longText = (key: TextsOfReport, label: TextKey) =>
  ({ kind: 'text', key, label, hint: 'text_input', lines: 3, maxLength: 2000 }) as const

type TextsOfReport = 'reason' | 'action' | 'actionProcessing' | 'difficult' | 'propose' | 'strNote'
