import { useEffect, useEffectEvent } from 'react'
import { perSession } from '../../state/Session'

/**
 * Each card of the home page has figures of its own, and says once how to ask for them. Home does that when the card
 * appears, when home is shown again or pulled, and when the line is back. `ask` gives true when they have come.
 *
 *   const rooms = useController(() => new Loaded((signal) => new DashboardRepository().countEmptyMeeting(signal)))
 *   useHomeFigure(() => rooms.load())
 */
export function useHomeFigure(ask: Ask) {
  const askNow = useEffectEvent(ask)
  useEffect(() => {
    const shown = figures()
    const figure = () => askNow()
    shown.add(figure)
    void figure()
    return () => void shown.delete(figure)
  }, [])
}

/** True when all of them have come. */
export async function askForHomeFigures() {
  const answers = await Promise.all([...figures()].map((ask) => ask()))
  return answers.every((hasCome) => hasCome)
}

type Ask = () => Promise<boolean | undefined>

const figures = perSession(() => new Set<Ask>())
