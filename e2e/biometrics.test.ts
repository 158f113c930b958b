import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { biometricsOf } from './support/biometricsOf.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { signIn } from './support/signIn.ts'
import { signOut } from './support/signOut.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ path: 'dev/tryout.html?standIns' })

const byFingerprint = 'Đăng nhập bằng vân tay'

/** Gives the device of the page these features. They take effect when the page is loaded again. */
const putOn = (page: Page, device: object) =>
  page.addInitScript((practiceDevice) => Object.assign(window, { practiceDevice }), device)

test('people who have switched on quick sign-in can sign in with a finger', async () => {
  const page = await app.open()
  await putOn(page, { enrolledBiometrics: ['strong'] })
  await page.reload()
  await button(page, byFingerprint).click()
  await page.getByRole('alert').getByText('Vui lòng nhập tên đăng nhập').click()
  await signIn(page, 'Anna.B')
  const offer = page.getByRole('dialog', { name: 'Thiết lập đăng nhập nhanh' })
  await offer.getByRole('switch', { name: byFingerprint }).check()
  await expectAccessible(page)
  await page.getByRole('dialog').getByRole('button', { name: 'Đóng' }).click()
  await button(page, 'Trang chủ').click()
  await signOut(page)

  await page.getByPlaceholder('Tên đăng nhập').fill('Anna.B')
  await button(page, byFingerprint).click()
  await page.getByText('Đồng chí chưa bật đăng nhập bằng vân tay').waitFor()
  await expectAccessible(page)
  await page.getByRole('dialog').getByRole('button', { name: 'Đóng' }).click()

  await page.reload()
  await expectAccessible(page)
  await button(page, byFingerprint).click()
  await button(page, 'Trang chủ').click()
  await page.getByRole('heading', { name: 'Bạch An Na' }).waitFor()
  expect(await offer.count()).toBe(0)

  await putOn(page, { enrolledBiometrics: ['strong'], passesBiometricCheck: false })
  await page.reload()
  const before = await app.requests('public/auth/v1.0/login')
  await button(page, byFingerprint).click()
  await page.waitForTimeout(500)
  expect(await app.requests('public/auth/v1.0/login')).toEqual(before)
})

test("a device that can't store a password checks the person, but offers no quick sign-in", async () => {
  const page = await app.open({ path: 'dev/tryout.html' })
  const biometrics = await biometricsOf(page, { keepsTexts: false })
  await page.reload()
  await button(page, 'anna.b').click()
  await page.getByRole('heading', { name: 'Signed in: Bạch An Na' }).waitFor()
  await button(page, 'Finger or face').click()
  await page.getByText('true', { exact: true }).waitFor()
  await button(page, 'Main screen').click()
  await button(page, 'Khác').click()
  await page.getByRole('heading', { name: 'Cài đặt chung' }).waitFor()
  expect(await page.getByRole('switch', { name: /vân tay|khuôn mặt/ }).count()).toBe(0)
  await page.reload()
  await biometrics.fail()
  await button(page, 'Finger or face').click()
  await page.getByText('false', { exact: true }).waitFor()
})

test('a plain browser keeps no password, and offers nothing', async () => {
  const page = await app.open({ as: 'anna.b' })
  await button(page, 'Trang chủ').click()
  expect(await page.getByRole('dialog').count()).toBe(0)
  await signOut(page)
  expect(await page.getByRole('button', { name: /vân tay|khuôn mặt/ }).count()).toBe(0)
  expect(await page.evaluate(() => indexedDB.databases())).not.toContainEqual(
    expect.objectContaining({ name: 'secure-store' }),
  )
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('practice"')
})
