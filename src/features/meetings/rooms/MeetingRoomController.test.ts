import { addDays, startOfDay } from 'date-fns'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { MeetingRepository } from '../../../services/meetings/MeetingRepository'
import { MeetingRoom } from '../../../services/meetings/MeetingRoom'
import { RoomAvailability } from '../../../services/meetings/RoomAvailability'
import { anyRoom } from '../../../services/meetings/RoomSearchParams'
import { eventBus } from '../../../state/EventBus'
import { formatDayLabel } from '../formatDayLabel'
import { MeetingsChanged } from '../MeetingsChanged'
import { MeetingRoomController } from './MeetingRoomController'

const layout = vi.hoisted(() => ({ isTablet: false }))
vi.mock('../../../ui_kit/look/layout', () => ({ isTabletLayout: () => layout.isTablet }))
vi.mock('../../../ui_kit/texts/LanguageController', () => ({ translate: (key: string) => key }))

const today = startOfDay(new Date())
const tomorrow = addDays(today, 1)
const meetings = {
  getMeetingResources: vi.fn(async () => []),
  searchAdvanced: vi.fn(async () => [
    new RoomAvailability({ basicMeetingResourceDTO: new MeetingRoom({ meetingResourceId: 12 }) }),
  ]),
  getCreatedByMe: vi.fn(async () => []),
  filterMeetings: vi.fn(async () => null),
}
let list: MeetingRoomController

beforeEach(() => {
  for (const call of Object.values(meetings)) call.mockClear()
  list = new MeetingRoomController(meetings as unknown as MeetingRepository)
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllEnvs()
})

test.each([
  ['America/Los_Angeles', '2026-03-10T09:00+07:00'],
  ['Pacific/Auckland', '2026-03-10T20:00+07:00'],
])('on a device in the time zone %s, the rooms of today are those of today in Vietnam', (zone, now) => {
  vi.stubEnv('TZ', zone)
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(now) })
  const { day } = new MeetingRoomController(meetings as unknown as MeetingRepository).state
  expect([day, formatDayLabel(day)]).toEqual([new Date(2026, 2, 10), 'today'])
})

test.each([
  ['phone', false, today, true],
  ['tablet', true, today, false],
  ['tablet', true, tomorrow, true],
] as const)('a search without conditions on a %s', (_, isTablet, day, isSearch) => {
  layout.isTablet = isTablet
  list.searched({ day, search: anyRoom })
  expect(list.state.search).toEqual(isSearch ? anyRoom : null)
  expect(meetings.searchAdvanced).toHaveBeenCalledTimes(isSearch ? 1 : 0)
  expect(meetings.getMeetingResources).toHaveBeenCalledTimes(isSearch ? 0 : 1)
})

test('the bookings are those of the chosen day, also after a search on another day', () => {
  layout.isTablet = true
  list.opened()
  list.searched({ day: tomorrow, search: { ...anyRoom, minScale: 20 } })
  expect(meetings.getCreatedByMe).toHaveBeenCalledTimes(1)
  list.tabChosen('bookings')
  expect(meetings.getCreatedByMe).toHaveBeenLastCalledWith(tomorrow, expect.anything())
  expect(meetings.filterMeetings).toHaveBeenCalledTimes(1)
})

test.each([
  ['phone', false],
  ['tablet', true],
] as const)('after a booking a %s shows its day, and keeps the search: %s', async (_, isTablet) => {
  layout.isTablet = isTablet
  const search = { ...anyRoom, minScale: 20 }
  list.searched({ search })
  await vi.waitFor(() => expect(list.rooms.state.status).toBe('ready'))
  // The booked room stays open, even if nobody has tapped it and the search no longer finds it.
  eventBus.fire(new MeetingsChanged(tomorrow))
  await null
  expect(list.state).toMatchObject({ day: tomorrow, search: isTablet ? search : null, roomId: 12 })
  list.dayChosen(today)
  expect(list.state.roomId).toBeNull()
})
