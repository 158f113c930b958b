import { expect, test, vi } from 'vitest'
import { LateAnswer } from '../state/LateAnswer'
import { SessionStore } from '../state/Session'
import { whileBusy } from '../ui_kit/busy/whileBusy'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { showStatusToast, toasts } from '../ui_kit/toasts/toasts'
import { showExpiredSession } from './expiredSession'

test('people who wait for a call are told once, and only after the call has ended', async () => {
  const open = vi.spyOn(navigation, 'openPage').mockResolvedValue(undefined)
  SessionStore.begin().loginScreenShowing = false
  showStatusToast('error', 'Chưa gửi: 7 - Tờ trình')
  const answer = new LateAnswer<void>()
  const call = whileBusy(() => answer.promise)
  const told = [showExpiredSession(), showExpiredSession()]
  expect(SessionStore.current.isOpen).toBe(false)
  expect(toasts.state.toasts.every(({ isLeaving }) => isLeaving)).toBe(true)
  await new Promise((resolve) => setTimeout(resolve, 150))
  // So far only the empty page has opened, which covers the others.
  expect(open).toHaveBeenCalledOnce()
  answer.resolve()
  await Promise.all([call, ...told])
  expect(open).toHaveBeenCalledTimes(2)
})
