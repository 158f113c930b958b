import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { build } from '../tooling/build.ts'
import { biometricsOf } from './support/biometricsOf.ts'
import { button } from './support/button.ts'
import { changeSettings } from './support/changeSettings.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { pushServiceFor } from './support/pushServiceFor.ts'
import { signIn } from './support/signIn.ts'
import { signOut } from './support/signOut.ts'
import { startApp } from './support/startApp.ts'

// These tests use the production build, because it calls the real functions of the browser instead of stand-ins.
const folder = mkdtempSync(join(tmpdir(), 'tessel-device-'))
afterAll(() => rmSync(folder, { recursive: true }))
await build('production', folder)
const app = await startApp({ build: folder })

const login = 'public/auth/v1.0/login'
const byFinger = 'Đăng nhập bằng vân tay hoặc khuôn mặt'
const offer = (page: Page) => page.getByRole('dialog', { name: 'Thiết lập đăng nhập nhanh' })

async function openHome(page: Page) {
  await button(page, 'Trang chủ').click()
  await page.getByRole('heading', { name: 'Bạch An Na' }).waitFor()
}

test('people who have switched on quick sign-in can use a finger, even after changing their password', async () => {
  const page = await app.open()
  const biometrics = await biometricsOf(page)
  await page.reload()
  await signIn(page, 'anna.b')
  await offer(page).getByRole('switch', { name: byFinger }).click()
  // A script can find the key that enciphers the password, but none that deciphers it.
  await expect.poll(async () => (await stored(page)).includes('"public"')).toBe(true)
  expect(/"private"|"secret"|"practice/.test(await stored(page))).toBe(false)
  await expectAccessible(page)
  await offer(page).getByRole('button', { name: 'Đóng' }).click()
  await openHome(page)
  await signOut(page)

  await page.reload()
  await page.getByPlaceholder('Tên đăng nhập').fill('thuy.vu')
  await button(page, byFinger).click()
  await page.getByText(`Đồng chí chưa bật ${byFinger.toLowerCase()}`).waitFor()
  await expectAccessible(page)
  await page.getByRole('dialog').getByRole('button', { name: 'Đóng' }).click()
  await page.getByPlaceholder('Tên đăng nhập').fill('anna.b')
  await button(page, byFinger).click()
  await openHome(page)
  const [typed, byPasskey, ...others] = await app.requests(login)
  expect(others).toEqual([])
  expect(byPasskey?.body).toEqual(typed?.body)

  await signOut(page)
  await app.changePassword('anna.b', 'new')
  await signIn(page, 'anna.b', 'new')
  await openHome(page)
  await signOut(page)
  await button(page, byFinger).click()
  await openHome(page)

  await signOut(page)
  await biometrics.fail()
  await button(page, byFinger).click()
  await signIn(page, 'anna.b', 'new')
  await openHome(page)
  expect(await app.requests(login)).toHaveLength(5)
})

test('a quick sign-in that was switched on in one tab also works in a tab with an older sign-in page', async () => {
  const page = await app.open()
  await biometricsOf(page)
  const other = await page.context().newPage()
  await other.goto(page.url())
  await biometricsOf(other)
  await other.reload()
  await button(other, byFinger).waitFor()

  await page.bringToFront()
  await page.reload()
  await signIn(page, 'anna.b')
  await offer(page).getByRole('switch', { name: byFinger }).click()
  await expect.poll(async () => (await stored(page)).includes('"public"')).toBe(true)
  await offer(page).getByRole('button', { name: 'Đóng' }).click()
  await openHome(page)
  await signOut(page)

  // In tests, tabs don't share their passkeys. So this only shows that the second tab asks for one.
  await other.evaluate(() => {
    navigator.credentials.get = async () => {
      document.title = 'asked'
      throw new DOMException('', 'NotAllowedError')
    }
    // In tests every page counts as visible, so the browser doesn't send this event.
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await other.getByPlaceholder('Tên đăng nhập').fill('anna.b')
  await button(other, byFinger).click()
  await expect.poll(() => other.title()).toBe('asked')
})

test('people who have removed their passkey get a new one by switching quick sign-in off and on', async () => {
  const page = await app.open()
  const biometrics = await biometricsOf(page)
  await page.reload()
  await signIn(page, 'anna.b')
  const choice = page.getByRole('switch', { name: byFinger })
  await choice.click()
  await expect.poll(async () => (await stored(page)).includes('"public"')).toBe(true)
  await biometrics.removePasskeys()
  await page.reload()
  // The browser can't tell a removed passkey from a person who has cancelled. So neither switches quick sign-in off.
  for (let time = 0; time < 3; time++) {
    await button(page, byFinger).click()
    await page.waitForTimeout(500)
  }
  await signIn(page, 'anna.b')
  await openHome(page)
  await button(page, 'Khác').click()
  await expect.poll(() => choice.isChecked()).toBe(true)
  await choice.click()
  await expect.poll(() => choice.isChecked()).toBe(false)
  await choice.click()
  await expect.poll(() => choice.isChecked()).toBe(true)
  await button(page, 'Trang chủ').click()
  await signOut(page)
  await button(page, byFinger).click()
  await openHome(page)
})

const textToSign = (receiver_id: number) => ({
  notification: { title: 'Văn bản chờ ký', body: 'Hợp đồng hạn mức' },
  data: { body: JSON.stringify({ feature_id: 'van_ban_ky_duyet', text_id: 9011, receiver_id }) },
})
const shownText = 'Văn bản chờ ký: Hợp đồng hạn mức'
const hint = 'Tessel: Có thông báo mới. Vui lòng đăng nhập để xem.'
const registrations = async () => {
  const requests = await app.requests('notification/v1.0/update-user-device')
  return requests.map(({ body }) => (body as { deviceFcm: string }).deviceFcm)
}

test('a message appears on the open page, or else on the device, and a tap opens its text', async () => {
  const page = await app.open()
  const push = await pushServiceFor(page)
  await signIn(page, 'anna.b')
  await expect.poll(registrations).toEqual([''])
  await page.context().exposeFunction('allow', () => page.context().grantPermissions(['notifications']))
  await page.evaluate(() => {
    Notification.requestPermission = async () => {
      await (window as unknown as { allow(): Promise<void> }).allow()
      return 'granted'
    }
  })
  await openHome(page)
  await expect.poll(registrations).toEqual(['', 'a-push-token'])

  await push.deliver(textToSign(1001))
  const banner = page.getByRole('button', { name: 'Văn bản chờ ký' })
  await banner.waitFor()
  expect(await push.shown()).toEqual([])
  await banner.click()
  const text = page.getByRole('heading', { name: /^9011 - / })
  await text.waitFor()
  await page.goBack()

  await push.hide()
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual([shownText])
  await push.tap()
  await text.waitFor()
  await page.goBack()

  // The page is closed without signing out.
  const address = page.url()
  await page.goto('about:blank')
  await push.deliver(textToSign(1002))
  await expect.poll(push.shown).toEqual([hint])
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual([hint, shownText])
  await push.tap()
  await expect.poll(push.shown).toEqual([hint])
  await page.goto(address)
  await signIn(page, 'anna.b')
  await text.waitFor()

  await push.hide()
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual([hint, shownText])
  await page.goBack()
  await openHome(page)
  await signOut(page)
  await expect.poll(push.shown).toEqual([hint])
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual([hint, hint])
})

test('people who sign in in another tab receive their own messages', async () => {
  const page = await app.open()
  await pushServiceFor(page)
  await page.context().grantPermissions(['notifications'])
  await signIn(page, 'thuy.vu')
  await expect.poll(registrations).toEqual(['a-push-token'])
  const other = await page.context().newPage()
  await other.goto(page.url())
  const push = await pushServiceFor(other)
  await signIn(other, 'anna.b')
  await button(page, 'Đăng nhập').waitFor()
  await expect.poll(registrations).toEqual(['a-push-token', 'a-push-token'])
  await push.hide()
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual([shownText])

  // A sleeping tab learns of the sign-out only when the same person is signed in again. It must not hide their
  // messages.
  await signIn(page, 'anna.b')
  await openHome(page)
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Page.setWebLifecycleState', { state: 'frozen' })
  await openHome(other)
  await signOut(other)
  await expect.poll(push.shown).toEqual([])
  await signIn(other, 'anna.b')
  await openHome(other)
  await devtools.send('Page.setWebLifecycleState', { state: 'active' })
  await button(page, 'Đăng nhập').waitFor()
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual([shownText])

  // After a session has expired, notifications hide the content of messages. They show it again when the person leaves
  // the other tab, where the session goes on.
  await signIn(page, 'anna.b')
  await openHome(page)
  await app.replies({ path: 'sys/v1.0/parameters/find-by-codes', status: 401 })
  await button(page, 'Khác').click()
  await button(page, 'Đồng ý').click()
  await expect.poll(push.shown).toEqual([])
  await other.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: true })
    document.dispatchEvent(new Event('visibilitychange'))
  })
  const shownNow = async () => {
    await push.deliver(textToSign(1001))
    return push.shown()
  }
  await expect.poll(shownNow).toContain(shownText)
})

