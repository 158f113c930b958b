import { equal } from './equality'

/**
 * Whether a service has kept what somebody wrote, alone or in a plain object: it may keep other spaces, and write accents in
 * another way.
 */
export const sameWords = (kept: unknown, written: unknown) => equal(plain(kept), plain(written))

function plain(value: unknown): unknown {
  if (typeof value === 'string') return value.normalize('NFC').replace(/\s+/g, ' ').trim()
  if (Array.isArray(value)) return value.map(plain)
  if (value === null || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype) {
    return value
  }
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, plain(each)]))
}
