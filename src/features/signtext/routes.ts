import type { Routes } from '../../ui_kit/navigator/routes'

export const signTextRoutes: Routes = {
  '/DetailSignScreen': () => import('./DetailSignScreen').then((module) => module.DetailSignScreen),
}
