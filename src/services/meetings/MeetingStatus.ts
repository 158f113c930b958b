/** The status of a meeting, with the codes of the services. */
export const MeetingStatus = {
  toConfirm: 100,
  approved: 200,
  booked: 201,
  confirmed: 202,
  over: 203,
  refused: 300,
  cancelled: 400,
} as const
