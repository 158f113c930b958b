import { isSameDay } from 'date-fns'
import type { Bank } from '../Bank'
import type { Call, Calls } from '../Call'
import { inventBookings, meetingRooms } from '../data/meetings'
import { readTime } from '../dates'

const bookingsOf = (bank: Bank) => bank.keep('bookings', () => inventBookings(bank.now()))

export const meetingCalls: Calls = {
  /** Rooms that nobody has booked on that day. */
  'calendar/v1.0/count-empty-meeting': ({ bank, body }: Call<{ date: string }>) => {
    const day = readTime(body.date)
    const booked = bookingsOf(bank).filter(({ start }) => isSameDay(start, day))
    return meetingRooms.filter((room) => !booked.some((booking) => booking.room === room)).length
  },
}
