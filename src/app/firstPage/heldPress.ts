/**
 * Buttons work once the application has taken the page over. A press before that waits for it; when it can't
 * come, the press loads the page anew.
 */
export function holdPresses() {
  const waiting = new AbortController()
  const options = { capture: true, signal: waiting.signal }
  const { dataset } = document.documentElement
  let pressed: HTMLElement | null = null
  let hasFailed = false

  const hold = (press: Event) => {
    const button = (press.target as Element).closest('button')
    if (!button) return
    press.preventDefault()
    press.stopPropagation()
    pressed = button
    dataset.waiting = ''
    if (hasFailed) location.reload()
  }
  const fail = () => {
    hasFailed = true
    if (pressed) location.reload()
  }
  const release = () => {
    waiting.abort()
    delete dataset.waiting
    pressed?.click()
  }
  addEventListener('click', hold, options)
  addEventListener('unhandledrejection', fail, options)
  addEventListener(takenOver, release, options)
}

export const releasePress = () => dispatchEvent(new Event(takenOver))

const takenOver = 'pagetakenover'
