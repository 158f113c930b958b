import {
  BookUser,
  CalendarClock,
  CalendarRange,
  CircleCheck,
  ListTodo,
  type LucideIcon,
  SquarePen,
} from 'lucide-react'
import { UserRoles } from '../../models/enumerations'
import type { UserInfo } from '../../models/UserInfo'
import { deviceBiometrics } from '../../signin/biometrics/deviceBiometrics'
import type { Layout } from '../../ui_kit/look/layout'
import type { RouteName, RouteTable } from '../../ui_kit/navigator/routes'
import type { TextKey } from '../../ui_kit/texts/keys'

export function offeredSettings(layout: Layout, user: UserInfo, hasBankAccess = false) {
  const isOffered = ({ on = layout, needsBankAccess = false, when = () => true }: SettingRow) =>
    on === layout && (hasBankAccess || !needsBankAccess) && when(user)
  return sections
    .map(({ title, rows }) => ({ title, rows: rows.filter(isOffered) }))
    .filter(({ rows }) => rows.length > 0)
}

/** Whether any row opens a page. Switches don't count, because only some devices show them. */
export const hasSettings = (layout: Layout, user: UserInfo) =>
  offeredSettings(layout, user).some(({ rows }) => rows.some(({ face }) => face))

export const canSeeWorkVacationSchedule = (user: UserInfo) =>
  user.hasAnyRole([UserRoles.QLL_VIEW_VACATION_WORK, UserRoles.QLL_VACATION_WORK])

export interface SettingRow {
  readonly route: RouteName
  readonly args?: RouteTable[RouteName]['args']
  /** A row without a face is a switch, which draws the whole row itself. */
  readonly face?: { readonly label: TextKey; readonly icon: LucideIcon }
  /** The label of the switch, or a text of that length. It reserves the row's space until the switch has loaded. */
  readonly switchLabel?: TextKey
  readonly isDialog?: boolean
  readonly on?: Layout
  /** Whether people need access to the schedules of the bank's leaders. */
  readonly needsBankAccess?: boolean
  when?(user: UserInfo): boolean
}

const sections: readonly { readonly title: TextKey; readonly rows: readonly SettingRow[] }[] = [
  {
    title: 'setitng_common',
    rows: [
      {
        route: 'settings/biometricLogin',
        switchLabel: 'active_fingerprint',
        when: () => deviceBiometrics.canSignIn,
      },
      { route: '/contact', face: { label: 'contact_lable', icon: BookUser } },
      { route: '/signatureImage', face: { label: 'configure_image_sign', icon: SquarePen }, isDialog: true },
    ],
  },
  {
    title: 'feature',
    rows: [
      {
        route: '/leaderSchedule',
        args: 'leaderBank',
        face: { label: 'leader_bank', icon: CalendarRange },
        needsBankAccess: true,
      },
      { route: '/leaderSchedule', args: 'leaderOrg', face: { label: 'leader_org', icon: CalendarRange } },
      {
        route: '/scheduleWorkVacation',
        face: { label: 'schedule_work_vacation', icon: CalendarClock },
        on: 'phone',
        when: canSeeWorkVacationSchedule,
      },
      { route: '/taskList', face: { label: 'unit_mission_lable', icon: ListTodo }, on: 'phone' },
      { route: 'settings/ecardDisplay', switchLabel: 'display_ecard', on: 'phone' },
      { route: '/signatureVerification', face: { label: 'signature_verification', icon: CircleCheck } },
    ],
  },
]
