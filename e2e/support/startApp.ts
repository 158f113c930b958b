import { type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, expect, inject } from 'vitest'
import { doorTo } from '../../practice_bank/doorTo.ts'
import { startPracticeBank } from '../../practice_bank/server.ts'
import { serveBuild } from '../../tooling/serveBuild.ts'
import { signIn } from './signIn.ts'
import { takePicture } from './takePicture.ts'
import { recordToasts } from './toastsOf.ts'

/**
 * Starts the application with a practice bank of its own, for one test file:
 *
 *   const app = await startApp({ now: '2024-03-05T09:00' })
 *   test('a push message shows', async () => {
 *     const page = await app.open({ as: 'anna.b', size: 'tablet' })
 *     await app.push({ title: 'Họp' })
 *     await page.getByText('Họp').waitFor()
 *   })
 *
 * After each test, its pages are closed and the bank returns to its first state. `goOn` keeps the page and the state
 * for the next test. A test also fails if a page throws an error or writes one to its console. It then saves pictures
 * of its pages in output/.
 */
export async function startApp({ now, build = inject('build'), ...usual }: Settings = {}) {
  const bank = await startPracticeBank({ now })
  const server = await serveBuild(build, { bank, now })
  const browser = await chromium.launch({ executablePath: inject('chromium') })
  const contexts: BrowserContext[] = []
  /** The page that the present test shares with the next one, and how it was opened. */
  let shared: { readonly page: Page; readonly settings: string; isInUse: boolean } | null = null

  /** The errors on the pages of the present test. A test that expects an error removes it. */
  const errors: string[] = []

  const app = {
    ...doorTo(() => bank),

    errors,

    /** Opens a page in a new browser, which has nothing stored. */
    async open(given: PageSettings = {}) {
      const { as, size = 'phone', path = '' } = { ...usual, ...given }
      const context = await browser.newContext({ ...sizes[size], locale: 'vi-VN' })
      contexts.push(context)
      // This limit is shorter than that of the test, so that the failure tells what was missing.
      context.setDefaultTimeout(20_000)
      await recordToasts(context)
      const page = await context.newPage()
      page.on('pageerror', (error) => errors.push(error.stack || error.message))
      page.on('console', (message) => {
        const isAnswer = message.text().startsWith('Failed to load resource')
        if (message.type() === 'error' && !isAnswer) errors.push(message.text())
      })
      page.goBack = () => page.evaluate(stepBack)
      await page.goto(`${server.origin}/${path}`)
      if (as) {
        await signIn(page, as)
        await page.getByPlaceholder('Mật khẩu').waitFor({ state: 'detached' })
      }
      return page
    },

    /**
     * Lets several tests share one sign-in. Returns the page of the previous test, and leaves the page and the bank as
     * they are. If that test has failed or had other settings, this opens a new page. So each test must begin with this
     * call, open the screen that it needs, and sign nobody out.
     */
    async goOn(given: PageSettings = {}) {
      const settings = JSON.stringify({ ...usual, ...given })
      if (shared?.settings !== settings) {
        if (shared) await startAnew()
        shared = { page: await app.open(given), settings, isInUse: true }
      }
      shared.isInUse = true
      return shared.page
    },
  }

  async function startAnew() {
    shared = null
    await Promise.all(contexts.splice(0).map((context) => context.close()))
    await app.reset()
  }

  afterEach(async ({ task }) => {
    const hasFailed = task.result?.state === 'fail' || errors.length > 0
    if (hasFailed) {
      const pages = contexts.flatMap((context) => context.pages())
      await Promise.allSettled(pages.map((page) => takePicture(page)))
    }
    if (shared?.isInUse && !hasFailed) {
      shared.isInUse = false
      await app.forget()
    } else await startAnew()
    expect(errors.splice(0), 'errors on the page').toEqual([])
  })

  afterAll(async () => {
    await browser.close()
    server.close()
    await bank.close()
  })

  return app
}

/**
 * Goes back one step, like the back button of a phone. Playwright's `goBack` names a certain entry of the history, and
 * does nothing if the application is just moving there.
 */
const stepBack = () =>
  new Promise<null>((resolve) => {
    window.addEventListener('popstate', () => resolve(null), { once: true })
    history.back()
  })

/** The settings of `startApp` are the defaults for every page. */
interface Settings extends PageSettings {
  /** The time on the clocks of bank and page at the start, an ISO date-time in Vietnam. */
  now?: string
  /** The folder of a build. By default this is the practice build, which all test files share. */
  build?: string
}

interface PageSettings {
  /** The user name of a practice person, who is signed in. */
  as?: string
  size?: Size
  /** The path of a page in dev/, or a query. */
  path?: string
}

export type Size = keyof typeof sizes

export const sizes = {
  phone: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true },
  tablet: { viewport: { width: 1194, height: 834 }, hasTouch: true },
}
