import type { Routes } from '../../ui_kit/navigator/routes'

export const fileRoutes: Routes = {
  '/PDFViewerScreen': () => import('./FileViewerScreen').then((module) => module.FileViewerScreen),
}
