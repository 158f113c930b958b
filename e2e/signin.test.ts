import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { practicePassword } from '../practice_bank/data/practicePeople.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { signIn } from './support/signIn.ts'
import { signOut } from './support/signOut.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

const login = 'public/auth/v1.0/login'

/** Goes home first, because people with something to sign begin at their signing lists. */
async function openHomeOf(page: Page, name: string) {
  await button(page, 'Trang chủ').click()
  await page.getByRole('heading', { name }).waitFor()
}

test('an empty form says what is missing, and the language stays as chosen', async () => {
  const page = await app.open()
  await button(page, 'Đăng nhập').click()
  expect(await page.getByRole('alert').allInnerTexts()).toEqual([
    'Vui lòng nhập tên đăng nhập',
    'Vui lòng nhập mật khẩu',
  ])
  await expectAccessible(page)
  await button(page, 'ENG').click()
  await button(page, 'Sign in').waitFor()
  await page.reload()
  await button(page, 'Sign in').waitFor()
  expect(await app.requests(login)).toEqual([])
})

test('two quick presses sign in once, with no way back, and the name is there next time', async () => {
  const page = await app.open()
  await page.getByPlaceholder('Tên đăng nhập').fill(' Anna.B ')
  await page.getByPlaceholder('Mật khẩu').fill(practicePassword)
  await button(page, 'Đăng nhập').dblclick()
  await openHomeOf(page, 'Bạch An Na')
  expect(await app.requests(login)).toHaveLength(1)
  await expectAccessible(page)
  await expect.poll(() => page.evaluate(() => history.state)).toBeNull()
  await page.reload()
  await expect.poll(() => page.getByPlaceholder('Tên đăng nhập').inputValue()).toBe('anna.b')
})

test('a refusal leaves the form as it was, and the next press tries again', async () => {
  const page = await app.open()
  await app.replies({ path: login, status: 500, reply: { errorCode: '403' } })
  await signIn(page, 'anna.b')
  const rejection = page.getByRole('alert')
  await expect.poll(() => rejection.innerText()).toMatch(/\(403\)$/)
  await page.getByPlaceholder('Mật khẩu').click()
  await page.keyboard.type('x')
  await expect.poll(() => rejection.count()).toBe(0)
  await page.keyboard.press('Backspace')

  await app.replies({ path: login, status: 500, reply: { errorCode: 'ABC' } })
  await page.keyboard.press('Enter')
  const notice = page.getByRole('dialog')
  await notice.getByText('Không kết nối được với hệ thống đăng nhập').waitFor()
  await expectAccessible(page)
  await page.keyboard.press('Escape')
  await expect.poll(() => page.locator(':focus').getAttribute('placeholder')).toBe('Mật khẩu')

  await app.replies({ path: 'user/v4.0/info', reply: { errorCode: '999', message: 'Khoa' } })
  await button(page, 'Đăng nhập').click()
  await page.getByText('Khoa (999)').waitFor()
  expect((await app.requests()).at(-1)?.path).toBe('user/v4.0/info')
  await button(page, 'Đăng nhập').click()
  await openHomeOf(page, 'Bạch An Na')
})

test('a script that has failed to load comes at the next press', async () => {
  const page = await app.open()
  await page.getByText('Phiên bản').waitFor()
  const lost = new Set<string>()
  await page.route('**/assets/*.js', (route) => {
    lost.add(route.request().resourceType())
    return route.abort()
  })
  await signIn(page, 'anna.b')
  await button(page, 'Đồng ý').click()
  // Scripts are requested with `fetch`, because a browser may never load a script again that has failed.
  expect([...lost]).toEqual(['fetch'])
  await page.unroute('**/assets/*.js')
  await button(page, 'Đăng nhập').click()
  await openHomeOf(page, 'Bạch An Na')
})

test('a sign-in that fails half-way leaves no token behind', async () => {
  const page = await app.open()
  await app.replies({ path: 'category/v1.0/find-by-type-code', reply: { errorCode: '1' } })
  await signIn(page, 'anna.b')
  await button(page, 'Đồng ý').click()
  const before = await app.requests()
  const { authorization } = before.at(-1)?.headers ?? {}
  await button(page, 'Đăng nhập').click()
  await openHomeOf(page, 'Bạch An Na')
  const later = (await app.requests()).slice(before.length)
  expect(later.filter(({ headers }) => headers.authorization === authorization)).toEqual([])
})

