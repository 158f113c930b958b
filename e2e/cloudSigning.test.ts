import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { openWithDevice } from './support/openWithDevice.ts'
import { signIn } from './support/signIn.ts'
import { signOut } from './support/signOut.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T09:00' })

const cloud = (call: string) => app.bodies<object>(`sign-vt-cloud-ca/v1.0/${call}`)
const result = (errorCode: string, message = '') => ({
  path: 'sign-vt-cloud-ca/v1.0/result-sign',
  reply: { errorCode: '000', isSecurity: false, message: '', data: { errorCode, message } },
})

async function openForm(page: Page, number: number) {
  await button(page, new RegExp(`^${number} - `)).click()
  await button(page, 'Từ chối').waitFor()
  await button(page, 'Ký duyệt').last().click()
  await button(page, /^Hình thức ký/).click()
  await page.getByRole('radio', { name: 'Ký bằng Viettel Cloud CA' }).check()
  return button(page, 'Ký duyệt').last()
}

test("a cloud signature is valid when the person's other device has confirmed it", async () => {
  const page = await openWithDevice(app, 'phuong.do')
  await button(page, 'Ký điện tử').click()
  await (await openForm(page, 9012)).click()
  await page.getByRole('timer').waitFor()
  await page.getByText('iPhone 15').waitFor()
  await expectAccessible(page)
  await told(page, 'Đã ký thành công')
  expect(await app.bodies('sign/v1.0/approve')).toMatchObject([
    { signType: 5, textId: 9012, deviceId: 'VT-1', certificateNumber: expect.any(String) },
  ])
  expect(await app.requests('sign-remote-ca/v1.0/update-certificate-default')).toEqual([])
  await page.goBack()
  await button(page, 'Chờ ký (44)').waitFor()

  const sign = await openForm(page, 9011)
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await app.forget()
  const page504 = { ...result(''), reply: '<html>504</html>' }
  for (const reply of [result('38'), page504, result('37'), result('45', 'Chứng thư đã bị thu hồi')]) {
    await app.replies(reply)
  }
  await sign.click()
  await page.getByText('Chứng thư đã bị thu hồi [Mã lỗi: 45]').waitFor()
  expect(await cloud('result-sign')).toHaveLength(4)

  await app.replies({ ...result('38'), times: 200 })
  await page.clock.install({ time: await page.evaluate(() => Date.now()) })
  await sign.click()
  await page.getByRole('timer').waitFor()
  const later = async () => {
    await page.clock.runFor(2000)
    return toastsOf(page)
  }
  await expect.poll(later).toContain('Kết quả chờ ký thất bại , Hết thời gian ký')
  await page.getByText('Hết thời gian ký [Mã lỗi: 886]').waitFor()
})

test('texts that are signed after their form was closed lose their ticks and their comment', async () => {
  const page = await openWithDevice(app, 'phuong.do')
  await button(page, 'Ký điện tử').click()
  await button(page, 'Chọn nhiều văn bản').click()
  const boxes = page.getByRole('listitem').getByRole('checkbox')
  for (const index of [0, 1]) await boxes.nth(index).check()
  const sign = async () => {
    await button(page, 'Ký tất cả').click()
    await button(page, 'Đồng ý').click()
  }
  await sign()
  const comment = page.getByPlaceholder('Nhập ý kiến')
  await comment.fill('Nhất trí')
  await button(page, 'Ký tất cả').last().click()
  await page.getByRole('timer').waitFor()
  await page.goBack()
  await comment.waitFor({ state: 'detached' })
  await button(page, 'Đã chọn 2').waitFor()
  await told(page, 'Đã ký thành công. 2/2 văn bản')
  await expect.poll(() => page.getByRole('checkbox', { checked: true }).count()).toBe(0)
  await boxes.first().check()
  await sign()
  expect(await comment.inputValue()).toBe('')
})

test('after signing out, nobody learns of a signature', async () => {
  const page = await openWithDevice(app, 'phuong.do')
  await button(page, 'Ký điện tử').click()
  await (await openForm(page, 9012)).click()
  await page.getByRole('timer').waitFor()
  await page.goBack()
  await page.goBack()
  await page.goBack()
  await button(page, 'Trang chủ').click()
  await signOut(page)
  const { length } = await cloud('result-sign')
  await signIn(page, 'anna.b')
  await page.getByRole('dialog').getByRole('button', { name: 'Đóng' }).click()
  await button(page, 'Trang chủ').click()
  await button(page, 'Thông tin cá nhân').click()
  await button(page, 'Chứng thư số').click()
  await button(page, 'Viettel Cloud CA (0)').waitFor()
  expect(await cloud('result-sign')).toHaveLength(length)
  expect(await toastsOf(page)).toEqual([])
})

