import { createContext } from 'react'
import type { MeetingRoom } from '../../../services/meetings/MeetingRoom'
import { openBookingPage } from './openBookingPage'

/**
 * Opens the form for a booking, from wherever meetings show: a page, unless the rooms of a tablet lay the form over
 * themselves.
 */
export const BookingOpener = createContext<OpenBooking>(openBookingPage)

export type OpenBooking = (booking: BookingToOpen) => unknown

/** A free room on some day, or a meeting to be changed. */
export type BookingToOpen =
  { readonly room: MeetingRoom; readonly day: Date } | { readonly meetingId: number }
