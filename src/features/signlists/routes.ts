import type { Routes } from '../../ui_kit/navigator/routes'

export const signListRoutes: Routes = {
  '/signList': () => import('./SignListScreen').then((module) => module.SignListScreen),
  '/select-multiple-sign': () => import('./SelectTextsScreen').then((module) => module.SelectTextsScreen),
}
