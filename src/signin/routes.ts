import type { Routes } from '../ui_kit/navigator/routes'

export const signInRoutes: Routes = {
  'settings/biometricLogin': () =>
    import('./biometrics/BiometricLoginSwitchRow').then((module) => module.BiometricLoginSwitchRow),
}