test.each(['phone', 'tablet'] as const)(
  'a %s whose registration has expired signs as soon as it is registered again',
  async (size) => {
    const page = await openWithDevice(app, 'hung.dinh', { size, hasBiometricSignIn: true })
    await button(page, size === 'phone' ? 'Ký điện tử' : 'Ký duyệt')
      .first()
      .click()
    await button(page, /^\d+ - /)
      .first()
      .click()
    await button(page, 'Từ chối').last().waitFor()
    await button(page, 'Ký duyệt').last().click()
    await page.getByLabel('Đồng ý', { exact: true }).check()
    if (size === 'phone') await button(page, /^Hình thức ký/).click()
    await page.getByRole('radio', { name: 'Ký bằng Viettel Cloud CA' }).check()
    await button(page, 'Xác thực thiết bị').click()
    const missing = page.getByRole('dialog', { name: 'Xác thực thiết bị' })
    await missing.getByRole('button', { name: 'Xác thực thiết bị' }).click()
    const register = async () => {
      await page.getByPlaceholder('Nhập tài khoản').fill('CMT_1005')
      await expectAccessible(page)
      await button(page, 'Tiếp tục').click()
      await page.locator('[aria-busy="true"]').waitFor({ state: 'detached' })
      await page.getByRole('textbox', { name: 'Mã OTP' }).pressSequentially('123456')
      await expectAccessible(page)
      await button(page, 'Xác thực').click()
    }
    // The authority refuses the registration after the bank has removed the old one. People can simply try again.
    const refusal = { status: 400, headers: { 'access-control-allow-origin': '*' } }
    await page.route('**/practice/authority/register', (route) => route.fulfill(refusal), { times: 1 })
    await register()
    await told(page, 'Đăng ký thiết bị không thành công')
    await button(page, 'Đăng ký thiết bị').click()
    await register()
    await told(page, 'Đăng ký thiết bị thành công')
    await page.getByText('Thiết bị hiện tại').waitFor()
    await expectAccessible(page)
    expect(await cloud('remove-registered-device')).toEqual([{ deviceIdVT: 'VT-1-2023' }])

    await page.goBack()
    await button(page, 'Ký duyệt').last().click()
    await button(page, 'Xem chi tiết').click()
    await page.getByRole('dialog', { name: 'Thông tin chứng thư' }).waitFor()
    await expectAccessible(page)
    await page.goBack()
    const choice = page.getByRole('dialog', { name: 'Ký Viettel Cloud CA' })
    await choice.getByRole('radio').check()
    await expectAccessible(page)
    await button(page, 'Tiếp tục').click()
    // The bank has no picture of this person's signature yet.
    await page.getByRole('dialog', { name: 'Chưa có ảnh chữ ký' }).waitFor()
    expect(await app.bodies('sign/v1.0/approve')).toMatchObject([{ signType: 5, deviceId: 'VT-1' }])
  },
)

test('a registered device confirms signatures that were begun on it or elsewhere', async () => {
  const page = await openWithDevice(app, 'phuong.do', { size: 'tablet', hasBiometricSignIn: true })
  await button(page, 'Trang chủ').click()
  await button(page, 'Thông tin cá nhân').click()
  await button(page, /^Viettel Cloud CA/).click()
  await button(page, 'Đăng ký thiết bị').click()
  await page.getByPlaceholder('Nhập tài khoản').fill('CMT_1008')
  await button(page, 'Tiếp tục').click()
  await page.getByText('*** ***1008').waitFor()
  await expectAccessible(page)
  await page.getByRole('textbox', { name: 'Mã OTP' }).pressSequentially('123456')
  await button(page, 'Xác thực').click()
  await told(page, 'Đăng ký thiết bị thành công')
  expect(await cloud('request-otp')).toEqual([{ userId: 'CMT_1008' }])
  expect(await cloud('registered-device')).toEqual([
    {
      ...{ userId: '1008', deviceIdVT: 'VT-1' },
      ...{ deviceIdOrsa: expect.any(String), deviceName: expect.any(String) },
    },
  ])

  await page.goBack()
  await button(page, 'Ký duyệt').first().click()
  await button(page, 'Chọn nhiều văn bản').click()
  for (const index of [1, 2, 3]) await page.getByRole('checkbox').nth(index).check()
  await button(page, 'Ký tất cả').click()
  await button(page, 'Đồng ý').click()
  await page.getByRole('radio', { name: 'Ký bằng Viettel Cloud CA' }).check()
  await button(page, 'Ký tất cả').last().click()
  await told(page, 'Đã ký thành công. 3/3 văn bản')
  expect(await app.bodies('sign/v1.0/approve-multiple-sign')).toEqual([
    {
      ...{ signType: 5, comment: '', textIds: expect.any(Array), deviceId: 'VT-1', caInfoId: null },
      certificateNumber: expect.any(String),
    },
  ])

  const asked = await cloud('get-pending-sign')
  const request = async (answer: string, age = 0) => {
    await app.requestVerification({ userName: 'phuong.do', kind: 'cloud', age })
    const banner = page.locator('[data-toast]').getByText('Xác nhận ký duyệt')
    await banner.click()
    await banner.waitFor({ state: 'detached' })
    await button(page, answer).click()
  }
  await request('Không phải tôi')
  await request('Xác nhận', 70)
  await told(page, 'Văn bản hết thời gian chờ ký hoặc hết hiệu lực, [9199]')
  expect(await cloud('get-pending-sign')).toEqual(asked)
  const data = JSON.stringify({ errorCode: '9193', message: 'Phiên đã hết hạn' })
  const refusal = { errorCode: '400', isSecurity: false, message: '', data }
  await app.replies({ path: 'sign-vt-cloud-ca/v1.0/get-pending-sign', reply: refusal })
  await request('Xác nhận')
  await told(page, 'Phiên đã hết hạn, [9193]')
  await request('Xác nhận')
  await told(page, 'Đã xác nhận ký')
})
