import { expect, test, vi } from 'vitest'
import { SessionStore } from '../../state/Session'
import { LoadingOverlay } from './LoadingOverlay'
import { whileBusy } from './whileBusy'

test.each([
  ['has ended, the busy sign disappears, and the caller never continues', false, 0],
  ['begins, the sign-in continues', true, 1],
])('when a session %s', async (_, loginScreenShowing, followed) => {
  SessionStore.begin().loginScreenShowing = loginScreenShowing
  const follow = vi.fn()
  let answer = () => {}
  const call = () => new Promise<void>((resolve) => (answer = resolve))
  // Two nested calls, as when a screen waits for several things.
  void whileBusy(() => whileBusy(call)).then(follow, follow)
  SessionStore.begin()
  await vi.waitFor(() => expect(LoadingOverlay.isBusy).toBe(loginScreenShowing))
  answer()
  await vi.waitFor(() => expect(LoadingOverlay.isBusy).toBe(false))
  await new Promise((resolve) => setTimeout(resolve))
  expect(follow).toHaveBeenCalledTimes(followed)
})
