import type { Routes } from '../../ui_kit/navigator/routes'

export const missionRoutes: Routes = {
  '/taskList': () => import('./list/MissionListScreen').then((module) => module.MissionListScreen),
  '/taskDetail': () => import('./detail/MissionDetailScreen').then((module) => module.MissionDetailScreen),
  '/taskCreate': () => import('./create/MissionCreateScreen').then((module) => module.MissionCreateScreen),
}
