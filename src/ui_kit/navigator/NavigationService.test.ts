import { beforeEach, expect, test, vi } from 'vitest'
import { NavigationService } from './NavigationService'

const Screen = () => null
let navigation: NavigationService
/** The code of "/UserScreen" comes, or doesn't. */
let arrive: (screen: typeof Screen | Promise<never>) => void

const kinds = () => navigation.state.layers.map((layer) => layer.kind)

beforeEach(async () => {
  const code = new Promise<typeof Screen>((resolve) => {
    arrive = resolve
  })
  navigation = new NavigationService()
  navigation.register({
    '/LoginScreen': () => Screen,
    '/MainScreen': () => Screen,
    '/UserScreen': () => code,
  })
  await navigation.resetTo('/MainScreen')
})

test('back closes the top one only, and never the first page', async () => {
  const page = navigation.openPage(() => null)
  const sheet = navigation.show(() => null)
  const dialog = navigation.show(() => null)
  navigation.back()
  expect(await dialog).toBeUndefined()
  expect(kinds()).toEqual(['page', 'page', 'overlay'])
  navigation.state.layers.at(-1)?.close('Hà Nội')
  expect(await sheet).toBe('Hà Nội')
  navigation.back()
  navigation.back()
  expect(await page).toBeUndefined()
  expect(kinds()).toEqual(['page'])
})

test('a dialog that must be answered stays until its own button closes it', () => {
  void navigation.show(() => null, { stays: true })
  navigation.back()
  expect(kinds()).toEqual(['page', 'overlay'])
  navigation.state.layers.at(-1)?.close()
  expect(kinds()).toEqual(['page'])
})

test('a new start leaves nothing below, and everybody who waits hears of it', async () => {
  const results = [navigation.openPage(() => null), navigation.show(() => null)]
  await navigation.resetTo('/LoginScreen')
  expect(await Promise.all(results)).toEqual([undefined, undefined])
  expect(kinds()).toEqual(['page'])
})

test.each([
  ['the person went back', () => navigation.back()],
  ['the session ended', () => navigation.resetTo('/LoginScreen')],
  ['a question came that must be answered', () => void navigation.show(() => null, { stays: true })],
])('a page whose code comes late does not open when %s', async (_, meanwhile) => {
  const opened = navigation.open('/UserScreen')
  await meanwhile()
  const before = navigation.state.layers
  arrive(Screen)
  expect(await opened).toBeUndefined()
  expect(navigation.state.layers).toBe(before)
})

test('a double tap opens one page', async () => {
  void navigation.open('/UserScreen')
  void navigation.open('/UserScreen')
  arrive(Screen)
  await expect.poll(() => kinds()).toEqual(['page', 'page'])
})

test('a page whose code does not come is told of', async () => {
  const told = vi.fn()
  navigation.onNotice(told)
  const error = new TypeError('Failed to fetch dynamically imported module')
  arrive(Promise.reject(error))
  expect(await navigation.open('/UserScreen')).toBeUndefined()
  expect(told).toHaveBeenCalledExactlyOnceWith({ unavailable: '/UserScreen', error })
})

test('a page of the main screen shows there, with nothing above it; any other opens over it', async () => {
  const hosted = vi.fn((name: string) => name === '/UserScreen')
  const release = navigation.hostPages(hosted)
  const dialog = navigation.show(() => null)
  void navigation.show(() => null, { stays: true })
  navigation.goTo('/UserScreen')
  expect(await dialog).toBeUndefined()
  expect(kinds()).toEqual(['page', 'overlay'])
  navigation.state.layers.at(-1)?.close()

  navigation.goTo('/MainScreen')
  await expect.poll(() => kinds()).toEqual(['page', 'page'])
  release()
  arrive(Screen)
  navigation.goTo('/UserScreen')
  await expect.poll(() => kinds()).toEqual(['page', 'page', 'page'])
})
