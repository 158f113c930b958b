import { formatDate } from '../../../models/dates'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import type { ProgressEntry } from '../../../services/missions/ProgressEntry'
import { useEarlyController } from '../../../state/hooks'
import { Loaded } from '../../../state/Loaded'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import { LoadedView } from '../../../ui_kit/lists/LoadedView'
import { navigation } from '../../../ui_kit/navigator/NavigationService'
import { type Fact, FactList } from '../../../ui_kit/rows/FactList'
import { StatusChip } from '../../../ui_kit/rows/StatusChip'
import { SheetOrDialog } from '../../../ui_kit/sheets/SheetOrDialog'
import { translate, useTexts } from '../../../ui_kit/texts/LanguageController'
import { approvalStatusColor, openReportColor } from '../status'
import type { MissionDetailController } from './MissionDetailController'
import { MissionFiles } from './MissionFiles'
import { MissionPerson } from './MissionPeople'
import { longText } from './MissionSummary'
import styles from './ProgressDetail.module.css'

/** Opens a report with its whole content and the verdicts of the assigning and the performing unit. */
export function showProgressDetail(id: number, mission: MissionDetailController) {
  const load = (signal: AbortSignal) => mission.openReport(id, signal)
  return navigation.show(() => (
    <SheetOrDialog title={translate('task_progress_detail')} tabletWidth="70%">
      <ProgressDetail load={load} />
    </SheetOrDialog>
  ))
}

function ProgressDetail({ load }: { load(signal: AbortSignal): Promise<ProgressEntry> }) {
  const t = useTexts()
  const report = useEarlyController(load, () => {
    const report = new Loaded(load)
    void report.load()
    return report
  })
  return (
    <div className={styles.content}>
      <LoadedView loaded={report} failure={serviceWordsOr('connect-server')}>
        {(entry) => (
          <>
            <h3>
              {t('progress_detail')}
              <StatusChip text={entry.statusName ?? 'N/A'} color={openReportColor(entry.status)} />
            </h3>
            <FactList facts={factsOf(entry, report.ending)} />
            <h3>{t('history_approve_progress')}</h3>
            <ol className={styles.steps}>
              {approvalsOf(entry).map(({ title, status, statusName, comment }) => (
                <li key={title}>
                  <h4>{title}</h4>
                  <FactList
                    areShort
                    facts={[
                      {
                        label: 'status',
                        value: <StatusChip text={statusName ?? 'N/A'} color={approvalStatusColor(status)} />,
                      },
                      { label: 'evaluate', value: comment || 'N/A' },
                    ]}
                  />
                </li>
              ))}
            </ol>
          </>
        )}
      </LoadedView>
    </div>
  )
}

function factsOf(entry: ProgressEntry, ending: AbortSignal): readonly Fact[] {
  const { status, fileMissionDetails: files, sourceMapDocument: documents } = entry
  const isToExtend = status === MissionStatusTab.requestExtend
  const isToClose = status === MissionStatusTab.requestClosed
  return [
    { label: 'user_update', value: <MissionPerson person={entry.creator} /> },
    { label: 'create_date', value: dateText(entry.createdDate, withTime) },
    {
      label: 'actual_complete_date',
      value: dateText(entry.actualCompleteDate),
      when: entry.actualCompleteDate !== null,
    },
    {
      label: 'progress_specific',
      value: entry.periodName ?? 'N/A',
      when: status === MissionStatusTab.processing,
    },
    { label: 'new_date_complete', value: dateText(entry.newDeadline, withTime), when: isToExtend },
    { label: 'base', value: longText(entry.reason), when: isToClose || isToExtend },
    { label: 'content_processing', value: longText(entry.actionProcessing) },
    { label: 'content_completed', value: longText(entry.action) },
    { label: 'difficulty', value: longText(entry.difficult) },
    { label: 'propose', value: longText(entry.propose) },
    { label: 'note', value: longText(entry.strNote) },
    { label: 'file_attachment', value: <MissionFiles files={files} ending={ending} /> },
    {
      label: 'document_report',
      value: documents.map(({ documentId, code, title }) => (
        <p key={documentId} className={styles.document}>
          <b>{code}</b> {title}
        </p>
      )),
    },
  ]
}

const withTime = 'HH:mm dd/MM/yyyy'
const dateText = (date: Date | null, pattern = 'dd/MM/yyyy') => (date ? formatDate(pattern, date) : 'N/A')

/** The verdicts of the assigning and the performing unit, in this order. */
const approvalsOf = (entry: ProgressEntry) => [
  {
    title: `ĐV Giao Việc ${entry.statusApprovedOrgAssignName?.toLowerCase() ?? ''} tiến độ`,
    status: entry.statusApprovedOrgAssign,
    statusName: entry.statusApprovedOrgAssignName,
    comment: entry.commentOrgAssign,
  },
  {
    title: `ĐV Thực hiện ${entry.statusApprovedOrgPerformName?.toLowerCase() ?? ''} tiến độ`,
    status: entry.statusApprovedOrgPerform,
    statusName: entry.statusApprovedOrgPerformName,
    comment: entry.commentOrgPerform,
  },
]
