import type { Routes } from '../../ui_kit/navigator/routes'

export const documentRoutes: Routes = {
  '/documentList': () => import('./DocumentListScreen').then((module) => module.DocumentListScreen),
  detail_document: () =>
    import('./detail/DocumentDetailScreen').then((module) => module.DocumentDetailScreen),
}
