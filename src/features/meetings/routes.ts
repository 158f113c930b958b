import type { Routes } from '../../ui_kit/navigator/routes'

export const meetingRoutes: Routes = {
  '/meetingRoom': () =>
    import('./rooms/MeetingRoomListScreen').then((module) => module.MeetingRoomListScreen),
  'home/rooms': () => import('./AvailableRoomsCard').then((module) => module.AvailableRoomsCard),
}
