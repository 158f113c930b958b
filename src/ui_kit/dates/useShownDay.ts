import { isSameDay, isSameISOWeek } from 'date-fns'
import { useState } from 'react'

/** The day on show: the one that the owner gives, until the person turns to another, or the owner does. */
export function useShownDay(ownersDay: Date) {
  const [shown, setShown] = useState<ShownDay>({ day: ownersDay, ownersDay })
  const turnTo = (day: Date) => setShown({ day, ownersDay, turned: day < shown.day ? 'back' : 'forward' })
  if (!isSameDay(ownersDay, shown.ownersDay)) {
    // The week that the person has just turned to keeps the side from which it came.
    if (isSameISOWeek(ownersDay, shown.day)) setShown({ ...shown, day: ownersDay, ownersDay })
    else turnTo(ownersDay)
  }
  return { ...shown, turnTo }
}

interface ShownDay {
  readonly day: Date
  readonly ownersDay: Date
  /** From which side it came. */
  readonly turned?: 'back' | 'forward'
}
