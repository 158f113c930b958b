import type { MiniAppHost } from '../host/MiniAppHost'
import { parseCurve } from '../values/curves'
import { parseDurationText } from '../values/durations'
import { type JsonMap, read, required, strictDecimal, strictText } from '../values/readers'

const way = { offset: required(strictDecimal), duration: required(strictText), curve: required(strictText) }

/** Handles the message "scroll_view": moves a scroll view that is on the page. */
export function scrollView({ controllers }: MiniAppHost, message: JsonMap) {
  const { event, target } = message
  const scroll = controllers.scrolls.get(target as number)
  if (event === 'jumpTo') scroll?.jumpTo(read({ value: required(strictDecimal) }, message).value)
  if (event !== 'animateTo') return
  const { offset, duration, curve } = read(way, message)
  const easing = parseCurve(curve)
  if (easing) scroll?.animateTo(offset, parseDurationText(duration) ?? 0, easing)
}
