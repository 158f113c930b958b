/**
 * Returns a function that sets the clock of an HTML page to `now`, an ISO date-time. From there the clock goes on. The
 * script for this is the first one of the page, so that no other code reads the real time.
 */
export function clockFrom(now?: string) {
  const script = clockScript(now)
  return (html: string) => (script ? html.replace('<head>', `<head><script>${script}</script>`) : html)
}

/** Returns a script that sets the clock of a page. "" without a time. */
export function clockScript(now = '') {
  const ahead = aheadOf(now)
  return ahead === 0 ? '' : `(${shiftClock})(${ahead});`
}

/**
 * Returns a function that makes the `Date` header for a server, with the time of the page's clock. Otherwise the
 * application would think that the clock of the device is wrong.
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
