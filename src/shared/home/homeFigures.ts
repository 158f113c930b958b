import { useEffect, useEffectEvent } from 'react'
import type { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'

/**
 * Each card of the home page has figures of its own, and says once how to ask for them. Home does that when the card
 * appears, when home is shown again or pulled, and when the line is back. `ask` gives false when they did not come. After
 * a pull it is given true: then the card begins anew, with the latest report or the present half-year.
 *
 *   const rooms = useController(() => new Loaded((signal) => new DashboardRepository().countEmptyMeeting(signal)))
 *   useHomeFigure(() => rooms.load())
 */
export function useHomeFigure(ask: Ask) {
  const askNow = useEffectEvent(ask)
  useEffect(() => {
    const shown = figures()
    const figure: Ask = (isPulled) => askNow(isPulled)
    shown.add(figure)
    void figure(false)
    return () => void shown.delete(figure)
  }, [])
}

/**
 * After a pull: `first` takes the place of the day or half-year that was chosen. When that fails, the chosen one comes
 * back with its figures. `show` tells which one it is.
 */
export async function beginAnew<Value, Choice>(
  figures: Loaded<Value, Choice>,
  first: Choice,
  chosen: Choice,
  show: (choice: Choice) => void,
) {
  show(first)
  const hasCome = await figures.tryAnother(first)
  if (hasCome === false) show(chosen)
  return hasCome
}

/** False when one of them did not come. Whoever chooses another day meanwhile has asked for something else. */
export async function askForHomeFigures({ isPulled = false } = {}) {
  const answers = await Promise.all([...figures()].map((ask) => ask(isPulled)))
  return !answers.includes(false)
}

type Ask = (isPulled: boolean) => Promise<boolean | undefined>

const figures = perSession(() => new Set<Ask>())
