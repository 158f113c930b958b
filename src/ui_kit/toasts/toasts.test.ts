import { beforeEach, expect, test, vi } from 'vitest'
import { SessionStore } from '../../state/Session'
import { showErrorToast, showStatusToast, showToast, toasts } from './toasts'

beforeEach(() => {
  vi.useFakeTimers()
  return () => {
    vi.runAllTimers()
    toasts.closeAll()
    vi.runAllTimers()
  }
})

const messages = () => toasts.state.toasts.filter((toast) => !toast.isLeaving).map((toast) => toast.message)

test('a success disappears after 2 seconds, an error stays until it is closed', () => {
  showStatusToast('error', 'not sent')
  showStatusToast('success', 'saved')
  vi.advanceTimersByTime(1999)
  expect(messages()).toEqual(['saved', 'not sent'])
  vi.advanceTimersByTime(1)
  expect(messages()).toEqual(['not sent'])
  vi.advanceTimersByTime(3_600_000)
  expect(messages()).toEqual(['not sent'])
  toasts.close()
  vi.advanceTimersByTime(200)
  expect(toasts.state.toasts).toEqual([])
})

test("a toast's time stands still while the page can't be seen", () => {
  const page = Object.assign(new EventTarget(), { hidden: false })
  const turn = (hidden: boolean) =>
    Object.assign(page, { hidden }).dispatchEvent(new Event('visibilitychange'))
  vi.stubGlobal('document', page)
  showStatusToast('success', 'signed')
  vi.advanceTimersByTime(1500)
  turn(true)
  showStatusToast('success', 'signed too')
  vi.advanceTimersByTime(3_600_000)
  expect(messages()).toEqual(['signed too', 'signed'])
  turn(false)
  vi.advanceTimersByTime(499)
  expect(messages()).toEqual(['signed too', 'signed'])
  vi.advanceTimersByTime(1)
  expect(messages()).toEqual(['signed too'])
  vi.advanceTimersByTime(1500)
  expect(messages()).toEqual([])
  vi.unstubAllGlobals()
})

test('when the latest toast closes, the one before keeps its remaining time', () => {
  showErrorToast('choose somebody')
  vi.advanceTimersByTime(1000)
  showToast('copied')
  toasts.close()
  expect(messages()).toEqual(['choose somebody'])
  vi.advanceTimersByTime(2499)
  expect(messages()).toEqual(['choose somebody'])
  vi.advanceTimersByTime(1)
  expect(messages()).toEqual([])
})

test("the second tap of a double tap doesn't close the toast that the first one has opened", () => {
  showErrorToast('choose somebody')
  vi.advanceTimersByTime(1000)
  showToast('copied')
  vi.advanceTimersByTime(249)
  toasts.tappedBeside()
  expect(messages()).toEqual(['copied', 'choose somebody'])
  vi.advanceTimersByTime(1)
  toasts.tappedBeside()
  expect(messages()).toEqual(['choose somebody'])
})

test('a toast that a double tap has spared closes when that tap starts something, but not after a later one', () => {
  showStatusToast('error', 'not sent')
  toasts.tappedBeside()
  showStatusToast('error', 'not loaded')
  vi.advanceTimersByTime(250)
  toasts.tappedBeside()
  toasts.closeSpared()
  expect(messages()).toEqual(['not sent'])
  showStatusToast('error', 'refused')
  toasts.tappedBeside()
  toasts.closeSpared()
  expect(messages()).toEqual(['not sent'])
})

test('toasts close with their session, and an expired session shows no failures', () => {
  Object.assign(SessionStore.begin(), { loginScreenShowing: false, isExpired: true })
  showStatusToast('error', 'not loaded')
  showStatusToast('success', 'signed')
  expect(messages()).toEqual(['signed'])
  SessionStore.begin()
  expect(messages()).toEqual([])
})

test('a toast replaces one with the same message, and stays for its whole time', () => {
  for (let part = 0; part < 5; part++) showStatusToast('error', 'not loaded')
  showStatusToast('success', 'saved')
  vi.advanceTimersByTime(1500)
  showStatusToast('success', 'saved')
  expect(messages()).toEqual(['saved', 'not loaded'])
  vi.advanceTimersByTime(1999)
  expect(messages()).toEqual(['saved', 'not loaded'])
  vi.advanceTimersByTime(1)
  expect(messages()).toEqual(['not loaded'])

  const message = { look: 'notification', message: 'Văn bản mới', onOpen: () => {} } as const
  for (let document = 0; document < 2; document++) toasts.show(message)
  expect(messages()).toHaveLength(3)
})
