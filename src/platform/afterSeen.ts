/** Calls `run` when the page has been visible for this long altogether. Returns a function that stops it. */
export function afterSeen(milliseconds: number, run: () => void) {
  // There is no `document` in tests of controllers.
  const page = globalThis.document as Document | undefined
  let left = milliseconds
  let seenSince = 0
  let timer: ReturnType<typeof setTimeout> | undefined
  const pause = () => {
    if (timer) left -= performance.now() - seenSince
    clearTimeout(timer)
    timer = undefined
  }
  const follow = () => {
    pause()
    if (page?.hidden) return
    seenSince = performance.now()
    timer = setTimeout(() => {
      stop()
      run()
    }, left)
  }
  const stop = () => {
    pause()
    page?.removeEventListener('visibilitychange', follow)
  }
  page?.addEventListener('visibilitychange', follow)
  follow()
  return stop
}
