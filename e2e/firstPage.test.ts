import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

const userName = 'Tên đăng nhập'

/**
 * Reloads the page, but holds back a part of the application. The returned function lets the part arrive (true) or fail
 * (false).
 */
async function openWithoutApplication(page: Page, part = 'assets/start-*.js') {
  let settle = (_comes: boolean) => {}
  const outcome = new Promise<boolean>((resolve) => {
    settle = resolve
  })
  await page.route(`**/${part}`, async (route) => ((await outcome) ? route.continue() : route.abort()))
  await page.reload()
  return settle
}

test('people can fill in the form and send it before the application has loaded', async () => {
  const page = await app.open()
  const settle = await openWithoutApplication(page)
  await signIn(page, 'thuy.vu')
  expect(await app.requests('public/auth/v1.0/login')).toEqual([])
  settle(true)
  await page.getByPlaceholder(userName).waitFor({ state: 'detached' })
  expect(await app.requests('public/auth/v1.0/login')).toHaveLength(1)
})

test('typing goes on while the application takes the page over', async () => {
  const page = await app.open()
  const settle = await openWithoutApplication(page)
  const button = page.getByRole('button', { name: 'Đăng nhập' })
  const place = await button.boundingBox()
  await page.getByPlaceholder(userName).pressSequentially('thuy')
  // Enter is pressed before the application has loaded. Further typing cancels this sign-in.
  await page.keyboard.press('Enter')
  // The keyboard on the screen makes the page smaller.
  await page.setViewportSize({ width: 390, height: 480 })
  settle(true)
  await page.keyboard.type('.vu.thi.anh', { delay: 50 })
  await page.getByText('Phiên bản').waitFor()
  await page.keyboard.type('!')
  expect(await page.getByPlaceholder(userName).inputValue()).toBe('thuy.vu.thi.anh!')
  expect((await button.boundingBox())?.height).toBe(place?.height)
  expect(await page.getByRole('alert').count()).toBe(0)
  await page.keyboard.press('Enter')
  expect(await page.getByRole('alert').allTextContents()).toEqual(['Vui lòng nhập mật khẩu'])
})

test('a password manager in the form takes nothing away that was typed', async () => {
  const page = await app.open()
  await page.addInitScript(putButtonsInForm)
  const settle = await openWithoutApplication(page)
  await page.getByPlaceholder(userName).pressSequentially('thuy')
  settle(true)
  await page.getByText('Phiên bản').waitFor()
  await page.keyboard.type('.vu')
  expect(await page.getByPlaceholder(userName).inputValue()).toBe('thuy.vu')
  expect(await page.locator('password-manager').count()).toBe(2)
})

/** Puts a button before each field, like a password manager, and puts it back when it is removed. */
function putButtonsInForm() {
  const put = () => {
    for (const field of document.querySelectorAll('input')) {
      const hasButton = field.previousElementSibling?.localName === 'password-manager'
      if (!hasButton) field.before(document.createElement('password-manager'))
    }
  }
  new MutationObserver(put).observe(document, { subtree: true, childList: true })
}

test('language and name are those of the last time, and the language can be changed at once', async () => {
  const page = await app.open()
  await page.evaluate(() => {
    localStorage.setItem('isVi', 'false')
    localStorage.setItem('accountNearest', 'anna.b')
  })
  const settle = await openWithoutApplication(page)
  expect(await page.getByPlaceholder('User name').inputValue()).toBe('anna.b')
  await page.getByRole('button', { name: 'VI' }).click()
  await page.getByRole('button', { name: 'Sign in' }).click()
  settle(true)
  await page.getByText('Vui lòng nhập mật khẩu').waitFor()
  expect(await page.getByPlaceholder(userName).inputValue()).toBe('anna.b')
})

test('the text has the size that people have set, even before the application has loaded', async () => {
  const page = await app.open()
  const button = page.getByRole('button', { name: 'Đăng nhập' })
  const letters = () => button.evaluate((element) => Number.parseFloat(getComputedStyle(element).fontSize))
  const usual = await letters()
  const device = await page.context().newCDPSession(page)
  await device.send('Emulation.setEmulatedOSTextScale', { scale: 1.5 })
  const settle = await openWithoutApplication(page)
  expect(await letters()).toBeCloseTo(1.5 * usual)
  settle(true)
  await page.getByText('Phiên bản').waitFor()
  expect(await letters()).toBeCloseTo(1.5 * usual)
  const widths = await page.evaluate(() =>
    [...document.querySelectorAll('form *')].map((element) => element.getBoundingClientRect().right),
  )
  expect(Math.max(...widths)).toBeLessThan(390)
})

test('a phone that has been turned meanwhile shows the page upright', async () => {
  const page = await app.open()
  const settle = await openWithoutApplication(page)
  await page.setViewportSize({ width: 844, height: 390 })
  settle(true)
  await page.locator('[data-turns]').getByText('Phiên bản').waitFor()
})

const silence = () => new Promise<void>(() => {})

test.each([
  ['assets/start-*.js', 'is lost', (route: Route) => route.abort()],
  ['assets/start-*.js', 'never comes', silence],
  ['lib/configuration/.env', 'is refused for a moment', (route: Route) => route.fulfill({ status: 503 })],
  ['lib/configuration/.env', 'never comes', silence],
  ['assets/languages/vi.json', 'is refused for a moment', (route: Route) => route.fulfill({ status: 503 })],
  [
    'assets/languages/vi.json',
    'is a page of the network',
    (route: Route) => route.fulfill({ contentType: 'text/html', body: '<p>Welcome</p>' }),
  ],
])('when %s %s, a press reloads the page', async (part, _, answer) => {
  for (const isUpright of [false, true]) {
    const page = await app.open({ size: isUpright ? 'tablet' : 'phone' })
    // On a tablet that is held upright, the application starts with an empty page.
    if (isUpright) await page.setViewportSize({ width: 834, height: 1194 })
    if (answer === silence) await page.addInitScript(hurry)
    await page.route(`**/${part}`, answer)
    await page.reload()
    await expect.poll(() => app.errors.splice(0)).not.toEqual([])
    await page.unroute(`**/${part}`)
    await page.getByRole('button', { name: 'Đăng nhập' }).click()
    await page.getByText('Phiên bản').waitFor()
    // With the shortened time limit, other parts may be late, too, and cause errors on a busy machine.
    if (answer === silence) app.errors.length = 0
  }
})

/** Shortens the time limit of the next page from half a minute to a few seconds. Later pages have the usual one. */
function hurry() {
  if (sessionStorage.getItem('hurried')) return
  sessionStorage.setItem('hurried', 'yes')
  const { setTimeout } = window
  const { timeout } = AbortSignal
  const soon = (milliseconds = 0) => (milliseconds < 30_000 ? milliseconds : 4000)
  window.setTimeout = ((run: TimerHandler, time?: number) => setTimeout(run, soon(time))) as typeof setTimeout
  AbortSignal.timeout = (time) => timeout.call(AbortSignal, soon(time))
}
