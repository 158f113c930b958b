import { type Reader, Unreadable } from './readers'

/** Returns the milliseconds in a text such as "0:00:01.500000". Hours and minutes may be missing. */
export function parseDurationTextStrict(text: string) {
  const [seconds = '', minutes = '0', hours = '0'] = text.split(':').reverse()
  if (!/^\d+$/.test(hours) || !/^\d+$/.test(minutes) || !/^\d+(\.\d+)?$/.test(seconds)) {
    throw new Unreadable('This is no duration')
  }
  return Math.round((Number(hours) * 3600 + Number(minutes) * 60 + Number(seconds)) * 1e6) / 1000
}

/** Returns 0 if the text can't be read. */
export function parseDurationText(text?: string) {
  try {
    return text === undefined ? undefined : parseDurationTextStrict(text)
  } catch {
    return 0
  }
}

/** Reads a duration. Refuses a missing one, but the text "null" means that there is none. */
export const duration: Reader<number | undefined> = (values, key) => {
  if (!values || values[key] === 'null') return undefined
  if (typeof values[key] !== 'string') throw new Unreadable(`${key} is missing`)
  return parseDurationTextStrict(values[key])
}
