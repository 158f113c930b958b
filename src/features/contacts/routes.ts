import type { Routes } from '../../ui_kit/navigator/routes'

export const contactRoutes: Routes = {
  '/contact': () => import('./ContactDirectoryScreen').then((module) => module.ContactDirectoryScreen),
}
