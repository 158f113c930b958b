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

test('a new setting can be read at once', () => {
  Prefs.setBool('isVi', false)
  Prefs.setLastAccount(' Anna.B ')
  expect(Prefs.isVietnamese()).toBe(false)
  expect(Prefs.getLastAccount()).toBe('anna.b')
  Prefs.remove('isVi')
  expect(Prefs.isVietnamese()).toBe(true)
})

test('if there is no room for a new value, the old one is deleted', () => {
  Prefs.setLastAccount('anna.b')
  vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('The device is full', 'QuotaExceededError')
  })
  Prefs.setLastAccount('thuy.vu')
  expect(Prefs.getLastAccount()).toBe('')
})

test('if the browser may not store anything, the settings have their default values', () => {
  const forbidden = () => {
    throw new DOMException('The operation is insecure.', 'SecurityError')
  }
  Object.defineProperty(globalThis, 'localStorage', { get: forbidden, configurable: true })
  Prefs.setBool('isVi', false)
  expect(Prefs.isVietnamese()).toBe(true)
})

test('a cached list can be larger than 5 MB, and `clearCachedLists` deletes all lists', async () => {
  const units = 'Chi nhánh '.repeat(600_000)
  await Prefs.setCachedList('listSearchOrganization', units)
  await Prefs.setCachedList('listEmployeeSwapLocal', '[]')
  expect((await Prefs.getCachedList('listSearchOrganization')).length).toBe(units.length)

  await Prefs.clearCachedLists()
  expect(await Prefs.getCachedList('listSearchOrganization')).toBe('')
  expect(await Prefs.getCachedList('listEmployeeSwapLocal')).toBe('')
})

test('if the database does not answer, nobody waits longer than five seconds', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  vi.stubGlobal('indexedDB', { open: () => ({}) })
  vi.spyOn(Logger, 'error').mockReturnValue()
  void Prefs.clearCachedLists()
  const waited = Promise.all([Prefs.cachedListsCleared(), Prefs.getCachedList('listOrganization')])
  await vi.advanceTimersByTimeAsync(5000)
  expect((await waited)[1]).toBe('')
  vi.useRealTimers()
})

test('a mini-program has limited room, and a text that does not fit deletes the old one', () => {
  Prefs.setMiniProgramText('small', 'x')
  Prefs.setMiniProgramText('large', 'x'.repeat(900_000))
  Prefs.setMiniProgramText('small', 'y'.repeat(100_000))
  expect(Object.keys(Prefs.getMiniProgramTexts())).toEqual(['large'])
  Prefs.setMiniProgramText('large', 'y'.repeat(999_000))
  expect(Prefs.getMiniProgramTexts()).toEqual({ large: 'y'.repeat(999_000) })
})
