import type { Routes } from '../../ui_kit/navigator/routes'

export const profileRoutes: Routes = {
  '/UserScreen': () => import('./UserProfileScreen').then((module) => module.UserProfileScreen),
}
