import { addDays, addMinutes, startOfDay } from 'date-fns'
import { chance } from './random'

interface MeetingRoom {
  readonly id: number
  readonly name: string
}

interface Booking {
  readonly room: MeetingRoom
  readonly start: Date
  readonly end: Date
}

/** Four on each floor. */
export const meetingRooms: readonly MeetingRoom[] = Array.from({ length: 24 }, (_, index) => ({
  id: 901 + index,
  name: `Phòng họp ${3 + Math.floor(index / 4)}0${1 + (index % 4)}`,
}))

/** From a month ago to a month ahead. */
export function inventBookings(now: Date): Booking[] {
  return Array.from({ length: 61 * 20 }, (_, index) => {
    const { below, pick } = chance('booking', index)
    const day = addDays(startOfDay(now), Math.floor(index / 20) - 30)
    const start = addMinutes(day, 8 * 60 + below(16) * 30)
    return { room: pick(meetingRooms), start, end: addMinutes(start, 60 + below(3) * 30) }
  })
}
