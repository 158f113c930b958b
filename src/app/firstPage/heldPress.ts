import { patience } from '../../platform/inTime'

/**
 * Remembers the buttons that people press before the application has taken over the page, and presses them then. If the
 * application can't be loaded, a press reloads the page. `showPage` makes sure that there is something to press.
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
  // If people go on typing, forget that they have pressed the button. Otherwise half a password could be sent.
  const typed = () => keep(pressed.filter(({ type }) => type !== 'submit'))
  // Any error before the application has taken over means that its script, its settings or its texts couldn't be
  // loaded.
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

/**
 * Loads the files of the page without the browser's cache, and then reloads the page. The cache may contain an error
 * page in place of a script that wasn't there yet.
 */
async function loadAnew() {
  const options = { cache: 'reload', signal: AbortSignal.timeout(patience) } as const
  const links = [...document.querySelectorAll('link')]
  await Promise.allSettled(links.map(async ({ href }) => (await fetch(href, options)).blob()))
  location.reload()
}

export const releasePress = () => dispatchEvent(new Event(takenOver))

const takenOver = 'pagetakenover'
