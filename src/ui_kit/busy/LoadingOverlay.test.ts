import { beforeEach, expect, test, vi } from 'vitest'
import { LoadingOverlayController } from './LoadingOverlay'

beforeEach(() => {
  vi.useFakeTimers()
})

test('one hide ends all shows, those of the next half second too', () => {
  const overlay = new LoadingOverlayController()
  overlay.show('sending')
  overlay.show()
  overlay.hide()
  vi.advanceTimersByTime(499)
  overlay.show('again')
  expect(overlay.state.message).toBe('again')
  vi.advanceTimersByTime(1)
  expect(overlay.state.message).toBeNull()
})
