import { actionRoutes } from '../features/actions/routes'
import { dashboardRoutes } from '../features/dashboard/routes'
import { documentRoutes } from '../features/documents/routes'
import { fileRoutes } from '../features/files/routes'
import { homeRoutes } from '../features/home/routes'
import { reportRoutes } from '../features/reports/routes'
import { signingRoutes } from '../features/signing/routes'
import { signListRoutes } from '../features/signlists/routes'
import { signTextRoutes } from '../features/signtext/routes'
import { transferRoutes } from '../features/transfer/routes'
import { LoginScreen } from '../signin/LoginScreen'
import { signInRoutes } from '../signin/routes'
import type { Routes } from '../ui_kit/navigator/routes'
import { SplashScreen } from './SplashScreen'

/**
 * The screens that open by name. An area adds `...itsRoutes`, which load its screens on first use. Only the
 * first one is there from the start.
 */
export const routes: Routes = {
  '/SplashScreen': () => SplashScreen,
  '/LoginScreen': () => LoginScreen,
  ...signInRoutes,
  ...homeRoutes,
  ...dashboardRoutes,
  ...documentRoutes,
  ...actionRoutes,
  ...transferRoutes,
  ...fileRoutes,
  ...reportRoutes,
  ...signListRoutes,
  ...signTextRoutes,
  ...signingRoutes,
}
