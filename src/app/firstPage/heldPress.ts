import { patience } from '../../platform/inTime'

/**
 * Buttons work once the application has taken the page over. Presses before that wait for it; when it can't
 * come, a press loads the page anew: `showPage` makes sure that there is something to press.
 */
export function holdPresses(showPage: () => void) {
  const waiting = new AbortController()
  const options = { capture: true, signal: waiting.signal }
  let pressed: readonly HTMLButtonElement[] = []
  let hasFailed = false

  const keep = (buttons: typeof pressed) => {
    pressed = buttons
    document.documentElement.toggleAttribute('data-waiting', pressed.length > 0)
    if (hasFailed && pressed.length > 0) void loadAnew()
  }
  const hold = (press: Event) => {
    const button = (press.target as Element).closest('button')
    if (!button) return
    press.preventDefault()
    press.stopPropagation()
    keep([...pressed, button])
  }
  // Whoever types on has not finished: half a password must not go out.
  const typed = () => keep(pressed.filter(({ type }) => type !== 'submit'))
  // Until then only the start itself runs: its script, the settings or the texts did not come.
  const fail = () => {
    hasFailed = true
    showPage()
    keep(pressed)
  }
  const release = () => {
    waiting.abort()
    const held = pressed
    keep([])
    for (const button of held) button.click()
  }
  addEventListener('click', hold, options)
  addEventListener('input', typed, options)
  addEventListener('unhandledrejection', fail, options)
  addEventListener(takenOver, release, options)
}

/** Past the browser's store, which may keep a page of the server in place of a script that wasn't there yet. */
async function loadAnew() {
  const options = { cache: 'reload', signal: AbortSignal.timeout(patience) } as const
  const links = [...document.querySelectorAll('link')]
  await Promise.allSettled(links.map(async ({ href }) => (await fetch(href, options)).blob()))
  location.reload()
}

export const releasePress = () => dispatchEvent(new Event(takenOver))

const takenOver = 'pagetakenover'
