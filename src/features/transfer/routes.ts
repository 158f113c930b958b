import type { Routes } from '../../ui_kit/navigator/routes'

export const transferRoutes: Routes = {
  transfer_document: () => import('./TransferScreen').then((module) => module.TransferScreen),
}
