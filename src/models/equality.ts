/**
 * Compares by content: lists in their order, maps and sets in any order, records without their `uncompared` fields.
 * Controllers use this to ignore a state that isn't new.
 */
export function equal(a: unknown, b: unknown): boolean {
  if (a === b || Object.is(a, b)) return true
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false
  if (Object.getPrototypeOf(a) !== Object.getPrototypeOf(b)) return false
  if ('equals' in a && typeof a.equals === 'function') return a.equals(b)
  if (Array.isArray(a)) return equalLists(a, b as unknown[])
  if (a instanceof Map) return equalMaps(a, b as Map<unknown, unknown>)
  if (a instanceof Set) return equalSets(a, b as Set<unknown>)
  if (a instanceof Date) return a.getTime() === (b as Date).getTime()
  const prototype = Object.getPrototypeOf(a)
  return (prototype === Object.prototype || prototype === null) && equalObjects(a, b)
}

function equalLists(a: readonly unknown[], b: readonly unknown[]) {
  return a.length === b.length && a.every((item, index) => equal(item, b[index]))
}

function equalMaps(a: ReadonlyMap<unknown, unknown>, b: ReadonlyMap<unknown, unknown>) {
  if (a.size !== b.size) return false
  for (const [key, value] of a) if (!b.has(key) || !equal(value, b.get(key))) return false
  return true
}

function equalSets(a: ReadonlySet<unknown>, b: ReadonlySet<unknown>) {
  if (a.size !== b.size) return false
  for (const item of a) if (!b.has(item) && ![...b].some((other) => equal(item, other))) return false
  return true
}

function equalObjects(a: object, b: object) {
  const keys = Object.keys(a)
  if (keys.length !== Object.keys(b).length) return false
  return keys.every((key) => Object.hasOwn(b, key) && equal(a[key as never], b[key as never]))
}
