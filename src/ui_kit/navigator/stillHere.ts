import { navigation } from './NavigationService'

/**
 * Returns a function that tells later whether the person is still on the same page. If they have left it, don't open
 * what they asked for, because that would cover another page.
 *
 *   const isStillHere = stillHere()
 *   const card = await fetchCard()
 *   if (isStillHere()) …
 */
export function stillHere() {
  const top = navigation.state.layers.at(-1)
  return () => navigation.state.layers.at(-1) === top
}
