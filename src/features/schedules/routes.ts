import type { Routes } from '../../ui_kit/navigator/routes'

export const scheduleRoutes: Routes = {
  '/scheduleWorkVacation': () =>
    import('./calendar/WorkVacationScheduleScreen').then((module) => module.WorkVacationScheduleScreen),
  '/leaderSchedule': () =>
    import('./leaders/LeaderScheduleScreen').then((module) => module.LeaderScheduleScreen),
}
