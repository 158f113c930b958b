import {
  BookUser,
  CalendarClock,
  CalendarRange,
  Ellipsis,
  FileCheck,
  FileText,
  Glasses,
  House,
  ListTodo,
  type LucideIcon,
  Megaphone,
  MessageCircleMore,
  NotebookText,
  PenLine,
  Presentation,
  Send,
  Signature,
  SpellCheck,
  UserPen,
  Zap,
} from 'lucide-react'
import { UserRoles } from '../../models/enumerations'
import { isUserOutsideUnit8497 } from '../../models/roles'
import type { UserInfo } from '../../models/UserInfo'
import { SignList } from '../../services/sign/SignList'
import type { SignListToOpen } from '../../shared/signlists/SignListToOpen'
import type { Layout } from '../../ui_kit/look/layout'
import type { RouteName } from '../../ui_kit/navigator/routes'
import type { TextKey } from '../../ui_kit/texts/keys'
import { canSeeWorkVacationSchedule, hasSettings } from './settings'

/** A page of the main screen: a tab on the phone, an entry of the side menu on the tablet. */
export interface MainPage {
  readonly route: RouteName
  readonly label: TextKey
  readonly icon: LucideIcon
  /** On tablets, each list of texts to sign has an entry of its own. Its name comes from the person's record. */
  readonly list?: { readonly kind: number; readonly name: string }
  when?(user: UserInfo): boolean
}

export function mainPages(layout: Layout, user: UserInfo): readonly MainPage[] {
  const pages = layout === 'phone' ? phoneTabs : menuEntries(user)
  return pages.filter(({ when }) => when?.(user) ?? true)
}

/** People who sign documents start with the lists of texts to sign, the others on the home page. */
export function firstPage(pages: readonly MainPage[], user: UserInfo) {
  const signs = pages.find(({ route, list }) => route === '/signList' && (list || signsDocuments(user)))
  return signs ?? home
}

/**
 * Returns the page with this route. For "/signList", `args` may name a list. If the person doesn't have that list, this
 * returns the home page.
 */
export function findPage(pages: readonly MainPage[], route: RouteName, args?: unknown) {
  const found = pages.filter((page) => page.route === route)
  if (route !== '/signList' || !args) return found[0]
  const { listKind } = args as SignListToOpen
  return found.find(({ list }) => !list || list.kind === listKind) ?? home
}

export const keyOf = ({ route, list }: MainPage) => (list ? `${route} ${list.kind}` : route)

const signsDocuments = (user: UserInfo) =>
  user.hasAnyRole([UserRoles.vt, UserRoles.lddv, UserRoles.tl, UserRoles.nv, UserRoles.ttdv])

export const home: MainPage = { route: '/home', label: 'home_lable', icon: House }
const signing: MainPage = { route: '/signList', label: 'sign_electric', icon: Signature }
const documents: MainPage = { route: '/documentList', label: 'document_lable', icon: FileText }
const parley: MainPage = {
  route: '/parley',
  label: 'parley_text',
  icon: MessageCircleMore,
  when: (user) => !isUserOutsideUnit8497(user),
}
const other: MainPage = {
  route: '/SettingPage',
  label: 'other',
  icon: Ellipsis,
  when: (user) => hasSettings('phone', user),
}

const phoneTabs: readonly MainPage[] = [home, signing, documents, parley, other]

const menuEntries = (user: UserInfo): readonly MainPage[] => [
  home,
  ...user.tabList.map(({ id, name }) => ({
    ...signing,
    icon: listIcons[id] ?? Signature,
    list: { kind: id, name },
  })),
  documents,
  { route: '/taskList', label: 'unit_mission_lable', icon: ListTodo },
  {
    route: '/scheduleWorkVacation',
    label: 'schedule_work_vacation',
    icon: CalendarClock,
    when: canSeeWorkVacationSchedule,
  },
  { route: '/meetingRecord', label: 'meeting_record', icon: NotebookText },
  parley,
  { route: '/meetingRoom', label: 'meeting_room', icon: Presentation },
  { route: '/contact', label: 'contact_lable', icon: BookUser },
  { route: '/leaderSchedule', label: 'leader_schedule', icon: CalendarRange },
]

const listIcons: Readonly<Record<number, LucideIcon>> = {
  [SignList.submitted]: Send,
  [SignList.signature]: PenLine,
  [SignList.promulgation]: Megaphone,
  [SignList.review]: FileCheck,
  [SignList.formCheck]: SpellCheck,
  [SignList.flash]: Zap,
  [SignList.assistantReview]: Glasses,
  [SignList.authorised]: UserPen,
}
