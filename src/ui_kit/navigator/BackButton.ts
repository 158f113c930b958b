import { isLeadingOut } from '../../platform/links'
import type { NavigationService } from './NavigationService'

/**
 * Makes the system's back button go one step back inside the application: the browser's history holds one entry
 * for each step that there is. Nothing of a screen stands in the address.
 */
export function connectBackButton(navigation: NavigationService) {
  // The browser moves later than it is asked to: further changes wait for its arrival.
  let isMoving = false
  // The depth at which it stands, or will stand then. Below that only the person leads it.
  let expected = presentDepth()
  let firstPage = navigation.state.layers[0]?.id
  // Entries up to this one are there, though the browser may have gone back from them.
  let highest = presentDepth()
  // An entry that a page adds after a step back without a touch or key in between counts as a trap: the browser's
  // back button then skips all of the page's entries, and leaves the application.
  let mayAdd = false

  const follow = () => {
    if (isMoving) return
    const [first] = navigation.state.layers
    if (first?.id !== firstPage) {
      // Another first page, as after a sign-in. Older entries belong to what is gone: back leaves this page where it is.
      firstPage = first?.id
      history.replaceState(null, '')
      highest = expected = 0
    }
    const present = presentDepth()
    const wanted = mayAdd ? navigation.depth : Math.min(navigation.depth, highest)
    if (present > wanted || !mayAdd) return move(wanted - present)
    for (let depth = present + 1; depth <= wanted; depth++) {
      history.pushState({ depth }, '')
      highest = expected = depth
    }
  }

  const move = (steps: number) => {
    if (steps === 0) return
    isMoving = true
    // One by one: whoever goes back meanwhile then counts, in whatever order the browser takes them.
    const step = Math.sign(steps)
    expected += step
    history.go(step)
  }

  const arrived = () => {
    const present = presentDepth()
    // The browser may leap over several entries at once: still it is one step.
    const isStepBack = present < expected
    if (isStepBack || !isMoving) mayAdd = false
    isMoving = false
    expected = present
    if (isStepBack && navigation.depth > 0) navigation.back()
    // What the step changes has been drawn by then. If the person stays, the browser goes forward again.
    setTimeout(follow)
  }

  const touched = (event: Event) => {
    if (event instanceof KeyboardEvent && event.key === 'Escape') return
    mayAdd = true
    follow()
  }

  // Out of the application lead also a reload and the tab's ×. There the browser asks, in its own words.
  const unloading = (event: Event) => {
    if (navigation.steps.state.unsaved.length > 0 && !isLeadingOut) event.preventDefault()
  }

  const listening = new AbortController()
  const { signal } = listening
  window.addEventListener('popstate', arrived, { signal })
  window.addEventListener('beforeunload', unloading, { signal })
  for (const type of ['click', 'keydown']) window.addEventListener(type, touched, { signal, capture: true })
  const unfollow = [navigation.subscribe(follow), navigation.steps.subscribe(follow)]
  follow()
  return () => {
    listening.abort()
    for (const release of unfollow) release()
  }
}

const presentDepth = (): number => history.state?.depth ?? 0
