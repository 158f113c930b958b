/** How missions stand, by the codes of the service. A list can be asked for each. */
export const MissionStatusTab = {
  unProcess: 1,
  processing: 2,
  finish: 3,
  end: 4,
  requestClosed: 5,
  closed: 6,
  requestExtend: 7,
  /** The unit has handed it on to another one. */
  transferred: 9,
  /** Overdue ones. */
  slowProgress: 0,
  /** All that are neither ended, closed nor transferred. */
  unClosed: 8,
} as const
