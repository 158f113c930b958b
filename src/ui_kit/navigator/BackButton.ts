import { isLeadingOut } from '../../platform/links'
import type { NavigationService } from './NavigationService'

/**
 * Makes the system's back button go one step back inside the application. For this, the browser's history has one entry
 * for each step. The address stays the same.
 */
export function connectBackButton(navigation: NavigationService) {
  // The browser moves through its history with a delay. Further changes wait until it has arrived.
  let isMoving = false
  // The depth of the present entry, or of the one that the browser is moving to. If the browser arrives at a lower
  // depth, the person has gone back.
  let expected = presentDepth()
  let firstPage = navigation.state.layers[0]?.id
  // The highest depth that has an entry. The browser may have gone back from it.
  let highest = presentDepth()
  // Whether entries may be added. If a page adds one after a step back, before people have touched anything, browsers
  // take it for a trap: the next "back" skips all entries of the page and leaves the application.
  let mayAdd = false

  const follow = () => {
    if (isMoving) return
    const [first] = navigation.state.layers
    if (first?.id !== firstPage) {
      // A new page has replaced the first one, for example after a sign-in. The older entries belong to pages that are
      // gone, so going back to these entries changes nothing.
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
    // Moves by one entry at a time. Otherwise a step back by the person in between wouldn't be noticed.
    const step = Math.sign(steps)
    expected += step
    history.go(step)
  }

  const arrived = () => {
    const present = presentDepth()
    // The browser may skip several entries at once. That is still one step back.
    const isStepBack = present < expected
    if (isStepBack || !isMoving) mayAdd = false
    isMoving = false
    expected = present
    if (isStepBack && navigation.depth > 0) navigation.back()
    // Waits until the step has been drawn. If the person stays on the page, `follow` goes forward again.
    setTimeout(follow)
  }

  const touched = (event: Event) => {
    if (event instanceof KeyboardEvent && event.key === 'Escape') return
    mayAdd = true
    follow()
  }

  // If people reload the page or close the tab, the browser asks about unsaved input in its own words.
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