test('without permission for notifications the bank learns why there is no token', async () => {
  const page = await app.open()
  await page.addInitScript(() => Object.assign(window, { practiceDevice: { allowsNotifications: false } }))
  await page.reload()
  await signIn(page, 'anna.b')
  const registrations = () => app.requests('notification/v1.0/update-user-device')
  await expect.poll(registrations).toHaveLength(1)
  const body = (await registrations())[0]?.body as object
  expect(Object.keys(body)).toHaveLength(8)
  expect(body).toMatchObject({
    deviceFcm: '',
    deviceTokenErrorInfo: 'FCM Token. Notification in settings is disabled',
  })
})

test('people get push messages even if a call was lost', async () => {
  const path = 'notification/v1.0/update-user-device'
  await app.replies({ path, isLost: true })
  const page = await app.open({ as: 'anna.b' })
  await expect.poll(() => app.errors.splice(0)).toEqual([expect.stringContaining('Failed to fetch')])
  await page.evaluate(() => window.dispatchEvent(new Event('online')))
  await expect.poll(() => app.requests(path)).toHaveLength(2)
})

test('the bank learns that a person is active, even if they only type', async () => {
  const page = await app.open({ as: 'anna.b' })
  const calls = async () => {
    const types = await app.bodies('category/v1.0/find-by-type-code')
    return types.filter((type) => type === 'SIZE_APPROVAL')
  }
  const field = page.getByPlaceholder('Tìm kiếm văn bản')
  await field.waitFor()
  await page.clock.install()
  await page.clock.runFor(120_000)
  expect(await calls()).toHaveLength(1)
  await field.pressSequentially('hai')
  await expect.poll(calls).toHaveLength(2)
})

test('signing out ends the token and leaves nothing for the next person', async () => {
  const page = await app.open()
  await app.replies({ path: 'vhr-org/v1.0/search-by-name', delay: 2000 })
  await signIn(page, 'anna.b')
  await button(page, 'Trang chủ').click()
  await button(page, 'Thông tin cá nhân').click()
  await button(page, 'Đăng xuất').waitFor()
  const picture = page.locator('main').last().locator('img')
  const pictureOfFirst = await picture.getAttribute('src')
  await button(page, 'Đăng xuất').click()
  await expectAccessible(page)
  await button(page, 'Có').click()
  await button(page, 'Đăng nhập').waitFor()
  await page.goBack()
  await button(page, 'Đăng nhập').waitFor()

  await expect.poll(() => app.requests('identity/bank/logout')).toHaveLength(1)
  const requests = await app.requests()
  const [info] = await app.requests('user/v4.0/info')
  const [logout] = await app.requests('identity/bank/logout')
  expect(logout).toMatchObject({
    base: 'KEY_CLOAK_URL_BANK_LOGOUT',
    headers: { authorization: info?.headers.authorization },
    body: { refresh_token: expect.any(String) },
  })
  // The list of units, which was still loading, must not be kept.
  await page.waitForTimeout(2000)
  expect(await page.evaluate(cachedLists)).toEqual([])

  await signIn(page, 'thuy.vu')
  await button(page, 'Trang chủ').click()
  await button(page, 'Thông tin cá nhân').click()
  await button(page, 'Đăng xuất').waitFor()
  expect(await picture.getAttribute('src')).not.toBe(pictureOfFirst)
  const later = (await app.requests()).slice(requests.length)
  expect(later.map(({ headers }) => headers.authorization)).not.toContain(logout?.headers.authorization)
})

test('one person at a time: a sign-out ends the session in all tabs, and so does the next person', async () => {
  const page = await app.open({ as: 'thuy.vu' })
  const other = await page.context().newPage()
  await other.goto(page.url())
  await signIn(other, 'thuy.vu')
  await openHomeOf(other, 'Vũ Thị Thu Thủy')
  // The same person can go on working in both tabs.
  await openHomeOf(page, 'Vũ Thị Thu Thủy')
  await signOut(other)
  await button(page, 'Đăng nhập').waitFor()
  await expect.poll(() => app.requests('identity/bank/logout')).toHaveLength(2)

  await signIn(other, 'thuy.vu')
  await openHomeOf(other, 'Vũ Thị Thu Thủy')
  await other.getByRole('button', { name: /Văn bản$/ }).click()
  await other.getByPlaceholder('Tìm kiếm văn bản').filter({ visible: true }).fill('lương')
  await app.replies({ path: 'document/v1.0/search', delay: 5000 })
  await other.keyboard.press('Enter')
  await signIn(page, 'anna.b')
  await openHomeOf(page, 'Bạch An Na')
  await button(other, 'Đăng nhập').waitFor()
  expect(await other.getByPlaceholder('Tên đăng nhập').inputValue()).toBe('anna.b')
  expect(await other.locator('body').innerText()).not.toMatch(/Thủy|Văn bản/)
  await button(page, 'Thông tin cá nhân').click()
  await button(page, 'Đăng xuất').waitFor()
})

