import type { Routes } from '../../ui_kit/navigator/routes'

export const councilRoutes: Routes = {
  '/meetingRecord': () => import('./CouncilRecordsPage').then((module) => module.CouncilRecordsPage),
  '/councilRecord': () =>
    import('./CouncilRecordDetailView').then((module) => module.CouncilRecordDetailView),
}