test('after signing out nobody can read messages, even if the device has no room to store that', async () => {
  const page = await app.open()
  const push = await pushServiceFor(page)
  await page.context().grantPermissions(['notifications'])
  await signIn(page, 'anna.b')
  await openHome(page)
  await push.hide()
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual([shownText])
  await page.evaluate(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('The device is full', 'QuotaExceededError')
    }
  })
  await signOut(page)
  await expect.poll(push.shown).toEqual([])
  await push.deliver(textToSign(1001))
  await expect.poll(push.shown).toEqual(['Tessel: '])
})

test('people who refuse messages are asked only once, and can go on working', async () => {
  const page = await app.open()
  await pushServiceFor(page)
  await page.addInitScript(() => {
    const ask = Notification.requestPermission
    Notification.requestPermission = () => {
      console.info('asked')
      return ask.call(Notification)
    }
  })
  let questions = 0
  page.on('console', (message) => {
    if (message.text() === 'asked') questions += 1
  })
  for (const _ of ['first', 'second']) {
    await page.reload()
    await signIn(page, 'anna.b')
    await openHome(page)
    await button(page, 'Thông tin cá nhân').click()
    await button(page, 'Đăng xuất').waitFor()
    expect(questions).toBe(1)
  }
  expect(await registrations()).toEqual(['', ''])
})

