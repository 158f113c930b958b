/**
 * Reads JSON text as `JSON.parse` does, but an object with whole numbers as keys becomes a Map in the order of
 * the text: script objects sort such keys, and the services send options in the order to show them.
 */
export function parseInOrder(text: string): unknown {
  // In JSON a quote inside a text follows a backslash, so this finds keys only.
  const marked = text.replace(/([{,\s])"(\d+)"(?=\s*:)/g, `$1"${mark}$2"`)
  return marked === text ? JSON.parse(text) : JSON.parse(marked, unmark)
}

/** A character that no text uses; with it in front a key is no number and stays in its place. */
const mark = '\uE000'

function unmark(_key: string, value: unknown) {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value
  const entries = Object.entries(value)
  if (!entries.some(([key]) => key.startsWith(mark))) return value
  return new Map(entries.map(([key, entry]) => [key.replace(mark, ''), entry]))
}
