/**
 * Reads JSON text like `JSON.parse`, but turns an object with whole numbers as keys into a Map. A JavaScript object
 * would sort the keys, but screens show the entries in the order of the service.
 */
export function parseInOrder(text: string): unknown {
  // This finds only keys: inside a text, JSON writes a backslash before each quote.
  const marked = text.replace(/([{,\s])"(\d+)"(?=\s*:)/g, `$1"${mark}$2"`)
  return marked === text ? JSON.parse(text) : JSON.parse(marked, unmark)
}

/** A character that no text contains. It is put before numeric keys, because JavaScript would sort them without it. */
const mark = '\uE000'

function unmark(_key: string, value: unknown) {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value
  const entries = Object.entries(value)
  if (!entries.some(([key]) => key.startsWith(mark))) return value
  return new Map(entries.map(([key, entry]) => [key.replace(mark, ''), entry]))
}
