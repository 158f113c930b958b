import type { Routes } from '../ui_kit/navigator/routes'

export const miniProgramRoutes: Routes = {
  '/parley': () => import('./SiblingAppLink').then((module) => module.SiblingAppLink),
}
