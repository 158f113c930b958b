/**
 * Gives served pages a clock that shows `now`, an ISO date-time, at this moment and runs on from there, as the
 * practice bank's does. Its script stands first in the page, so no other code reads the time before it.
 */
export function clockFrom(now?: string) {
  const script = clockScript(now)
  return (html: string) => (script ? html.replace('<head>', `<head><script>${script}</script>`) : html)
}

/** What sets the clock where it runs; nothing without a time. */
export function clockScript(now = '') {
  const ahead = now === '' ? 0 : Date.parse(now) - Date.now()
  if (Number.isNaN(ahead)) throw new Error(`"${now}" is no ISO date-time`)
  return ahead === 0 ? '' : `(${shiftClock})(${ahead});`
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
