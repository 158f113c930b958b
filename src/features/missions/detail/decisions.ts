import { PageRequest } from '../../../models/paging'
import type { DirectAssignment } from '../../../services/missions/MissionEntries'
import { detailTables } from '../../../services/missions/MissionRepository'
import { dayText } from '../../../services/missions/MissionSearch'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import { SessionStore } from '../../../state/Session'
import { send } from '../../../ui_kit/busy/send'
import { serviceWordsOr } from '../../../ui_kit/busy/serviceWords'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { translate } from '../../../ui_kit/texts/LanguageController'
import { askDecision, type Said } from './DecisionDialog'
import type { MissionDetailController, MissionFacts } from './MissionDetailController'

// What leaders say to a mission: yes or no to its newest report, and directly what is to be done.

export function approve(controller: MissionDetailController, facts: MissionFacts) {
  const isExtension = facts.mission.status === MissionStatusTab.requestExtend
  return askDecision({
    title: isExtension ? 'approve_extend' : 'approve_progress',
    label: 'evaluate',
    hint: 'input_evaluate',
    isOptional: true,
    hasDeadline: isExtension,
    send: judging(
      controller,
      facts,
      true,
      isExtension ? 'approve_extend_success' : 'approve_progress_success',
    ),
  })
}

export const decline = (controller: MissionDetailController, facts: MissionFacts) =>
  askDecision({
    title: 'decline_progress',
    label: 'reasons',
    hint: 'input_reasons',
    send: judging(controller, facts, false, 'decline_approve_success'),
  })

/** With something that the person has written before, other words in its place. */
export function assignDirectly(
  controller: MissionDetailController,
  { mission, counts }: MissionFacts,
  written?: DirectAssignment,
) {
  const { id, missions } = controller
  return askDecision({
    title: written ? 'edit_direct_assign' : 'direct_assign',
    label: 'content',
    hint: 'content_input',
    text: written?.content ?? '',
    async send({ text }) {
      const outcome = await send(() => missions.assignDirect(id, text, written?.id ?? null), {
        success: translate(written ? 'edit_direct_assign_success' : 'direct_assign_success'),
        failure: serviceWordsOr('direct_assign_fail'),
        async isDone(signal) {
          const page = await missions.getDetailTable(detailTables.directAssign, id, new PageRequest(), signal)
          const found = page.rows.find((row) => (written ? row.id === written.id : isOwn(row)))
          const isNew = written !== undefined || page.total > (counts.directAssign ?? 0)
          return isNew && found?.content === text
        },
        about: mission.missionName ?? '',
      })
      return controller.acted(outcome)
    },
  })
}

const isOwn = ({ createdBy }: DirectAssignment) => createdBy === SessionStore.current.user.employeeId

const judging =
  (controller: MissionDetailController, { mission }: MissionFacts, status: boolean, success: TextKey) =>
  async ({ text: evaluate, newDeadline }: Said) => {
    const { id, missions, reports } = controller
    const decision = { evaluate, status, newDeadline: dayText(newDeadline) }
    const outcome = await send(() => missions.approveProgress(id, decision), {
      success: translate(success),
      failure: serviceWordsOr('decision_fail'),
      /** The turn is over, and this is what stands there: another leader may have been first. */
      async isDone(signal) {
        const reportId = reports.state.rows[0]?.missionProcessId ?? 0
        const [{ progressApproval }, entry] = await Promise.all([
          missions.getActions(id, signal),
          missions.getProgressDetail(reportId, signal),
        ])
        const isSaid = (code: number | null, words: string | null) =>
          code === (status ? approved : refused) && (words ?? '') === evaluate
        return (
          !progressApproval &&
          (isSaid(entry.statusApprovedOrgPerform, entry.commentOrgPerform) ||
            isSaid(entry.statusApprovedOrgAssign, entry.commentOrgAssign))
        )
      },
      about: mission.missionName ?? '',
    })
    return controller.acted(outcome)
  }

/** What a unit has said to a report, as the service calls it. */
const [approved, refused] = [2, 3]
