import type { NavigationService } from './NavigationService'

/**
 * Makes the system's back button close the top page, dialog or sheet: the browser's history holds one entry
 * for each of them above the first page. Nothing of a screen stands in the address.
 */
export function connectBackButton(navigation: NavigationService) {
  // The browser moves later than it is asked to: further changes wait for its arrival.
  let isMoving = false
  let firstPage = navigation.state.layers[0]?.id

  const follow = () => {
    if (isMoving) return
    const [first] = navigation.state.layers
    if (first?.id !== firstPage) {
      // It begins here: going back from it leads through what is gone, and stays on it.
      firstPage = first?.id
      history.replaceState(null, '')
    }
    const wanted = depthOf(navigation)
    const present = presentDepth()
    if (present > wanted) {
      isMoving = true
      history.go(wanted - present)
    }
    for (let depth = present + 1; depth <= wanted; depth++) history.pushState({ depth }, '')
  }

  const arrived = () => {
    // The browser may leap over several entries at once: still only the top one closes.
    if (!isMoving && presentDepth() < depthOf(navigation)) navigation.back()
    isMoving = false
    follow()
  }

  window.addEventListener('popstate', arrived)
  const unfollow = navigation.subscribe(follow)
  follow()
  return () => {
    window.removeEventListener('popstate', arrived)
    unfollow()
  }
}

const depthOf = (navigation: NavigationService) => Math.max(0, navigation.state.layers.length - 1)
const presentDepth = (): number => history.state?.depth ?? 0
