import type { Routes } from '../../ui_kit/navigator/routes'

export const ecardRoutes: Routes = {
  '/eCard': () => import('./EcardScreen').then((module) => module.EcardScreen),
  'settings/ecardDisplay': () =>
    import('./EcardDisplaySwitchRow').then((module) => module.EcardDisplaySwitchRow),
}
