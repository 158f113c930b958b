import { useEffect, useEffectEvent } from 'react'
import type { Loaded } from '../../state/Loaded'
import { perSession } from '../../state/Session'

/**
 * Tells the home page how a card loads its figures. `ask` loads them, and returns false if that failed. It is called
 * when the card appears, when people return to the home page or pull it down, and when the connection is back. If
 * people pulled the page down, `isPulled` is true. The card then returns to the latest report or the present half-year.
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
 * Called when people pull the home page down. Loads the figures for `first`, instead of the day or half-year that
 * people had `chosen`. If that fails, their choice comes back with its figures. `show` receives the choice to display.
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

/**
 * Loads the figures of all cards. Returns false if one of them failed, but not if people chose another day meanwhile.
 */
export async function askForHomeFigures({ isPulled = false } = {}) {
  const answers = await Promise.all([...figures()].map((ask) => ask(isPulled)))
  return !answers.includes(false)
}

type Ask = (isPulled: boolean) => Promise<boolean | undefined>

const figures = perSession(() => new Set<Ask>())
