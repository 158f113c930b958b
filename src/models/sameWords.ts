import { equal } from './equality'

/**
 * Whether a service has stored what a person wrote, as a text or in a plain object. Services may store spaces and
 * accents differently. Line breaks count, because the person may have changed nothing else.
 */
export const sameWords = (kept: unknown, written: unknown) => equal(plain(kept), plain(written))

const plainLine = (line: string) => line.replace(/\s+/g, ' ').trim()

function plain(value: unknown): unknown {
  if (typeof value === 'string') return value.normalize('NFC').split('\n').map(plainLine).join('\n').trim()
  if (Array.isArray(value)) return value.map(plain)
  if (value === null || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype) {
    return value
  }
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, plain(each)]))
}
