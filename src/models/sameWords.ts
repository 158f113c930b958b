import { equal } from './equality'

/**
 * Compares what a service has stored with what a person wrote. Both are texts, or plain objects with texts. Services
 * may store spaces and accents differently, so such differences don't count. Different line breaks count, because the
 * person may have changed nothing else.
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
