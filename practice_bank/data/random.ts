/** Chance that falls the same way at every start, so that people and documents are always the same ones. */
export function chance(seed: number) {
  let state = seed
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
