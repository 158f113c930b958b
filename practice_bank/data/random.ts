/**
 * Random values that are the same at every start. They depend only on the kind and number of their record:
 *
 *   const { below, pick } = chance('document', 129_999)
 *
 * So a new record doesn't change the others. If a record gets a further value, draw it last, or from a `chance` with
 * another name. `pick` chooses differently when its list grows, so choose people from `drawnPeople`.
 */
export function chance(...record: readonly (string | number)[]) {
  let state = numberOf(record.join(' '))
  /** From 0 to 1, but never 1. */
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  return {
    /** A whole number from 0 to `end`, but never `end`. */
    below: (end: number) => Math.floor(next() * end),
    pick: <Item>(items: readonly Item[]) => items[Math.floor(next() * items.length)] as Item,
  }
}

export type Chance = ReturnType<typeof chance>

/** Converts a text to the number from which its random values start. */
function numberOf(text: string) {
  let hash = 0x811c9dc5
  for (let index = 0; index < text.length; index++) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 0x01000193)
  }
  return hash
}
