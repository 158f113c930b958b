import { everyRow } from '../../../models/paging'
import { detailTables } from '../../../services/missions/MissionRepository'
import type { ProgressEntry, ProgressReport } from '../../../services/missions/ProgressEntry'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import { useFormDraft } from '../../../shared/forms/useFormDraft'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { FormButtons } from '../../../ui_kit/forms/FormButtons'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { DocumentsField } from '../DocumentsField'
import type { MissionDetailController } from '../detail/MissionDetailController'
import { entryText } from '../detail/words'
import {
  isKept,
  progressReport,
  type ReportStatus,
  type ReportValues,
  reportFaults,
  reportKinds,
  reportValues,
  seenOf,
} from './reportKinds'
import { reportRows } from './reportRows'

/** The form for a report: how far the mission has come, that it is done, or a request to close or extend it. */
export function ReportForm({ mission, status, corrected, onDone }: ReportFormProps) {
  const t = useTexts()
  const kind = reportKinds[status]
  const form = useController(
    () =>
      new FormController(reportValues(corrected?.entry), {
        faultsOf: (values) => reportFaults(status, values),
      }),
  )
  const attachments = useController(() => {
    const attachments = new CommentAttachmentController(form.state.values.files, 'uploadScanSecure')
    attachments.subscribe(() => form.changed({ files: attachments.state.files }))
    return attachments
  })
  const periods = useController(
    () => new Loaded((signal) => mission.missions.getUpdateProgressFilter(signal)),
    (periods) => kind.needs.includes('period') && periods.load(),
  )
  const { values, faults, isChanged } = useControllerState(form)
  useFormDraft(`progress ${mission.id} ${status} ${corrected?.reportId ?? ''}`, form, (changes) => {
    form.restored(changes)
    attachments.filesGiven(form.state.values.files)
  })

  const reportOf = (values: ReportValues) =>
    progressReport({ missionId: mission.id, missionProcessId: corrected?.reportId ?? null, status }, values)
  /** Whether the report is unchanged since this form loaded it. People may have corrected it on another device. */
  const isUpToDate = async (reportId: number) => {
    const now = await lookUp(() => mission.missions.getProgressDetail(reportId), translate('error_data'))
    if (now && !form.overtaken(reportValues(now), (values) => seenOf(reportOf(values)))) return true
    attachments.filesGiven(form.state.values.files)
    return false
  }
  const confirm = async () => {
    if (!form.checked()) return
    if (corrected && !(await isUpToDate(corrected.reportId))) return
    const report = reportOf(values)
    const { isDone } = await mission.act(report, () => mission.missions.updateProgress(report), {
      success: t(kind.success),
      failure: (refusal) =>
        translate(refusal?.code === '9098' ? 'new_date_complete_greater_deadline' : kind.failure),
      count: (signal) => countKept(mission, report, signal),
      about: corrected && entryText('progress_task', corrected.entry.createdDate),
    })
    if (isDone) onDone()
  }

  return (
    <SheetOrDialog title={t(kind.title)} tabletWidth="70%">
      <FormBody>
        <FormFields
          rows={[
            { kind: 'own', label: 'status', draw: () => kind.name },
            ...reportRows(status, periods),
            { kind: 'own', width: 'long', draw: () => <CommentAttachments controller={attachments} /> },
            {
              kind: 'own',
              label: 'document_report',
              width: 'long',
              draw: ({ values: { documents }, onChange }) => (
                <DocumentsField documents={documents} onChange={(documents) => onChange({ documents })} />
              ),
            },
          ]}
          values={values}
          faults={faults}
          onChange={form.changed}
        />
      </FormBody>
      <FormButtons isChanged={isChanged} cancelLabel={t('cancel_template')} onConfirm={confirm} />
    </SheetOrDialog>
  )
}

interface ReportFormProps {
  mission: MissionDetailController
  status: ReportStatus
  corrected?: { readonly reportId: number; readonly entry: ProgressEntry } | undefined
  onDone(): void
}

/**
 * Returns a number that is higher once the bank has stored the report. For a correction it changes from 0 to 1. For a
 * new report it is the number of the person's reports, or 0 if the newest one has different content.
 */
async function countKept(
  { id, missions }: MissionDetailController,
  report: ProgressReport,
  signal: AbortSignal,
) {
  const isAsSent = async (reportId: number) =>
    isKept(await missions.getProgressDetail(reportId, signal), report)
  if (report.missionProcessId !== null) return Number(await isAsSent(report.missionProcessId))
  const rows = await everyRow((page) => missions.getDetailTable(detailTables.taskProgress, id, page, signal))
  const { employeeId } = SessionStore.current.user
  const own = rows.filter(({ createdBy }) => createdBy === employeeId)
  const [newest] = own
  return newest && (await isAsSent(newest.missionProcessId ?? 0)) ? own.length : 0
}
