import { actionRoutes } from '../features/actions/routes'
import { certificateRoutes } from '../features/certificates/routes'
import { contactRoutes } from '../features/contacts/routes'
import { councilRoutes } from '../features/council/routes'
import { dashboardRoutes } from '../features/dashboard/routes'
import { documentRoutes } from '../features/documents/routes'
import { ecardRoutes } from '../features/ecard/routes'
import { fileRoutes } from '../features/files/routes'
import { homeRoutes } from '../features/home/routes'
import { meetingRoutes } from '../features/meetings/routes'
import { missionRoutes } from '../features/missions/routes'
import { profileRoutes } from '../features/profile/routes'
import { reportRoutes } from '../features/reports/routes'
import { scheduleRoutes } from '../features/schedules/routes'
import { signingRoutes } from '../features/signing/routes'
import { signListRoutes } from '../features/signlists/routes'
import { signTextRoutes } from '../features/signtext/routes'
import { transferRoutes } from '../features/transfer/routes'
import { miniProgramRoutes } from '../miniprogram/routes'
import { signInRoutes } from '../signin/routes'
import type { Routes } from '../ui_kit/navigator/routes'
import { SplashScreen } from './SplashScreen'

/**
 * The screens that open by name, except the sign-in page, which is there from the start. Each area adds its own routes,
 * which load its screens on first use.
 */
export const routes: Routes = {
  '/SplashScreen': () => SplashScreen,
  ...signInRoutes,
  ...homeRoutes,
  ...certificateRoutes,
  ...contactRoutes,
  ...dashboardRoutes,
  ...documentRoutes,
  ...actionRoutes,
  ...ecardRoutes,
  ...transferRoutes,
  ...fileRoutes,
  ...meetingRoutes,
  ...councilRoutes,
  ...missionRoutes,
  ...profileRoutes,
  ...reportRoutes,
  ...scheduleRoutes,
  ...signListRoutes,
  ...signTextRoutes,
  ...signingRoutes,
  ...miniProgramRoutes,
}
