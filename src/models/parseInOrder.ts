/**
 * Reads JSON text like `JSON.parse`, but turns an object with whole numbers as keys into a Map. So the keys keep their
 * order, which is the order for the screen. A JavaScript object would sort them.
 */
export function parseInOrder(text: string): unknown {
  // In JSON a quote inside a text follows a backslash, so this finds keys only.
  const marked = text.replace(/([{,\s])"(\d+)"(?=\s*:)/g, `$1"${mark}$2"`)
  return marked === text ? JSON.parse(text) : JSON.parse(marked, unmark)
}

/** A character that no text contains. A key that begins with it isn't a number, so it keeps its place. */
const mark = '\uE000'

function unmark(_key: string, value: unknown) {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value
  const entries = Object.entries(value)
  if (!entries.some(([key]) => key.startsWith(mark))) return value
  return new Map(entries.map(([key, entry]) => [key.replace(mark, ''), entry]))
}
