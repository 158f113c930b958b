import { onThisClock } from '../../../platform/deviceClock'

/** How long a request to sign or to seal waits. */
const patience = 180

/** The seconds that are left of it. Its time of creation is told as clocks in Vietnam show it. */
export function verificationSecondsLeft(createDate: string) {
  const created = onThisClock(Date.parse(`${createDate.slice(0, 19)}+07:00`))
  if (Number.isNaN(created)) return 0
  const left = patience - Math.floor((Date.now() - created) / 1000)
  return Math.min(patience, Math.max(0, left))
}
