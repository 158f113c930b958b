/** A meeting to be booked, or how a booked one shall be from now on. */
export interface MeetingBookingRequest {
  /** "2024-03-05T00:00:00.000000000" */
  readonly plannedDate: string
  /** "09:00" */
  readonly startTime: string
  readonly endTime: string
  /** Null for a new one. */
  readonly meetingId: number | null
  readonly meetingResourceId: number
  readonly title: string
  readonly presidentId: number
  readonly sumParticipants: number
  /** Who prepares it, and how to reach that person. */
  readonly contact: string
  readonly memberIds: readonly number[]
}
