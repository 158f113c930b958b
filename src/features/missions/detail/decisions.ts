import { tryParseDateTime } from '../../../models/dates'
import { equal } from '../../../models/equality'
import { everyRow } from '../../../models/paging'
import { sameWords } from '../../../models/sameWords'
import type { DirectAssignment } from '../../../services/missions/MissionEntries'
import { detailTables } from '../../../services/missions/MissionRepository'
import { dayText } from '../../../services/missions/MissionSearch'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import { type ProgressEntry, Verdict } from '../../../services/missions/ProgressEntry'
import { SessionStore } from '../../../state/Session'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { askDecision, type Decision, type Said } from './DecisionDialog'
import type { MissionDetailController } from './MissionDetailController'
import { showProgressDetail } from './ProgressDetail'
import { entryText } from './words'

// Leaders approve or decline the newest report of a mission, and give instructions to its performers.

export const approve = (controller: MissionDetailController) =>
  judge(controller, true, (report) => {
    const isExtension = report.status === MissionStatusTab.requestExtend
    return {
      title: isExtension ? 'approve_extend' : 'approve_progress',
      label: 'evaluate',
      hint: 'input_evaluate',
      isOptional: true,
      wantedDeadline: isExtension ? report.newDeadline : undefined,
      success: isExtension ? 'approve_extend_success' : 'approve_progress_success',
    }
  })

export const decline = (controller: MissionDetailController) =>
  judge(controller, false, () => ({
    title: 'decline_progress',
    label: 'reasons',
    hint: 'input_reasons',
    success: 'decline_approve_success',
  }))

interface Judgement extends Omit<Decision, 'send'> {
  readonly success: TextKey
}

/** Sends a verdict, but only if the person has read the newest report. Otherwise that report opens over the form. */
async function judge(
  controller: MissionDetailController,
  status: boolean,
  ask: (report: ProgressEntry) => Judgement,
) {
  const { id, missions, reports, ending } = controller
  const verdict = status ? Verdict.approved : Verdict.refused
  const [listed] = reports.state.rows
  const findNewest = () => lookUp(() => controller.findNewestReport(), translate('error_data'))
  const found = await findNewest()
  if (!found || ending.aborted) return
  let reportInForm = found.entry
  /** The report before the last attempt to send the verdict. Null unless the outcome of that attempt is unclear. */
  let beforeAttempt: ProgressEntry | null = null

  const sendVerdict = async (values: Said, { success, wantedDeadline }: Judgement) => {
    const newest = await findNewest()
    if (!newest) return false
    const before = beforeAttempt ?? newest.entry
    const isSaid = (now: ProgressEntry) => saysSince(before, now, verdict, values.text)
    // After an unclear attempt, the report may contain the person's own verdict. This counts as read. `send` doesn't
    // repeat the verdict, because the bank would treat a second one as the verdict of the next unit.
    const isRead = beforeAttempt
      ? equal(newest.entry, beforeAttempt) || isSaid(newest.entry)
      : controller.isRead(newest, { row: listed, entry: reportInForm })
    if (!isRead) {
      reportInForm = newest.entry
      beforeAttempt = null
      showErrorToast(translate('report_not_read'))
      void controller.reloadRequested()
      void showProgressDetail(newest.id, controller)
      return false
    }
    const newDeadline = wantedDeadline === undefined ? null : dayText(values.newDeadline)
    const decision = { evaluate: values.text, status, newDeadline }
    const approveProgress = () => missions.approveProgress(id, decision)
    const { kind, isDone } = await controller.act([newest.id, decision], approveProgress, {
      success: translate(success),
      failure: serviceWordsOr('decision_fail'),
      isDone: async (signal) => isSaid(await missions.getProgressDetail(newest.id, signal)),
      about: entryText('progress_task', newest.entry.createdDate),
    })
    if (kind === 'unclear') beforeAttempt = before
    return isDone
  }

  await askDecision(controller, () => {
    const asked = ask(reportInForm)
    return { ...asked, aboutId: found.id, send: (values) => sendVerdict(values, asked) }
  })
}

/** Whether one of the units has given exactly this verdict since `before`. */
function saysSince(before: ProgressEntry, now: ProgressEntry, verdict: number, words: string) {
  const isNew = (code: VerdictKey, comment: CommentKey) =>
    now[code] !== before[code] && now[code] === verdict && sameWords(now[comment] ?? '', words)
  return (
    isNew('statusApprovedOrgPerform', 'commentOrgPerform') ||
    isNew('statusApprovedOrgAssign', 'commentOrgAssign')
  )
}

type VerdictKey = 'statusApprovedOrgPerform' | 'statusApprovedOrgAssign'
type CommentKey = 'commentOrgPerform' | 'commentOrgAssign'

/** Opens the form for an instruction to the performers, or for changing the instruction `written`. */
export function instruct(controller: MissionDetailController, written?: DirectAssignment) {
  const { id, missions } = controller
  /** Counts the person's instructions with exactly this text. With `written`, only that instruction counts. */
  const countAlike = async (text: string, signal: AbortSignal) => {
    const rows = await everyRow((page) =>
      missions.getDetailTable(detailTables.directAssign, id, page, signal),
    )
    const isIt = (row: DirectAssignment) => (written ? row.id === written.id : isOwn(row))
    return rows.filter((row) => isIt(row) && sameWords(row.content, text)).length
  }
  return askDecision(controller, () => ({
    title: written ? 'edit_direct_assign' : 'direct_assign',
    aboutId: written?.id,
    label: 'content',
    hint: 'content_input',
    text: written?.content ?? '',
    async send({ text }) {
      const assign = () => missions.assignDirect(id, text, written?.id ?? null)
      const { isDone } = await controller.act(text, assign, {
        success: translate(written ? 'edit_direct_assign_success' : 'direct_assign_success'),
        failure: serviceWordsOr('direct_assign_fail'),
        count: (signal) => countAlike(text, signal),
        about: written && entryText('direct_assign', tryParseDateTime(written.createdDate ?? '')),
      })
      return isDone
    },
  }))
}

const isOwn = ({ createdBy }: DirectAssignment) => createdBy === SessionStore.current.user.employeeId
