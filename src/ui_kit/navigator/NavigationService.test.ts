import { beforeEach, expect, test, vi } from 'vitest'
import { hasNewVersion } from '../../platform/newVersion'
import { LateAnswer } from '../../state/LateAnswer'
import { whileBusy } from '../busy/whileBusy'
import { type Layer, NavigationService } from './NavigationService'

vi.mock('../../platform/newVersion', () => ({ hasNewVersion: vi.fn(async () => false) }))

const Screen = () => null
let navigation: NavigationService
/** Finishes loading the code of "/UserScreen", or lets it fail. */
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

test('"back" closes only the top layer, and never the first page', async () => {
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
  void navigation.show(() => null, { leaveBy: 'buttons' })
  navigation.back()
  expect(kinds()).toEqual(['page', 'overlay'])
  navigation.state.layers.at(-1)?.close()
  expect(kinds()).toEqual(['page'])
})

test('`resetTo` closes all layers, and callers that wait for a result receive undefined', async () => {
  const results = [navigation.openPage(() => null), navigation.show(() => null)]
  await navigation.resetTo('/LoginScreen')
  expect(await Promise.all(results)).toEqual([undefined, undefined])
  expect(kinds()).toEqual(['page'])
})

test.each([
  ['the person went back', () => navigation.back(), ['page']],
  ['the session ended', () => navigation.resetTo('/LoginScreen'), ['page']],
  ['a question came meanwhile', () => void navigation.show(() => null), ['page', 'overlay']],
])('a page whose code comes late does not open when %s', async (_, meanwhile, left) => {
  const opened = navigation.open('/UserScreen')
  // While the code loads, an overlay keeps people from tapping the page.
  expect(kinds()).toEqual(['page', 'overlay'])
  await meanwhile()
  const top = navigation.state.layers.at(-1)
  arrive(Screen)
  expect(await opened).toBeUndefined()
  expect(kinds()).toEqual(left)
  expect(navigation.state.layers.at(-1)).toBe(top)
})

test('a double tap opens one page', async () => {
  void navigation.open('/UserScreen')
  void navigation.open('/UserScreen')
  arrive(Screen)
  await expect.poll(() => kinds()).toEqual(['page', 'page'])
})

test('if the code of a page fails to load, there is a notice', async () => {
  const told = vi.fn()
  navigation.onNotice(told)
  const error = new TypeError('Failed to fetch dynamically imported module')
  arrive(Promise.reject(error))
  expect(await navigation.open('/UserScreen')).toBeUndefined()
  expect(told).toHaveBeenCalledExactlyOnceWith({ unavailable: '/UserScreen', error, isOutdated: false })
})

test('people who go back while the reason of the failure is looked up get no notice', async () => {
  const told = vi.fn()
  navigation.onNotice(told)
  vi.mocked(hasNewVersion).mockImplementationOnce(async () => {
    navigation.back()
    return true
  })
  arrive(Promise.reject(new TypeError('Failed to fetch dynamically imported module')))
  expect(await navigation.open('/UserScreen')).toBeUndefined()
  expect(told).not.toHaveBeenCalled()
})

test('after 30 seconds, a page whose code has not come does not open any more', async () => {
  vi.useFakeTimers()
  const told = vi.fn()
  navigation.onNotice(told)
  const opened = navigation.open('/UserScreen')
  await vi.advanceTimersByTimeAsync(30_000)
  vi.useRealTimers()
  expect(await opened).toBeUndefined()
  expect(told).toHaveBeenCalledOnce()
})

test('`goTo` shows a page of the main screen in its place, and opens any other page over the main screen', async () => {
  const shown = vi.fn()
  const release = navigation.hostPages((name) => (name === '/UserScreen' ? { show: shown } : null))
  const dialog = navigation.show(() => null)
  void navigation.show(() => null, { leaveBy: 'buttons' })
  void navigation.goTo('/UserScreen')
  expect(await dialog).toBeUndefined()
  expect(shown).toHaveBeenCalledOnce()
  expect(kinds()).toEqual(['page', 'overlay'])
  navigation.state.layers.at(-1)?.close()

  void navigation.goTo('/MainScreen')
  await expect.poll(() => kinds()).toEqual(['page', 'page'])
  release()
  arrive(Screen)
  void navigation.goTo('/UserScreen')
  await expect.poll(() => kinds()).toEqual(['page', 'page', 'page'])
})

