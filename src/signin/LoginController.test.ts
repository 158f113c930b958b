import { beforeEach, expect, test, vi } from 'vitest'
import { Analytics } from '../platform/Analytics'
import { Logger } from '../platform/Logger'
import { SignInRefused } from '../services/auth/SignInRefused'
import { LateAnswer } from '../state/LateAnswer'
import { registry } from '../state/ServiceRegistry'
import { LoginController, type LoginOutcome } from './LoginController'

vi.mock('../ui_kit/texts/LanguageController', () => ({ translate: (key: string) => key }))

const logged = vi.fn(async () => {})
registry.singleton(Analytics, new Analytics({ logEvent: logged }))

const signIn = vi.fn(async () => {})
let login: LoginController
let outcomes: LoginOutcome[]

beforeEach(() => {
  vi.clearAllMocks()
  vi.spyOn(Logger, 'info').mockReturnValue()
  vi.stubGlobal('navigator', { onLine: true })
  login = new LoginController({ userName: ' Anna.B ', password: 'x' }, signIn)
  outcomes = []
  login.onNotice((outcome) => outcomes.push(outcome))
})

test.each([
  ['', '', { userNameMissing: true, passwordMissing: true }],
  ['', 'x', { userNameMissing: true, passwordMissing: false }],
  [' ', '', { userNameMissing: false, passwordMissing: true }],
])('with name "%s" and password "%s" nothing is sent', async (userName, password, missing) => {
  login.userNameChanged(userName)
  login.passwordChanged(password)
  await login.loginSubmitted()
  expect(login.state).toMatchObject(missing)
  expect(signIn).not.toHaveBeenCalled()
})

test('without a connection the form is not sent', async () => {
  vi.stubGlobal('navigator', { onLine: false })
  await login.loginSubmitted()
  expect(signIn).not.toHaveBeenCalled()
  expect(outcomes).toEqual([{ notice: 'error_connect_internet' }])
})

test('two quick presses sign in once, with what was typed', async () => {
  const answer = new LateAnswer<void>()
  signIn.mockReturnValueOnce(answer.promise)
  const presses = [login.loginSubmitted(), login.loginSubmitted()]
  answer.resolve()
  await Promise.all(presses)
  expect(signIn).toHaveBeenCalledExactlyOnceWith({ userName: ' Anna.B ', password: 'x' })
  expect(outcomes).toEqual(['done'])
})

test.each([
  [new SignInRefused('403'), '403', [], 'fail - 403'],
  [new SignInRefused('500'), '', [{ notice: 'error_connect_keycloak' }], 'fail - timeout'],
  [new SignInRefused('999', 'Khoa'), '', [{ toast: 'Khoa (999)' }], 'fail - timeout'],
  // The name and the password were right, but a later service refused.
  [new SignInRefused('403', ''), '', [{ toast: 'error_unknown (403)' }], 'fail - timeout'],
  [new Error('Cannot object'), '', [{ notice: 'error_connect_keycloak' }], 'fail - timeout'],
])('after "%s" the form keeps its input, and can be sent again', async (error, errorCode, told, status) => {
  signIn.mockRejectedValueOnce(error)
  await login.loginSubmitted()
  expect(login.state).toMatchObject({ userName: ' Anna.B ', password: 'x', errorCode })
  expect(outcomes).toEqual(told)
  expect(logged).toHaveBeenCalledWith('login', { username: '', status })
  login.passwordChanged('y')
  expect(login.state.errorCode).toBe('')
  await login.loginSubmitted()
  expect(outcomes.at(-1)).toBe('done')
})
