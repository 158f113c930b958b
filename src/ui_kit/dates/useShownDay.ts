import { isSameDay, isSameISOWeek } from 'date-fns'
import { useState } from 'react'

/** Returns the day that is shown: the owner's day, until the person turns to another one, or the owner changes it. */
export function useShownDay(ownersDay: Date) {
  const [shown, setShown] = useState<ShownDay>({ day: ownersDay, ownersDay })
  const turnTo = (day: Date) => setShown({ day, ownersDay, turned: day < shown.day ? 'back' : 'forward' })
  if (!isSameDay(ownersDay, shown.ownersDay)) {
    // The person has just turned to this week. It keeps the side from which it came.
    if (isSameISOWeek(ownersDay, shown.day)) setShown({ ...shown, day: ownersDay, ownersDay })
    else turnTo(ownersDay)
  }
  return { ...shown, turnTo }
}

interface ShownDay {
  readonly day: Date
  readonly ownersDay: Date
  /** The side from which the day came. */
  readonly turned?: 'back' | 'forward'
}
