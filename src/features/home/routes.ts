import type { Routes } from '../../ui_kit/navigator/routes'

export const homeRoutes: Routes = {
  '/MainScreen': () => import('./MainScreen').then((module) => module.MainScreen),
  '/home': () => import('./HomeScreen').then((module) => module.HomeScreen),
  '/SettingPage': () => import('./SettingsScreen').then((module) => module.SettingsScreen),
}
