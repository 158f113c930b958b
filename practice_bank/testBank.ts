import { afterAll, afterEach, beforeAll, expect, vi } from 'vitest'
import { registerServices } from '../src/app/registrations'
import { readEnv } from '../src/platform/configuration'
import { Logger } from '../src/platform/Logger'
import { signIn } from '../src/signin/signIn'
import { SessionStore } from '../src/state/Session'
import { toasts } from '../src/ui_kit/toasts/toasts'
import { configurationText } from '../tooling/configuration'
import { contentOf } from '../tooling/miniProgramPackages'
import { practicePassword } from './data/practicePeople'
import { doorTo } from './doorTo'
import { startPracticeBank } from './server'

/**
 * Starts a practice bank for a test file that needs no browser. After each test the bank returns to its first state,
 * and nobody is signed in.
 *
 *   const bank = startTestBank()
 *   test('…', async () => {
 *     await bank.signIn('anna.b')
 *     await new EmployeeRepository().searchEmployees(…)
 */
export function startTestBank() {
  let bank: Awaited<ReturnType<typeof startPracticeBank>>

  const door = doorTo(() => bank)

  beforeAll(async () => {
    bank = await startPracticeBank({ now: '2024-03-05T09:00', delay: 0 })
    readEnv(configurationText(bank.settings))
    registerServices()
    vi.stubGlobal('navigator', { userAgent: 'Node' })
    vi.stubGlobal('fetch', fetchAsPage)
    vi.spyOn(Logger, 'info').mockReturnValue()
    vi.spyOn(Logger, 'error').mockReturnValue()
    vi.spyOn(toasts, 'show')
  })
  afterEach(async () => {
    vi.mocked(toasts.show).mockClear()
    SessionStore.begin()
    await door.reset()
  })
  afterAll(() => bank.close())

  return {
    ...door,
    get origin() {
      return bank.origin
    },
    /** The messages of all toasts since the test began, the latest last. Some may have left the screen by now. */
    toasts: () => vi.mocked(toasts.show).mock.calls.map(([{ message }]) => message),

    signIn: async (userName: string, password = practicePassword) => {
      await signIn({ userName, password })
      // Wait for the calls that follow a sign-in. Otherwise they would arrive in the middle of the test.
      const arrived = async () => (await door.requests()).map(({ path }) => path)
      await expect
        .poll(arrived)
        .toEqual(
          expect.arrayContaining(['notification/v1.0/update-user-device', 'vhr-org/v1.0/search-by-name']),
        )
      return SessionStore.current
    },
  }
}

const fetchOutside = globalThis.fetch

/** The application loads its own files by relative paths, which Node can't fetch. */
const fetchAsPage: typeof fetch = async (address, options) =>
  `${address}`.startsWith('assets/')
    ? new Response(await contentOf(`${address}`))
    : fetchOutside(address, options)