test('"back" takes the newest step of the top layer first, and closes the layer after its last step', async () => {
  const [page] = navigation.state.layers as [Layer]
  const taken: string[] = []
  const open = (name: string, place: { layer: number; level?: number }) => {
    const close = navigation.steps.add({
      level: 0,
      openedAt: performance.now(),
      ...place,
      goBack() {
        taken.push(name)
        close()
      },
    })
  }
  open('panel in a page of the main screen', { layer: page.id, level: 1 })
  open('to its home page', { layer: page.id })
  const dialog = navigation.show(() => null)
  const { id } = navigation.state.layers.at(-1) as Layer
  open('second step', { layer: id })
  open('third step', { layer: id })
  expect(navigation.depth).toBe(5)
  for (const _ of [1, 2, 3]) navigation.back()
  expect(await dialog).toBeUndefined()
  for (const _ of [1, 2, 3]) navigation.back()
  expect(taken).toEqual([
    'third step',
    'second step',
    'panel in a page of the main screen',
    'to its home page',
  ])
  expect(navigation.depth).toBe(0)
})

test.each([
  ['back', () => navigation.back()],
  ['its cancel button', () => navigation.leave()],
  ['a tapped push message', () => navigation.goTo('/MainScreen')],
])('people are asked before unsaved input is lost by %s', async (_, leave) => {
  navigation.hostPages(() => ({ show() {} }))
  const asked = vi.fn()
  navigation.onNotice(asked)
  const form = navigation.show(() => null)
  const { id } = navigation.state.layers.at(-1) as Layer
  const saved = navigation.steps.addUnsaved(id)
  await leave()
  expect(kinds()).toEqual(['page', 'overlay'])
  expect(asked).toHaveBeenCalledOnce()
  asked.mock.lastCall?.[0].leave()
  expect(await form).toBeUndefined()

  saved()
  void navigation.show(() => null)
  await leave()
  expect(kinds()).toEqual(['page'])
  expect(asked).toHaveBeenCalledOnce()
})

test('`goTo` tells whether the person has left the unsaved input or stayed', async () => {
  navigation.hostPages(() => ({ show() {} }))
  const asked = vi.fn()
  navigation.onNotice(asked)
  void navigation.show(() => null)
  navigation.steps.addUnsaved(navigation.state.layers.at(-1)?.id ?? 0)
  for (const answer of ['stay', 'leave'] as const) {
    const { hasLeft } = await navigation.goTo('/MainScreen')
    asked.mock.lastCall?.[0][answer]()
    expect(await hasLeft).toBe(answer === 'leave')
  }
  expect(kinds()).toEqual(['page'])
})

test('people are asked about unsaved input in a page of the main screen only if the page starts anew', async () => {
  const shown = vi.fn()
  navigation.hostPages((name, args) => ({ show: shown, renewed: args === undefined ? undefined : name }))
  const asked = vi.fn()
  navigation.onNotice(asked)
  navigation.steps.addUnsaved(navigation.state.layers[0]?.id ?? 0, '/UserScreen')
  await navigation.goTo('/contact')
  await navigation.goTo('/taskDetail', { id: 7, indexTabSelected: 1 })
  expect([shown.mock.calls.length, asked.mock.calls.length]).toEqual([2, 0])
  await navigation.goTo('/UserScreen', { tab: 1, subTab: 0 })
  expect([shown.mock.calls.length, asked.mock.calls.length]).toEqual([2, 1])
  asked.mock.lastCall?.[0].leave()
  expect(shown).toHaveBeenCalledTimes(3)
})

test('while people wait for a call, "back" does nothing, and `goTo` waits, too', async () => {
  navigation.hostPages(() => ({ show() {} }))
  const answer = new LateAnswer<void>()
  const sent = whileBusy(() => answer.promise)
  const form = navigation.show(() => null)
  navigation.back()
  void navigation.goTo('/MainScreen')
  await Promise.resolve()
  expect(kinds()).toEqual(['page', 'overlay'])
  answer.resolve()
  await sent
  await form
  expect(kinds()).toEqual(['page'])
})

test('`showNamed` opens a dialog over the page, and resolves when the dialog closes', async () => {
  const given = navigation.showNamed('/UserScreen', { tab: 1, subTab: 0 })
  arrive(Screen)
  await expect.poll(() => navigation.state.layers.at(-1)?.element).toMatchObject({ type: Screen })
  expect(kinds()).toEqual(['page', 'overlay'])
  navigation.state.layers.at(-1)?.close()
  expect(await given).toBeUndefined()
})

test('later routes load with the first screen that needs them, and again after a failure', async () => {
  const later = vi.fn(async () => ({ '/contact': () => Screen, '/parley': () => Screen }))
  later.mockRejectedValueOnce(new Error('offline'))
  navigation.registerLater(later)
  await expect(navigation.load('/contact')).rejects.toThrow('offline')
  await navigation.load('/contact')
  await navigation.load('/parley')
  expect(later).toHaveBeenCalledTimes(2)
  expect(navigation.has('/parley')).toBe(true)
})
