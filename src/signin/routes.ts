import type { Routes } from '../ui_kit/navigator/routes'

export const signInRoutes: Routes = {
  '/UserScreen': () => import('./PlainUserScreen').then((module) => module.PlainUserScreen),
  'settings/biometricLogin': () =>
    import('./biometrics/BiometricLoginSwitchRow').then((module) => module.BiometricLoginSwitchRow),
}
