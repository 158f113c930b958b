import { PageRequest } from '../../../models/paging'
import { detailTables } from '../../../services/missions/MissionRepository'
import type { ProgressEntry, ProgressReport } from '../../../services/missions/ProgressEntry'
import { CommentAttachmentController } from '../../../shared/attachments/CommentAttachmentController'
import { CommentAttachments } from '../../../shared/attachments/CommentAttachments'
import { FormController } from '../../../shared/forms/FormController'
import { FormFields } from '../../../shared/forms/FormFields'
import { useController, useControllerState } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { SessionStore } from '../../../state/Session'
import { send } from '../../../ui_kit/busy/send'
import { ButtonPair } from '../../../ui_kit/buttons/ButtonPair'
import { DialogFooter } from '../../../ui_kit/dialogs/DialogFooter'
import { FormBody } from '../../../ui_kit/forms/FormBody'
import { useFailedLoad } from '../../../ui_kit/lists/useFailedLoad'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { useUnsaved } from '../../../ui_kit/navigator/useUnsaved'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { DocumentsField } from '../DocumentsField'
import type { MissionDetailController, MissionFacts } from '../detail/MissionDetailController'
import { optionsOf } from '../options'
import {
  isKept,
  progressReport,
  type ReportStatus,
  reportFaults,
  reportKinds,
  reportValues,
} from './reportKinds'
import { reportRows } from './reportRows'

/** How far a mission has come, that it is done, or a request to close or extend it. */
export function ReportForm({ mission, facts, status, corrected, onDone }: ReportFormProps) {
  const t = useTexts()
  const kind = reportKinds[status]
  const form = useController(
    () =>
      new FormController(reportValues(corrected?.entry), {
        faultsOf: (values) => reportFaults(status, values),
      }),
  )
  const attachments = useController(() => {
    const files = corrected?.entry.fileMissionDetails.map((file) => file.toCommentFile())
    return new CommentAttachmentController(files, 'uploadScanSecure')
  })
  const periods = useController(
    () => new Loaded((signal) => mission.missions.getUpdateProgressFilter(signal)),
    (periods) => kind.needs.includes('period') && periods.load(),
  )
  const { values, faults, isChanged } = useControllerState(form)
  const { files, removedCount } = useControllerState(attachments)
  const { status: periodStatus, value: catalog } = useControllerState(periods)
  useFailedLoad(periods, periodStatus === 'failed')
  const hadFiles = corrected?.entry.fileMissionDetails.length ?? 0
  useUnsaved(isChanged || removedCount > 0 || files.length !== hadFiles)

  const confirm = async () => {
    if (!form.checked()) return
    const missionProcessId = corrected?.reportId ?? null
    const report = progressReport({ missionId: mission.id, missionProcessId, status }, values, files)
    const outcome = await send(() => mission.missions.updateProgress(report), {
      success: t(kind.success),
      failure: (refusal) =>
        translate(refusal?.code === '9098' ? 'new_date_complete_greater_deadline' : kind.failure),
      isDone: (signal) => isSent(mission, facts, report, signal),
      about: facts.mission.missionName ?? '',
    })
    if (mission.acted(outcome)) onDone()
  }

  return (
    <SheetOrDialog title={t(kind.title)} tabletWidth="70%">
      <FormBody>
        <FormFields
          rows={[
            { kind: 'own', label: 'status', draw: () => kind.name },
            ...reportRows(status, optionsOf(catalog?.periodLevel)),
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
      <DialogFooter>
        <ButtonPair
          cancelLabel={t('cancel_template')}
          confirmLabel={t('confirm')}
          onCancel={() => navigation.leave()}
          onConfirm={confirm}
        />
      </DialogFooter>
    </SheetOrDialog>
  )
}

interface ReportFormProps {
  mission: MissionDetailController
  facts: MissionFacts
  status: ReportStatus
  corrected?: { readonly reportId: number; readonly entry: ProgressEntry } | undefined
  onDone(): void
}

/** Looks at the bank for it when no answer has come. A new one is the newest that the person has made since. */
async function isSent(
  { id, missions }: MissionDetailController,
  { counts }: MissionFacts,
  report: ProgressReport,
  signal: AbortSignal,
) {
  let reportId = report.missionProcessId
  if (reportId === null) {
    const { rows, total } = await missions.getDetailTable(
      detailTables.taskProgress,
      id,
      new PageRequest(),
      signal,
    )
    const { employeeId } = SessionStore.current.user
    const newest = rows.find(({ createdBy }) => createdBy === employeeId)
    if (total > (counts.missionProgress ?? 0)) reportId = newest?.missionProcessId ?? null
  }
  return reportId !== null && isKept(await missions.getProgressDetail(reportId, signal), report)
}
