import { type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, expect, inject } from 'vitest'
import { doorTo } from '../../practice_bank/doorTo.ts'
import { startPracticeBank } from '../../practice_bank/server.ts'
import { serveBuild } from '../../tooling/serveBuild.ts'
import { signIn } from './signIn.ts'
import { takePicture } from './takePicture.ts'
import { recordToasts } from './toastsOf.ts'

/**
 * The application with a practice bank of its own, for one test file:
 *
 *   const app = await startApp({ now: '2024-03-05T09:00' })
 *   test('a push message shows', async () => {
 *     const page = await app.open({ as: 'anna.b', size: 'tablet' })
 *     await app.push({ title: 'Họp' })
 *     await page.getByText('Họp').waitFor()
 *   })
 *
 * After each test its pages are closed and the bank is in its first state again; `goOn` keeps both for the next one.
 * A test also fails by an error that a page threw or wrote to its console, and leaves pictures of its pages in
 * output/.
 */
export async function startApp({ now, build = inject('build'), ...usual }: Settings = {}) {
  const bank = await startPracticeBank({ now })
  const server = await serveBuild(build, { bank, now })
  const browser = await chromium.launch({ executablePath: inject('chromium') })
  const contexts: BrowserContext[] = []
  /** The page that the present test shares with the next one, and how it was opened. */
  let shared: { readonly page: Page; readonly settings: string; isInUse: boolean } | null = null

  /** What went wrong on the pages of the present test. One that expects an error takes it out. */
  const errors: string[] = []

  const app = {
    ...doorTo(() => bank),

    errors,

    /** A page in a browser of its own: nothing is stored in it. */
    async open(given: PageSettings = {}) {
      const { as, size = 'phone', path = '' } = { ...usual, ...given }
      const context = await browser.newContext({ ...sizes[size], locale: 'vi-VN' })
      contexts.push(context)
      // Before the test's own time ends, so that the failure names what was waited for.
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
     * One sign-in for several tests: gives the page of the test before, as it was left there, with the bank as it was
     * left. After a failure, or when that test had another page, it opens a new one. So each test begins with it,
     * goes where it wants to be, and signs nobody out.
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
 * As a phone's own button: one step from wherever the browser is being led. Playwright's names the entry to go to, and
 * the step is lost when the application has just led there.
 */
const stepBack = () =>
  new Promise<null>((resolve) => {
    window.addEventListener('popstate', () => resolve(null), { once: true })
    history.back()
  })

/** Those given to `startApp` hold for every page that isn't opened with others. */
interface Settings extends PageSettings {
  /** What the clocks of bank and page show at the start, an ISO date-time in Vietnam. */
  now?: string
  /** The folder of another build. */
  build?: string
}

interface PageSettings {
  /** The user name of a practice person, who is signed in. */
  as?: string
  /** A phone unless told otherwise. */
  size?: Size
  /** Of a page in dev/, or with a query. */
  path?: string
}

type Size = keyof typeof sizes

const sizes = {
  phone: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true },
  tablet: { viewport: { width: 1194, height: 834 }, hasTouch: true },
}
