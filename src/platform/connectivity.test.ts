import { afterEach, expect, test, vi } from 'vitest'
import { hasNetworkConnection } from './connectivity'

afterEach(() => vi.unstubAllGlobals())

test.each([
  [{ onLine: true, connection: { type: 'wifi' } }, true],
  [{ onLine: true, connection: { type: 'cellular' } }, true],
  [{ onLine: true, connection: { type: 'ethernet' } }, false],
  [{ onLine: false, connection: { type: 'none' } }, false],
  [{ onLine: true, connection: { effectiveType: '4g' } }, true],
  [{ onLine: true }, true],
  [{ onLine: false }, false],
])('%o: %s', (device, isConnected) => {
  vi.stubGlobal('navigator', device)
  expect(hasNetworkConnection()).toBe(isConnected)
})
