import { containsEnumName, type UserInfo } from '../../../models/UserInfo'
import type { MissionActions } from '../../../services/missions/MissionDetail'

/** The facts that decide which actions an open mission has. */
export interface Situation {
  readonly actions: MissionActions
  /** Whether the person may give instructions to the performers. */
  readonly canInstruct: boolean
  /** Whether the person belongs to the top management. */
  readonly isExecutive: boolean
}

export type MissionAction = 'approve' | 'decline' | 'update' | 'instruct' | 'finish' | 'extend' | 'close'

export function mainAction({ actions, canInstruct, isExecutive }: Situation): MissionAction | null {
  if (canInstruct && (isExecutive || !actions.hasAction)) return 'instruct'
  if (actions.progressApproval) return 'approve'
  return actions.updateProgress ? 'update' : null
}

/**
 * Whether an action has a button beside the main one. A permission is null if the service doesn't mention it. Null
 * isn't treated like false.
 */
export const isFurther: Readonly<Record<MissionAction, (situation: Situation) => boolean>> = {
  approve: (situation) => situation.actions.progressApproval === true && mainAction(situation) === 'instruct',
  decline: ({ actions }) => actions.progressApproval === true && actions.updateProgress !== null,
  update: ({ actions }) => actions.progressApproval === true && actions.updateProgress === true,
  instruct: (situation) => situation.canInstruct && mainAction(situation) !== 'instruct',
  finish: canReport,
  extend: canReport,
  close: canReport,
}

function canReport({ actions }: Situation) {
  return actions.hasAction && !(actions.progressApproval && actions.updateProgress === false)
}

/** Where a mission is open: on a page by itself, in a dialog, or beside its list. */
export interface MissionPlace {
  readonly kind: 'page' | 'dialog' | 'pane'
  /** 1 if the mission was opened from the missions to perform, 2 from those assigned to others. */
  readonly indexTabSelected: 1 | 2
}

/**
 * Leaders of the assigning unit may give instructions. On a page or beside a list, this also depends on the list from
 * which the mission was opened.
 */
export const canInstruct = (user: UserInfo, unitId: number, place: MissionPlace) =>
  leadsUnit(user, unitId) &&
  (place.kind === 'dialog' || place.indexTabSelected === (place.kind === 'page' ? 1 : 2))

const leadsUnit = ({ userRoles }: UserInfo, unitId: number) =>
  containsEnumName(
    userRoles.filter(({ sysOrganizationId }) => sysOrganizationId === unitId),
    ['LDDV', 'TTDV'],
  )
