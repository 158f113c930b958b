import 'fake-indexeddb/auto'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { Logger } from './Logger'
import { memoryStorage } from './memoryStorage'
import { Prefs } from './Prefs'

beforeEach(() => vi.stubGlobal('localStorage', memoryStorage()))
afterEach(() => vi.unstubAllGlobals())

test('a first start is in Vietnamese and knows no account', () => {
  expect(Prefs.isVietnamese()).toBe(true)
  expect(Prefs.getLastAccount()).toBe('')
})

test('settings are there at once', () => {
  Prefs.setBool('isVi', false)
  Prefs.setLastAccount(' Anna.B ')
  expect(Prefs.isVietnamese()).toBe(false)
  expect(Prefs.getLastAccount()).toBe('anna.b')
  Prefs.remove('isVi')
  expect(Prefs.isVietnamese()).toBe(true)
})

test('what has no room takes the former value with it', () => {
  Prefs.setLastAccount('anna.b')
  vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('The device is full', 'QuotaExceededError')
  })
  Prefs.setLastAccount('thuy.vu')
  expect(Prefs.getLastAccount()).toBe('')
})

test('where the browser may store nothing, the application still starts', () => {
  const forbidden = () => {
    throw new DOMException('The operation is insecure.', 'SecurityError')
  }
  Object.defineProperty(globalThis, 'localStorage', { get: forbidden, configurable: true })
  Prefs.setBool('isVi', false)
  expect(Prefs.isVietnamese()).toBe(true)
})

test('a list of all units fits, and is gone after the clearing with all others', async () => {
  const units = 'Chi nhánh '.repeat(600_000)
  await Prefs.setCachedList('listSearchOrganization', units)
  await Prefs.setCachedList('listEmployeeSwapLocal', '[]')
  expect((await Prefs.getCachedList('listSearchOrganization')).length).toBe(units.length)

  await Prefs.clearCachedLists()
  expect(await Prefs.getCachedList('listSearchOrganization')).toBe('')
  expect(await Prefs.getCachedList('listEmployeeSwapLocal')).toBe('')
})

test('a silent database holds nobody up for long', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.stubGlobal('indexedDB', { open: () => ({}) })
  vi.spyOn(Logger, 'error').mockReturnValue()
  void Prefs.clearCachedLists()
  const waited = Promise.all([Prefs.cachedListsCleared(), Prefs.getCachedList('listOrganization')])
  await vi.advanceTimersByTimeAsync(5000)
  expect((await waited)[1]).toBe('')
  vi.useRealTimers()
})

test('a mini-program has its own room, and what is refused leaves nothing old behind', () => {
  Prefs.setMiniProgramText('small', 'x')
  Prefs.setMiniProgramText('large', 'x'.repeat(900_000))
  Prefs.setMiniProgramText('small', 'y'.repeat(100_000))
  expect(Object.keys(Prefs.getMiniProgramTexts())).toEqual(['large'])
  Prefs.setMiniProgramText('large', 'y'.repeat(999_000))
  expect(Prefs.getMiniProgramTexts()).toEqual({ large: 'y'.repeat(999_000) })
})
