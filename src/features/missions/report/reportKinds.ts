import { formatDayBound } from '../../../models/dates'
import { sameWords } from '../../../models/sameWords'
import type { ReceivedDocument } from '../../../services/documents/ReceivedDocument'
import type { CommentFile } from '../../../services/files/CommentFile'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import type { ProgressEntry, ProgressReport } from '../../../services/missions/ProgressEntry'
import { sameFiles } from '../../../shared/attachments/sameFiles'
import { type Faults, isBlank } from '../../../shared/forms/faults'
import type { TextKey } from '../../../ui_kit/texts/keys'

const { processing, finish, requestClosed, requestExtend } = MissionStatusTab

/** The kinds of reports, by the status that they give to the mission. */
export const reportKinds: Readonly<Record<ReportStatus, ReportKind>> = {
  [processing]: {
    name: 'Đang thực hiện',
    title: 'update_progress_doing',
    success: 'progress_update_being_done_success',
    failure: 'progress_update_being_done_fail',
    needs: ['period', 'actionProcessing'],
  },
  [finish]: {
    name: 'Đã hoàn thành',
    title: 'update_progress_finished',
    success: 'progress_update_completed_work_success',
    failure: 'progress_update_completed_work_fail',
    needs: ['actualCompleteDate', 'action'],
  },
  [requestClosed]: {
    name: 'Yêu cầu đóng',
    title: 'request_close_task',
    success: 'close_request_success',
    failure: 'close_request_fail',
    needs: ['reason', 'difficult', 'propose'],
  },
  [requestExtend]: {
    name: 'Yêu cầu gia hạn',
    title: 'request_due_task',
    success: 'request_extension_work_success',
    failure: 'request_extension_work_fail',
    needs: ['newDeadline', 'reason', 'actionProcessing', 'difficult', 'propose'],
  },
}

export type ReportStatus = typeof processing | typeof finish | typeof requestClosed | typeof requestExtend

interface ReportKind {
  readonly name: string
  readonly title: TextKey
  readonly success: TextKey
  readonly failure: TextKey
  /** The fields that must be filled in. */
  readonly needs: readonly (keyof ReportValues)[]
}

export interface ReportValues {
  readonly period: number | null
  readonly newDeadline: Date | null
  readonly actualCompleteDate: Date | null
  readonly reason: string
  readonly action: string
  readonly actionProcessing: string
  readonly difficult: string
  readonly propose: string
  readonly strNote: string
  readonly documents: readonly ReceivedDocument[]
  readonly files: readonly CommentFile[]
}

/** Returns the values with which the form begins: those of the corrected report, or empty ones. */
export const reportValues = (entry?: ProgressEntry): ReportValues => ({
  period: entry ? (entry.period ?? 0) : null,
  newDeadline: entry ? (entry.newDeadline ?? new Date()) : null,
  actualCompleteDate: entry ? (entry.actualCompleteDate ?? new Date()) : null,
  reason: entry?.reason ?? '',
  action: entry?.action ?? '',
  actionProcessing: entry?.actionProcessing ?? '',
  difficult: entry?.difficult ?? '',
  propose: entry?.propose ?? '',
  strNote: entry?.strNote ?? '',
  documents: entry?.sourceMapDocument ?? [],
  files: entry?.fileMissionDetails.map((file) => file.toCommentFile()) ?? [],
})

/** Returns the missing fields. People are told only the first one, in the order of `labels`, not of the form. */
export function reportFaults(status: ReportStatus, values: ReportValues): Faults<ReportValues> {
  const { needs } = reportKinds[status]
  const missing = labels.filter(([key]) => {
    const value = values[key]
    return needs.includes(key) && (value === null || (typeof value === 'string' && isBlank(value)))
  })
  return Object.fromEntries(missing.map(([key, label]) => [key, [label, 'not_empty']]))
}

const labels: readonly (readonly [keyof ReportValues, TextKey])[] = [
  ['period', 'progress_specific'],
  ['newDeadline', 'new_date_complete'],
  ['actualCompleteDate', 'actual_complete_date'],
  ['reason', 'base'],
  ['actionProcessing', 'content_processing'],
  ['action', 'content_finish'],
  ['difficult', 'difficulty'],
  ['propose', 'propose'],
]

/** Converts the values to the request. All texts are sent, just as they were typed. */
export function progressReport(
  { missionId, missionProcessId, status }: Pick<ProgressReport, 'missionId' | 'missionProcessId' | 'status'>,
  { period, newDeadline, actualCompleteDate, documents, files, ...texts }: ReportValues,
): ProgressReport {
  const dayIf = (isAsked: boolean, day: Date | null) => (isAsked && day ? formatDayBound(day) : '')
  return {
    missionProcessId,
    missionId,
    status,
    dateComplete: dayIf(status === requestExtend, newDeadline),
    period: status === processing ? period : null,
    reason: texts.reason,
    action: texts.action,
    actionProcessing: texts.actionProcessing,
    strNote: texts.strNote,
    difficult: texts.difficult,
    propose: texts.propose,
    sourceDocumentDTOS: documents,
    files,
    actualCompleteDate: dayIf(status === finish, actualCompleteDate),
  }
}

/**
 * Whether the bank has stored this report. Files and documents are compared by name, path and id, because the bank
 * doesn't return the rest.
 */
export function isKept(entry: ProgressEntry, report: ProgressReport) {
  const kept = progressReport(report, reportValues(entry))
  return (
    entry.status === report.status &&
    sameFiles(kept.files, report.files) &&
    sameWords(seenOf(kept), seenOf(report))
  )
}

/** The values that people see. The paths of files are left out, because the bank may move files. */
export const seenOf = ({ files, sourceDocumentDTOS, ...said }: ProgressReport) => ({
  ...said,
  files: new Set(files.map(({ fileName }) => fileName)),
  documents: new Set(sourceDocumentDTOS.map(({ documentId }) => documentId)),
})
