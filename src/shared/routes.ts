import type { MissionsToOpen } from '../services/missions/MissionsToOpen'
import type { ParleyItem } from '../services/parley/ParleyItem'
import type { ReportToOpen } from '../services/reports/ReportEntry'
import type { DocumentToOpen } from './documents/DocumentToOpen'
import type { SignListToOpen } from './signlists/SignListToOpen'

/** The screens that open by name: `Route<what they are given, what they give>`. */
declare module '../ui_kit/navigator/routes' {
  interface RouteTable {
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
}
