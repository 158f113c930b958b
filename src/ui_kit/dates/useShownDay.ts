import { isSameDay, isSameISOWeek } from 'date-fns'
import { useState } from 'react'

/**
 * Returns the day that a calendar shows. At first this is `ownersDay`, the day from the component that uses the
 * calendar. People can turn to another day. When `ownersDay` changes, the calendar turns to the new day.
 */
export function useShownDay(ownersDay: Date) {
  const [shown, setShown] = useState<ShownDay>({ day: ownersDay, ownersDay })
  const turnTo = (day: Date) => setShown({ day, ownersDay, turned: day < shown.day ? 'back' : 'forward' })
  if (!isSameDay(ownersDay, shown.ownersDay)) {
    // `ownersDay` is now in the week to which people have turned. `turned` isn't changed, so that the animation
    // continues.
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
