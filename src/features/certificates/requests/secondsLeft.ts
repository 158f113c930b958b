import { onThisClock } from '../../../platform/deviceClock'

const secondsToAnswer = 180

/** Returns how many seconds are left to answer. `createDate` is in Vietnamese time. */
export function verificationSecondsLeft(createDate: string) {
  const created = onThisClock(Date.parse(`${createDate.slice(0, 19)}+07:00`))
  if (Number.isNaN(created)) return 0
  const left = secondsToAnswer - Math.floor((Date.now() - created) / 1000)
  return Math.min(secondsToAnswer, Math.max(0, left))
}
