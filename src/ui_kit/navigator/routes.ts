import type { ComponentType } from 'react'
import type { DocumentListItem } from '../../services/documents/DocumentListItem'
import type { MissionsToOpen } from '../../services/missions/MissionsToOpen'
import type { ReportToOpen } from '../../services/reports/ReportEntry'

/**
 * Who can be opened by name, with what, and what comes back. Callers depend on this table alone, so they
 * compile before the screen exists; `navigation.has(name)` tells whether it is there.
 */
export interface RouteTable {
  '/SplashScreen': Route
  /** What the form holds at first, when a link brought it. */
  '/LoginScreen': Route<{ readonly userName: string; readonly password: string } | undefined>
  '/MainScreen': Route
  /** Where it opens: 1 at the certificates of the bank's own authority. */
  '/UserScreen': Route<number | undefined>
  '/SettingPage': Route
  /** With a list on the tablet, where each has a menu entry; the phone shows all of them in one tab. */
  '/signList': Route<SignListToOpen | undefined>
  '/taskList': Route<MissionsToOpen | undefined>
  /** A mission; 1 when it was opened from those to perform, 2 from those assigned to others. */
  '/taskDetail': Route<{ readonly id: number; readonly indexTabSelected: 1 | 2 }>
  /** A day of the week to show. */
  '/scheduleWorkVacation': Route<Date | undefined>
  '/leaderSchedule': Route<'leaderBank' | 'leaderOrg' | undefined>
  '/meetingRecord': Route
  '/meetingRoom': Route
  '/contact': Route
  '/parley': Route<ParleyItem | undefined>

  /** Makes the picture of the person's signature; shown in a dialog. */
  '/signatureImage': Route
  '/signatureVerification': Route
  /** Registers a certificate. */
  '/CertificateImageScreen': Route<{ readonly eCertType: 'OrsaCA' | 'viettelCloudCA' | 'intrustCA' }>
  // Rows of the settings with a switch.
  'settings/biometricLogin': Route
  'settings/ecardDisplay': Route

  // The home page, and the cards that other areas bring to it.
  '/home': Route
  'home/missions': Route
  'home/management': Route
  /** The report pictures. */
  '/DashboardScreen': Route
  'home/rooms': Route
  /** The documents that were reported to the leaders on one day. */
  '/report-document': Route<ReportToOpen>

  '/documentList': Route
  /** Gives true when the list that it was opened from should ask anew. */
  detail_document: Route<DocumentToOpen, boolean>
}

export interface DocumentToOpen {
  readonly document: DocumentListItem
  /** The tab from which it is opened: what can be done with it depends on that. */
  readonly documentTypeId: number
}

export interface SignListToOpen {
  /** The `id` of one of the tabs in the person's record. */
  readonly listKind: number
  /** Shows only these; all of them when left out. */
  readonly statuses?: readonly number[]
}

/** An item of the sibling product. */
export interface ParleyItem {
  readonly featureId: string
  readonly textId: number
}

export interface Route<Given = undefined, Result = void> {
  args: Given
  result: Result
}

export type RouteName = keyof RouteTable

export interface ScreenProps<Name extends RouteName> {
  args: RouteTable[Name]['args']
  close(result?: RouteTable[Name]['result']): void
}

/** What an area offers: `{ '/taskList': () => import('./TaskListScreen').then((m) => m.TaskListScreen) }` */
export type Routes = {
  [Name in RouteName]?: () => Loadable<ComponentType<ScreenProps<Name>>>
}

type Loadable<T> = T | Promise<T>

/** The argument of a route, left out where there is none. */
export type ArgumentsOf<Name extends RouteName> = undefined extends RouteTable[Name]['args']
  ? [args?: RouteTable[Name]['args']]
  : [args: RouteTable[Name]['args']]
