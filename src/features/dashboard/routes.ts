import type { Routes } from '../../ui_kit/navigator/routes'

export const dashboardRoutes: Routes = {
  'home/missions': () => import('./TaskDashboardChartsView').then((module) => module.TaskDashboardChartsView),
  'home/management': () => import('./HomeReportSection').then((module) => module.HomeReportSection),
  '/DashboardScreen': () => import('./pictures/ReportImageViewer').then((module) => module.ReportImageViewer),
}
