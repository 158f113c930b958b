import type { Page } from 'playwright-core'
import { QRCodeSVG } from 'qrcode.react'
import { createElement } from 'react'
import { renderToStaticMarkup } from 'react-dom/server'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { pullDown } from './support/pullDown.ts'
import { signIn } from './support/signIn.ts'
import { signOut } from './support/signOut.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T08:00+07:00' })

const path = 'public/e-card/v1.0/get-data'
const userName = (page: Page) => page.getByPlaceholder('Tên đăng nhập')
const card = (page: Page) => page.getByRole('article')
const asked = () => app.requests(path)

/** The black squares of the QR code, which the camera of another phone reads. */
const code = (page: Page) => card(page).locator('svg[role=img] path').last().getAttribute('d')
const codeFor = (text: string) =>
  renderToStaticMarkup(createElement(QRCodeSVG, { value: text })).match(/.* d="([^"]*)"/)?.[1]

test('the card opens before a sign-in, on a device that knows the person', async () => {
  const page = await app.open()
  const open = button(page, 'E-Card của tôi')
  await userName(page).fill('  ')
  await open.click()
  await told(page, 'Vui lòng nhập tên đăng nhập')
  expect(await asked()).toEqual([])
  await userName(page).fill(' anna.b ')
  await open.click()
  await page.getByText('Đồng chí cần đăng nhập ít nhất một lần trên thiết bị này').waitFor()
  await expectAccessible(page)
  await button(page, 'Đã hiểu').click()

  const refusals = [
    [{ status: 500, reply: { errorCode: '-904', message: 'X' } }, 'Đồng chí chưa có danh thiếp điện tử.'],
    [
      { status: 400, reply: { errorCode: '-999', message: 'X' } },
      '[Mã lỗi -999] Tên đăng nhập hoặc mật khẩu không đúng',
    ],
    [{ reply: { data: null } }, 'Đã có lỗi xảy ra. Vui lòng thử lại.'],
    [{ isLost: true }, 'Đã có lỗi xảy ra. Vui lòng thử lại.'],
  ] as const
  for (const [reply, message] of refusals) {
    await app.replies({ path, ...reply })
    await open.click()
    await page.getByText(message).waitFor()
    await page
      .getByRole('button', { name: /^(Đã hiểu|Đóng)$/ })
      .last()
      .click()
  }

  await signIn(page, 'anna.b')
  await button(page, 'Trang chủ').click()
  await signOut(page)
  await userName(page).fill('anna.b')
  await open.click()
  await card(page).getByRole('heading', { name: 'Bạch An Na' }).waitFor()
  await expectAccessible(page)
  await page.goBack()
  await open.waitFor()
})

test('the card renews itself, has two languages, and can hide the mobile number', async () => {
  const page = await app.open({ as: 'minh.hoang' })
  await button(page, 'Trang chủ').click()
  await expectAccessible(page)
  await app.replies({ path, status: 400, reply: { errorCode: '-904', message: 'Chưa có danh thiếp' } })
  await button(page, 'E-Card').click()
  await told(page, 'Chưa có danh thiếp')
  await button(page, 'Đóng').click()

  const short = {
    url: 'https://a.example/1',
    urlHiddenPhone: 'https://a.example/2',
    expiredTime: 1,
    ecard: null,
  }
  await app.forget()
  await app.replies({ path, reply: { data: short } })
  await app.replies({ path, delay: 3000 })
  await button(page, 'E-Card').click()
  await expect.poll(async () => (await code(page)) === codeFor(short.url)).toBe(true)
  await card(page).getByText('0s', { exact: true }).waitFor()
  await card(page).getByRole('heading', { name: 'Hoàng Nhật Minh' }).waitFor()
  expect(await asked()).toHaveLength(2)
  await expectAccessible(page)
  await card(page).getByText('0540001007').waitFor()
  const withPhone = await code(page)
  await button(page, 'Không có số di động').click()
  expect(await card(page).getByText('0540001007').count()).toBe(0)
  expect(await code(page)).not.toBe(withPhone)
  await button(page, 'ENG').click()
  await card(page).getByText('General Director').waitFor()
  await button(page, 'VI').click()

  const before = await code(page)
  await pullDown(page)
  await expect.poll(async () => (await code(page)) !== before).toBe(true)
  await app.replies({ path, status: 400, reply: { errorCode: '-905', message: 'X' } })
  await pullDown(page)
  await told(page, 'Không kết nối được với hệ thống đăng nhập. Vui lòng thử lại sau.')
  await button(page, 'E-Card').waitFor()
})

test('people who have switched the card off find nothing of it on the sign-in page', async () => {
  const page = await app.open({ as: 'son.vo.amc' })
  await button(page, 'Trang chủ').click()
  await button(page, 'E-Card').click()
  await card(page).getByRole('button', { name: 'javascript:alert(1)' }).click()
  await told(page, 'Đã có lỗi xảy ra. Vui lòng thử lại.')
  expect(await toastsOf(page)).toHaveLength(1)
  await page.goBack()

  await button(page, 'Khác').click()
  await page.getByRole('switch', { name: /E-Card/ }).click()
  await expectAccessible(page)
  await button(page, 'Trang chủ').click()
  await signOut(page)
  await page.reload()
  // The version appears last, so by now the button for the e-card would be there.
  await page.getByText('Phiên bản:').waitFor()
  expect(await button(page, 'E-Card của tôi').count()).toBe(0)
})
