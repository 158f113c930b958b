import type { Routes } from '../../ui_kit/navigator/routes'

export const reportRoutes: Routes = {
  create_report_document: () =>
    import('./compose/ReportComposePage').then((module) => module.ReportComposePage),
  '/report-document': () => import('./day/ReportScreen').then((module) => module.ReportScreen),
}
