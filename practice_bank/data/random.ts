/**
 * Chance that falls the same way at every start. Each record has its own, named by what it is and by its number:
 *
 *   const { below, pick } = chance('document', 129_999)
 *
 * So a further record changes no other one. A value that is added to a record draws last, or from a chance with
 * a name of its own. From a longer list `pick` chooses differently: draw people from `drawnPeople`.
 */
export function chance(...record: readonly (string | number)[]) {
  let state = numberOf(record.join(' '))
  /** From 0 up to, but without, 1. */
  const next = () => {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  return {
    /** A whole number from 0 up to, but without, `end`. */
    below: (end: number) => Math.floor(next() * end),
    pick: <Item>(items: readonly Item[]) => items[Math.floor(next() * items.length)] as Item,
  }
}

export type Chance = ReturnType<typeof chance>

/** Different texts begin at different places. */
function numberOf(text: string) {
  let hash = 0x811c9dc5
  for (let index = 0; index < text.length; index++) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 0x01000193)
  }
  return hash
}
