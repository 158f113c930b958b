/** For tests outside a browser: `vi.stubGlobal('localStorage', memoryStorage())`. Its keys are its properties, as there. */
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
