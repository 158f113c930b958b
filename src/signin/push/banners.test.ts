import { beforeEach, expect, test, vi } from 'vitest'
import { UserInfo } from '../../models/UserInfo'
import { LocalNotificationService } from '../../platform/LocalNotificationService'
import { registry } from '../../state/ServiceRegistry'
import { SessionStore } from '../../state/Session'
import { forgetBanner, showBanner, showWaitingBanners, withdrawBanners } from './banners'

vi.mock('../../ui_kit/texts/LanguageController', () => ({ translate: (key: string) => key }))

const onScreen = new Set<{ readonly text: string }>()
const shown = () => [...onScreen].map(({ text }) => text)

const notifications = new LocalNotificationService()
notifications.init({
  show({ text }) {
    const banner = { text }
    onScreen.add(banner)
    return () => onScreen.delete(banner)
  },
  tapped: () => {},
})
registry.singleton(LocalNotificationService, notifications)

const signIn = (employeeId: number) =>
  Object.assign(SessionStore.begin(), { user: new UserInfo({ employeeId }), loginScreenShowing: false })

const arrive = (receiver: Parameters<typeof showBanner>[1], text: string) =>
  showBanner({ title: 'Nhiệm vụ mới', text, payload: text }, receiver)

/** Taps the latest banner with this text, which removes it. */
function tap(text: string) {
  const banner = [...onScreen].findLast((each) => each.text === text)
  if (banner) onScreen.delete(banner)
  forgetBanner(text)
}

beforeEach(() => onScreen.clear())

test('a signed-in person reads what is meant for them or for everybody', () => {
  signIn(1001)
  arrive(1001, 'mine')
  arrive(1002, 'of somebody else')
  arrive('everybody', 'for all')
  expect(shown()).toEqual(['mine', 'for all'])
})

test.each([
  ['nobody is signed in', () => SessionStore.begin()],
  ['the session has expired', () => Object.assign(signIn(1001), { isExpired: true })],
])('while %s, one banner says that messages wait, and they appear after the sign-in', (_, begin) => {
  begin()
  arrive(1001, 'first')
  arrive(1002, 'of somebody else')
  arrive(1001, 'tapped')
  arrive(1001, 'last')
  expect(shown()).toEqual(['message_waits'])
  forgetBanner('tapped')
  signIn(1001)
  showWaitingBanners()
  expect(shown()).toEqual(['first', 'last'])
})

test('banners are hidden when the session expires, and return after the next sign-in', () => {
  const session = signIn(1001)
  arrive(1001, 'first')
  arrive(1001, 'closed')
  arrive(1001, 'last')
  tap('closed')
  session.isExpired = true
  withdrawBanners()
  expect(shown()).toEqual(['message_waits'])
  signIn(1001)
  showWaitingBanners()
  expect(shown()).toEqual(['first', 'last'])
})

test('the next person does not see the banners of the person before, even if they were for everybody', () => {
  const session = signIn(1001)
  arrive('everybody', 'first')
  session.isExpired = true
  withdrawBanners()
  signIn(1002)
  showWaitingBanners()
  expect(shown()).toEqual([])
})

test('of two equal banners, the one that was not tapped also closes with the session', () => {
  signIn(1001)
  arrive(1001, 'twice')
  arrive(1001, 'twice')
  tap('twice')
  expect(shown()).toEqual(['twice'])
  SessionStore.begin()
  expect(shown()).toEqual([])
})
