/** A new booking, or the new values of an existing one. */
export interface MeetingBookingRequest {
  /** "2024-03-05T00:00:00.000000000" */
  readonly plannedDate: string
  /** "09:00" */
  readonly startTime: string
  readonly endTime: string
  /** Null for a new booking. */
  readonly meetingId: number | null
  readonly meetingResourceId: number
  readonly title: string
  readonly presidentId: number
  readonly sumParticipants: number
  /** The person who prepares the meeting, and how to reach them. */
  readonly contact: string
  readonly memberIds: readonly number[]
}
