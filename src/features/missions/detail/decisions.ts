import { everyRow } from '../../../models/paging'
import { sameWords } from '../../../models/sameWords'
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
import { askDecision, type Said } from './DecisionDialog'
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
      send: (said) => judge(said, success, isExtension),
    }
  })
}

export function decline(controller: MissionDetailController) {
  const judge = judging(controller, false)
  return askDecision(controller, () => ({
    title: 'decline_progress',
    label: 'reasons',
    hint: 'input_reasons',
    send: (said) => judge(said, 'decline_approve_success'),
  }))
}

/** Sends it only to a report that the person has read. Any other one opens over the form. */
function judging(controller: MissionDetailController, status: boolean) {
  const { id, missions, reports } = controller
  const [listed] = reports.state.rows
  /** A try of which nobody knows the outcome: the report as it was before, and what was to be told. */
  let tried: { readonly entry: ProgressEntry; readonly success: TextKey } | null = null

  return async (said: Said, wanted: TextKey, isExtension = false) => {
    const evaluate = said.text
    const isSaidSince = (before: ProgressEntry, now: ProgressEntry) =>
      saysSince(before, now, status ? approved : refused, evaluate)

    const newest = await lookUp(() => controller.findNewestReport(), translate('error_data'))
    if (!newest) return false
    // What has come of that try is no news.
    const arrived = tried && isSaidSince(tried.entry, newest.entry) ? tried : null
    if (!arrived && !controller.isRead(newest, listed)) {
      showErrorToast(translate('report_not_read'))
      void controller.reloadRequested()
      void showProgressDetail(newest.id, controller)
      return false
    }
    const { entry: before, success } = arrived ?? { entry: newest.entry, success: wanted }
    const decision = { evaluate, status, newDeadline: dayText(isExtension ? said.newDeadline : null) }
    // Not the new deadline as it goes out: that follows the mission, which may know of the first try by now.
    const request = [newest.id, status, said]
    const { kind, isDone } = await controller.act(request, () => missions.approveProgress(id, decision), {
      success: translate(success),
      failure: serviceWordsOr('decision_fail'),
      isDone: async (signal) => isSaidSince(before, await missions.getProgressDetail(newest.id, signal)),
      seen: evaluate,
    })
    tried = kind === 'unclear' ? { entry: before, success } : null
    return isDone
  }
}

/** Whether one of the units has said exactly this of a report since. */
function saysSince(before: ProgressEntry, now: ProgressEntry, verdict: number, words: string) {
  const isNew = (code: Verdict, comment: Comment) =>
    now[code] !== before[code] && now[code] === verdict && sameWords(now[comment] ?? '', words)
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
    const rows = await everyRow((page) =>
      missions.getDetailTable(detailTables.directAssign, id, page, signal),
    )
    const isIt = (row: DirectAssignment) => (written ? row.id === written.id : isOwn(row))
    return rows.filter((row) => isIt(row) && sameWords(row.content, text)).length
  }
  return askDecision(controller, () => ({
    title: written ? 'edit_direct_assign' : 'direct_assign',
    label: 'content',
    hint: 'content_input',
    text: written?.content ?? '',
    async send({ text }) {
      const assign = () => missions.assignDirect(id, text, written?.id ?? null)
      const { isDone } = await controller.act(text, assign, {
        success: translate(written ? 'edit_direct_assign_success' : 'direct_assign_success'),
        failure: serviceWordsOr('direct_assign_fail'),
        count: (signal) => countAlike(text, signal),
      })
      return isDone
    },
  }))
}

const isOwn = ({ createdBy }: DirectAssignment) => createdBy === SessionStore.current.user.employeeId
