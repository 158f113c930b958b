import { PageRequest } from '../../../models/paging'
import type { DirectAssignment } from '../../../services/missions/MissionEntries'
import { detailTables } from '../../../services/missions/MissionRepository'
import { dayText } from '../../../services/missions/MissionSearch'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import type { ProgressEntry } from '../../../services/missions/ProgressEntry'
import { SessionStore } from '../../../state/Session'
import { lookUp } from '../../../ui_kit/busy/lookUp'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { showErrorToast } from '../../../ui_kit/toasts/toasts'
import { askDecision } from './DecisionDialog'
import type { MissionDetailController } from './MissionDetailController'
import { showProgressDetail } from './ProgressDetail'

// What leaders say to a mission: yes or no to its newest report, and directly what is to be done.

export function approve(controller: MissionDetailController) {
  const judge = judging(controller, true)
  return askDecision(controller, ({ mission }) => {
    const isExtension = mission.status === MissionStatusTab.requestExtend
    const success = isExtension ? 'approve_extend_success' : 'approve_progress_success'
    return {
      title: isExtension ? 'approve_extend' : 'approve_progress',
      label: 'evaluate',
      hint: 'input_evaluate',
      isOptional: true,
      hasDeadline: isExtension,
      send: ({ text, newDeadline }) => judge(text, success, isExtension ? newDeadline : null),
    }
  })
}

export function decline(controller: MissionDetailController) {
  const judge = judging(controller, false)
  return askDecision(controller, () => ({
    title: 'decline_progress',
    label: 'reasons',
    hint: 'input_reasons',
    send: ({ text }) => judge(text, 'decline_approve_success'),
  }))
}

/** Sends it only to a report that the person has read. Any other one opens over the form. */
function judging(controller: MissionDetailController, status: boolean) {
  const { id, missions, reports } = controller
  const [listed] = reports.state.rows
  /** The report as it was before a try of which nobody knows the outcome. */
  let tried: ProgressEntry | null = null

  return async (evaluate: string, success: TextKey, newDeadline: Date | null = null) => {
    const isSaidSince = (before: ProgressEntry, now: ProgressEntry) =>
      saysSince(before, now, status ? approved : refused, evaluate)

    const newest = await lookUp(() => controller.findNewestReport(), translate('error_data'))
    if (!newest) return false
    // What has come of that try is no news.
    const arrived = tried && isSaidSince(tried, newest.entry) ? tried : null
    if (!arrived && !controller.isRead(newest, listed)) {
      showErrorToast(translate('report_not_read'))
      void controller.reloadRequested()
      void showProgressDetail(newest.id, controller)
      return false
    }
    const before = arrived ?? newest.entry
    const decision = { evaluate, status, newDeadline: dayText(newDeadline) }
    const { kind, isDone } = await controller.act(() => missions.approveProgress(id, decision), {
      success: translate(success),
      failure: serviceWordsOr('decision_fail'),
      isDone: async (signal) => isSaidSince(before, await missions.getProgressDetail(newest.id, signal)),
    })
    tried = kind === 'unclear' ? before : null
    return isDone
  }
}

/** Whether one of the units has said exactly this of a report since. */
function saysSince(before: ProgressEntry, now: ProgressEntry, verdict: number, words: string) {
  const isNew = (code: Verdict, comment: Comment) =>
    now[code] !== before[code] && now[code] === verdict && (now[comment] ?? '') === words
  return (
    isNew('statusApprovedOrgPerform', 'commentOrgPerform') ||
    isNew('statusApprovedOrgAssign', 'commentOrgAssign')
  )
}

type Verdict = 'statusApprovedOrgPerform' | 'statusApprovedOrgAssign'
type Comment = 'commentOrgPerform' | 'commentOrgAssign'

/** What a unit has said to a report, as the service calls it. */
const [approved, refused] = [2, 3]

/** With something that the person has written before, other words in its place. */
export function assignDirectly(controller: MissionDetailController, written?: DirectAssignment) {
  const { id, missions } = controller
  /** How many say exactly this: one that is changed does or doesn't. */
  const countAlike = async (text: string, signal: AbortSignal) => {
    const page = new PageRequest({ size: 100 })
    const { rows } = await missions.getDetailTable(detailTables.directAssign, id, page, signal)
    const isIt = (row: DirectAssignment) => (written ? row.id === written.id : isOwn(row))
    return rows.filter((row) => isIt(row) && row.content === text).length
  }
  return askDecision(controller, () => ({
    title: written ? 'edit_direct_assign' : 'direct_assign',
    label: 'content',
    hint: 'content_input',
    text: written?.content ?? '',
    async send({ text }) {
      const { isDone } = await controller.act(() => missions.assignDirect(id, text, written?.id ?? null), {
        success: translate(written ? 'edit_direct_assign_success' : 'direct_assign_success'),
        failure: serviceWordsOr('direct_assign_fail'),
        count: (signal) => countAlike(text, signal),
        content: text,
      })
      return isDone
    },
  }))
}

const isOwn = ({ createdBy }: DirectAssignment) => createdBy === SessionStore.current.user.employeeId
