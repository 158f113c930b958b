/**
 * Replaces the browser's storage in tests: `vi.stubGlobal('localStorage', memoryStorage())`. As in a browser, the keys
 * are also properties.
 */
export function memoryStorage(): Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> {
  const values: Record<string, string> = Object.create({
    getItem: (key: string) => (Object.hasOwn(values, key) ? values[key] : null),
    setItem(key: string, value: string) {
      values[key] = value
    },
    removeItem(key: string) {
      delete values[key]
    },
  })
  return values as never
}
