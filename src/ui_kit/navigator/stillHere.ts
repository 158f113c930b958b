import { navigation } from './NavigationService'

/**
 * Tells later whether the person is still where they are now: what they asked for here must not open elsewhere.
 *
 *   const isStillHere = stillHere()
 *   const card = await fetchCard()
 *   if (isStillHere()) …
 */
export function stillHere() {
  const top = navigation.state.layers.at(-1)
  return () => navigation.state.layers.at(-1) === top
}
