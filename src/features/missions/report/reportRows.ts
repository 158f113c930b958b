import type { FormRow } from '../../../shared/forms/FormRow'
import type { SelectOption } from '../../../ui_kit/dropdowns/SearchableSelectField'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { type ReportStatus, type ReportValues, reportKinds } from './reportKinds'

/** A day or the like is asked for only where it is needed, a text always. */
export function reportRows(status: ReportStatus, periods: readonly SelectOption[]) {
  const { needs } = reportKinds[status]
  const rows: readonly FormRow<ReportValues>[] = [
    { kind: 'list', key: 'period', label: 'progress_specific', options: periods },
    { kind: 'day', key: 'newDeadline', label: 'new_date_complete', hint: 'choose' },
    {
      kind: 'day',
      key: 'actualCompleteDate',
      label: 'actual_complete_date',
      hint: 'choose',
      latestDate: new Date(),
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