test('the browser offers to install the application', async () => {
  const page = await app.open()
  const devtools = await page.context().newCDPSession(page)
  const { installabilityErrors } = await devtools.send('Page.getInstallabilityErrors')
  // The only obstacle is that tests use private windows.
  expect(installabilityErrors.map(({ errorId }) => errorId)).toEqual(['in-incognito'])
  const { manifest } = await devtools.send('Page.getAppManifest')
  expect(manifest).toMatchObject({ display: 'kStandalone', startUrl: page.url() })
})

test('an error that nobody caught is reported once, without what the person works on', async () => {
  const page = await app.open({ as: 'anna.b' })
  const loaded = () =>
    page.evaluate(() =>
      performance
        .getEntriesByType('resource')
        .map(({ name }) => name)
        .join(),
    )
  expect(await loaded()).not.toMatch(/crashReports|fetchPushToken/)

  await changeSettings(page, `CRASH_REPORTS=${app.crashAddress()}`)
  await page.reload()
  await signIn(page, 'anna.b')
  await openHome(page)
  await page.evaluate(() => {
    function openText() {
      JSON.parse('Hợp đồng hạn mức')
    }
    setTimeout(openText)
    setTimeout(openText)
    setTimeout(() => Promise.reject(403))
  })
  await expect.poll(app.crashes).toHaveLength(2)
  expect(app.errors.splice(0)).toHaveLength(3)
  const [crash] = await app.crashes()
  const frames = expect.arrayContaining([expect.objectContaining({ function: 'openText' })])
  const exception = { type: 'SyntaxError', value: "Unexpected token 'H', ", stacktrace: { frames } }
  expect(crash).toMatchObject({
    level: 'error',
    release: '1.0.0',
    user: { id: 'anna.b' },
    exception: { values: [exception] },
  })
  expect(JSON.stringify(crash)).not.toMatch(/Hợp|đồng|Bearer|"practice"/)
})

/** All that the browser has stored for the application, with the kinds of its keys: "public", "secret", "private". */
const stored = (page: Page) =>
  page.evaluate(async () => {
    const contents = await Promise.all((await indexedDB.databases()).map(({ name = '' }) => contentOf(name)))
    return JSON.stringify([{ ...localStorage }, { ...sessionStorage }, contents], (_, value) => {
      if (value instanceof CryptoKey) return value.type
      if (value instanceof ArrayBuffer) return new TextDecoder('latin1').decode(value)
      return value instanceof Map ? [...value] : value
    })

    function contentOf(name: string) {
      return new Promise<unknown[]>((resolve) => {
        indexedDB.open(name).onsuccess = ({ target }) => {
          const database = (target as IDBOpenDBRequest).result
          const values = database.transaction('values').objectStore('values').getAll()
          database.close()
          values.onsuccess = () => resolve(values.result)
        }
      })
    }
  })
