/**
 * Sets the clock of served pages to `now`, an ISO date-time. It goes on from there, like the clock of the practice
 * bank. Its script is the first one of the page, so that no other code reads the real time.
 */
export function clockFrom(now?: string) {
  const script = clockScript(now)
  return (html: string) => (script ? html.replace('<head>', `<head><script>${script}</script>`) : html)
}

/** Returns a script that sets the clock. It is empty if there is no time. */
export function clockScript(now = '') {
  const ahead = aheadOf(now)
  return ahead === 0 ? '' : `(${shiftClock})(${ahead});`
}

/**
 * Returns a function that returns the `Date` header for a server. It tells the time of the page's clock. Otherwise the
 * application would think that the clock of the device is ahead.
 */
export function dateHeader(now = '') {
  const ahead = aheadOf(now)
  return () => new Date(Date.now() + ahead).toUTCString()
}

function aheadOf(now: string) {
  const ahead = now === '' ? 0 : Date.parse(now) - Date.now()
  if (Number.isNaN(ahead)) throw new Error(`"${now}" is no ISO date-time`)
  return ahead
}

function shiftClock(ahead: number) {
  const RealDate = Date
  const now = () => RealDate.now() + ahead
  globalThis.Date = new Proxy(RealDate, {
    apply: () => new RealDate(now()).toString(),
    construct: (_, given: [], type) => Reflect.construct(RealDate, given.length > 0 ? given : [now()], type),
    get: (_, key) => (key === 'now' ? now : Reflect.get(RealDate, key)),
  })
  RealDate.prototype.constructor = Date
}
