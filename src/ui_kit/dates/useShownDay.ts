import { isSameDay, isSameISOWeek } from 'date-fns'
import { useState } from 'react'

/** Returns the day that a calendar shows: `ownersDay`, until people turn to another day or `ownersDay` changes. */
export function useShownDay(ownersDay: Date) {
  const [shown, setShown] = useState<ShownDay>({ day: ownersDay, ownersDay })
  const turnTo = (day: Date) => setShown({ day, ownersDay, turned: day < shown.day ? 'back' : 'forward' })
  if (!isSameDay(ownersDay, shown.ownersDay)) {
    // The owner has adopted the week to which people turned. `turned` stays as it is, for the animation.
    if (isSameISOWeek(ownersDay, shown.day)) setShown({ ...shown, day: ownersDay, ownersDay })
    else turnTo(ownersDay)
  }
  return { ...shown, turnTo }
}

interface ShownDay {
  readonly day: Date
  readonly ownersDay: Date
  /** The direction of the last turn, for the animation. */
  readonly turned?: 'back' | 'forward'
}
