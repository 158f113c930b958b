import { expect, test, vi } from 'vitest'
import { drafts } from '../state/drafts'
import { SessionStore } from '../state/Session'
import { navigation } from '../ui_kit/navigator/NavigationService'
import { signedInElsewhere } from './performLogout'

const signIn = (userName: string) =>
  Object.assign(SessionStore.begin(), { userName, loginScreenShowing: false })

test.each([
  { account: 'anna.b', leaves: false, kept: 'Đồng ý' },
  { account: 'thuy.vu', leaves: true, kept: undefined },
  { account: '', leaves: true, kept: undefined },
])('if another tab reports "$account", the draft of anna.b is $kept', ({ account, leaves, kept }) => {
  const left = vi.spyOn(navigation, 'resetTo').mockReset().mockResolvedValue()
  for (const isLoginPage of [false, true]) {
    const session = signIn('Anna.B')
    drafts().set('opinion', 'Đồng ý')
    session.isExpired = true
    if (isLoginPage) SessionStore.begin()
    signedInElsewhere(account)
    expect(left).toHaveBeenCalledTimes(leaves ? 1 : 0)
    signIn('anna.b')
    expect(drafts().get('opinion')).toBe(kept)
  }
})
