import {
  CalendarClock,
  CircleCheck,
  CircleX,
  type LucideIcon,
  Megaphone,
  NotebookPen,
  ThumbsDown,
  ThumbsUp,
} from 'lucide-react'
import { MissionStatusTab } from '../../../services/missions/MissionStatusTab'
import type { Action } from '../../../ui_kit/actions/Action'
import type { TextKey } from '../../../ui_kit/texts/keys'
import { reportProgress } from '../report/openReport'
import { approve, decline, instruct } from './decisions'
import type { MissionDetailController } from './MissionDetailController'
import { isFurther, type MissionAction, mainAction, type Situation } from './rules'

/**
 * The buttons for the actions on a mission. Each action is listed twice: as the filled main button, and as a button
 * beside it. `when` decides which of them is shown.
 */
export const missionActions = (mission: MissionDetailController): readonly Action<OpenMission>[] =>
  table.flatMap(({ key, run, ...looks }) => {
    const action = {
      key,
      ...looks,
      isResting: ({ isLoading }: OpenMission) => isLoading,
      run: () => run(mission),
    }
    return [
      { ...action, look: 'filled', when: (open: OpenMission) => mainAction(open) === key },
      { ...action, when: isFurther[key] },
    ] as const
  })

export interface OpenMission extends Situation {
  /** Whether the mission is reloading. Its buttons are then disabled, because the permitted actions may change. */
  readonly isLoading: boolean
}

const { processing, finish, requestClosed, requestExtend } = MissionStatusTab

const table: readonly MissionActionRow[] = [
  { key: 'approve', label: 'approve_progress', icon: ThumbsUp, run: approve },
  { key: 'decline', label: 'decline_progress', icon: ThumbsDown, run: decline },
  { key: 'update', label: 'update_progress', icon: NotebookPen, run: reportProgress(processing) },
  { key: 'instruct', label: 'direct_assign', icon: Megaphone, run: (mission) => instruct(mission) },
  { key: 'finish', label: 'finish_task', icon: CircleCheck, run: reportProgress(finish) },
  { key: 'extend', label: 'request_due', icon: CalendarClock, run: reportProgress(requestExtend) },
  { key: 'close', label: 'request_close', icon: CircleX, run: reportProgress(requestClosed) },
]

interface MissionActionRow {
  readonly key: MissionAction
  readonly label: TextKey
  readonly icon: LucideIcon
  run(mission: MissionDetailController): unknown
}
