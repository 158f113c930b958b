import { createContext } from 'react'
import type { MeetingRoom } from '../../../services/meetings/MeetingRoom'
import { openBookingPage } from './openBookingPage'

/**
 * Opens the booking form from anywhere, by default as a page. On tablets, the page with the rooms shows the form on top
 * of the rooms.
 */
export const BookingOpener = createContext<OpenBooking>(openBookingPage)

export type OpenBooking = (booking: BookingToOpen) => unknown

/** A free room and a day, or a meeting to change. */
export type BookingToOpen =
  { readonly room: MeetingRoom; readonly day: Date } | { readonly meetingId: number }