test("if the browser can't store anything, a sign-out in another tab still counts, and the own e-card opens", async () => {
  const page = await app.open()
  await page.context().addInitScript(storeNothing)
  await page.reload()
  await signIn(page, 'anna.b')
  await openHomeOf(page, 'Bạch An Na')
  const other = await page.context().newPage()
  await other.goto(page.url())
  await signIn(other, 'anna.b')
  await openHomeOf(other, 'Bạch An Na')
  await signOut(other)
  await page.getByPlaceholder('Tên đăng nhập').fill('anna.b')
  await button(page, 'E-Card của tôi').click()
  await page.getByText('THÔNG TIN LIÊN HỆ').waitFor()
})

test('signing out in another tab deletes the pictures of this one, and cancels what it was about to open', async () => {
  const page = await app.open({ path: 'dev/tryout.html' })
  await button(page, 'anna.b').click()
  await button(page, 'Picture, good for 5 s').click()
  await expect.poll(() => page.evaluate(storedFolders)).toEqual(['pictures'])
  const other = await page.context().newPage()
  await other.goto(new URL('/', page.url()).href)
  await signIn(other, 'anna.b')
  await button(other, 'Trang chủ').click()

  await button(page, 'Main screen').click()
  await button(page, 'Trang chủ').click()
  await app.replies({ path: 'calendar/v1.0/meeting/filter', delay: 60_000 })
  await button(page, /^Số phòng trống hôm nay/).click()
  await button(page, 'Bộ lọc').click()
  await signOut(other)
  // No dialog and no busy sign covers the form.
  await signIn(page, 'thuy.vu')
  await openHomeOf(page, 'Vũ Thị Thu Thủy')
  expect(await page.evaluate(storedFolders)).toEqual([])
})

test("a database that doesn't answer prevents neither signing out nor the next sign-in", async () => {
  const page = await app.open({ as: 'anna.b' })
  await button(page, 'Trang chủ').click()
  await button(page, 'Thông tin cá nhân').click()
  await page.evaluate(holdCachedLists)
  await button(page, 'Đăng xuất').click()
  await button(page, 'Có').click()
  await signIn(page, 'thuy.vu')
  await button(page, 'Trang chủ').waitFor()
})

test.each(['phone', 'tablet'] as const)(
  'on a %s a sign-in link leaves the address, and fills the form only on phones',
  async (size) => {
    const page = await app.open({ size, path: '?username=anna.b&password=x' })
    await button(page, 'Đăng nhập').waitFor()
    const values = await page
      .locator('input')
      .evaluateAll((fields) => fields.map((field) => (field as HTMLInputElement).value))
    expect(values).toEqual(size === 'phone' ? ['anna.b', 'x'] : ['', ''])
    expect(new URL(page.url()).search).toBe('')
    expect(await app.requests(login)).toEqual([])
  },
)

function storeNothing() {
  const refuse = () => {
    throw new DOMException('The operation is insecure.', 'SecurityError')
  }
  Object.defineProperty(window, 'localStorage', { get: refuse })
  IDBFactory.prototype.open = refuse
}

const cachedLists = () =>
  new Promise((resolve) => {
    const opening = indexedDB.open('cached-lists')
    opening.onsuccess = () => {
      const keys = opening.result.transaction('values').objectStore('values').getAllKeys()
      keys.onsuccess = () => resolve(keys.result)
    }
  })

/** The folders in the browser's private file system. */
const storedFolders = async () => {
  const names: string[] = []
  const root = (await navigator.storage.getDirectory()) as unknown as { keys(): AsyncIterable<string> }
  for await (const name of root.keys()) names.push(name)
  return names
}

/** Blocks the database, like another window that has much to write. */
const holdCachedLists = () =>
  new Promise<void>((held) => {
    const opening = indexedDB.open('cached-lists')
    opening.onsuccess = () => {
      const values = opening.result.transaction('values', 'readwrite').objectStore('values')
      const goOn = () => {
        values.count().onsuccess = goOn
        held()
      }
      goOn()
    }
  })
