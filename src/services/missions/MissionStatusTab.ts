/** The status of missions, with the codes of the service. A list can be searched for each of them. */
export const MissionStatusTab = {
  unProcess: 1,
  processing: 2,
  finish: 3,
  end: 4,
  requestClosed: 5,
  closed: 6,
  requestExtend: 7,
  /** The unit has passed the mission on to another one. */
  transferred: 9,
  /** All overdue missions. */
  slowProgress: 0,
  /** All missions that are neither ended, closed nor transferred. */
  unClosed: 8,
} as const
