import { beforeEach, expect, test, vi } from 'vitest'
import type { Envelope, MiniAppHost } from '../host/MiniAppHost'
import { startHost } from '../host/testHost'
import { tabControllerFor } from './tabControllers'

let host: MiniAppHost
let said: Envelope[]
let say: (type: string, message: unknown) => Promise<void>
beforeEach(async () => ({ host, said, say } = await startHost()))

test('the script is told of every change of its text, also of its own changes', async () => {
  const command = (method: string, params?: object) =>
    say('text_editing_controller', { method, hashCode: 4, params })
  await command('constructor', { text: 'Chào' })
  await command('addTextFieldListener', { textFieldHashCode: 9 })
  await command('setText', { text: 'Chào bạn' })
  await command('setsSlection', { baseOffset: 7, extentOffset: 2, isDirectional: true })
  await command('setText', { text: 7 })
  host.controllers.texts.of(9)?.changed({ text: 'Chào' })
  const values = said.slice(1).map(({ message }) => (message as { params: object }).params)
  expect(values).toMatchObject([
    { text: 'Chào bạn', selectionBase: -1, selectionAffinity: 'TextAffinity.downstream' },
    { selectionBase: 7, selectionExtent: 2, selectionIsDirectional: true },
    { text: 'Chào', selectionBase: 7 },
  ])
})

test('the script moves the focus of the field that is drawn', async () => {
  const settings = { skipTraversal: false, canRequestFocus: true, descendantsAreFocusable: true }
  const command = (method: string, params?: object) => say('focus_node', { method, hashCode: 5, params })
  await command('constructor', { ...settings, skipTraversal: undefined })
  expect(host.controllers.focusNodes.objects.size).toBe(0)
  await command('constructor', settings)
  await command('addTextFieldListener', { focusNodeHashCode: 9 })
  const field = { focus: vi.fn(), blur: vi.fn() }
  Object.assign(host.controllers.focusNodes.of(9) ?? {}, { field })
  await command('requestFocus')
  await command('unfocus')
  expect([field.focus, field.blur].map((call) => call.mock.calls.length)).toEqual([1, 1])
})

test('a row of tabs and its pages share a controller, which is made when the first of them asks', async () => {
  const command = (method: string, params: object) => say('tab_controller', { method, hashCode: 6, params })
  const settings = { length: 3, animationDuration: '0:00:00.250000', initialIndex: 1 }
  for (const tabHashCode of [20, 21]) await command('addTabListener', { tabHashCode, ...settings })
  await command('animateTo', { value: 2 })
  const tabs = tabControllerFor(host.controllers, 20)
  expect(tabs?.state).toEqual({ index: 1, duration: 0 })
  expect(tabControllerFor(host.controllers, 21)).toBe(tabs)
  await command('animateTo', { value: 2 })
  expect(tabs?.state).toEqual({ index: 2, duration: 250 })
  await command('setIndex', { value: 0 })
  expect(tabs?.state).toEqual({ index: 0, duration: 0 })
  expect(tabControllerFor(host.controllers, 22)).toBeUndefined()
  // A page that is closing still shows its tab. The next page may have a controller with the same `hashCode`.
  await command('dispose', {})
  expect(tabControllerFor(host.controllers, 20)).toBe(tabs)
  await command('addTabListener', { tabHashCode: 20, ...settings })
  expect(tabControllerFor(host.controllers, 20)?.state.index).toBe(1)
})
