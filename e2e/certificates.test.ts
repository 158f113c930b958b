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

const intrust = (call: string) => app.bodies<object>(`sign/v1.0/intrust-ca/${call}`)

async function openCertificates(page: Page, tab: RegExp) {
  await button(page, 'Trang chủ').click()
  await button(page, 'Thông tin cá nhân').click()
  if ((page.viewportSize()?.width ?? 0) < 600) await button(page, 'Chứng thư số').click()
  await button(page, tab).click()
}

const openSignList = (page: Page) =>
  page
    .getByRole('button', { name: /^Ký (điện tử|duyệt)$/ })
    .first()
    .click()

/** Opens the request by tapping its banner. Other toasts may begin with the same words, but they aren't buttons. */
const openRequest = (page: Page) =>
  page
    .locator('[data-toast]')
    .getByRole('button', { name: /^Xác thực ký/ })
    .click()

async function typePassword(page: Page, code: string) {
  await page.locator('[aria-busy="true"]').waitFor({ state: 'detached' })
  await page.getByRole('textbox', { name: 'Mã OTP' }).pressSequentially(code)
  await button(page, 'Xác thực').click()
}

async function bindDevice(page: Page) {
  await openCertificates(page, /^Intrust CA/)
  await button(page, 'Đăng ký thiết bị').click()
  await page.getByRole('radio').first().check()
  await button(page, 'Thiết lập').click()
}

test('a certificate is only activated with valid data, and can be used at once', async () => {
  const page = await openWithDevice(app, 'anna.b')
  await openCertificates(page, /^Intrust CA \(0\)/)
  await button(page, 'Kích hoạt chứng thư').click()
  const form = page.getByRole('dialog')
  await form.waitFor()
  // The pushed message stays until people tap it, but it doesn't cover the buttons of the form.
  const texts = { title: 'Xác nhận ký duyệt', content: 'Hợp đồng hạn mức' }
  await app.push({ body: JSON.stringify({ feature_id: 'xac_nhan_ky_duyet', receiver_id: 1001, ...texts }) })
  await page.locator('[data-place="top"]').getByText(texts.title).waitFor()
  const papers = form.getByPlaceholder('Nhập số giấy tờ')
  await papers.fill('001087001001')
  // With "on", the browser would suggest this number to the next person.
  expect(await papers.getAttribute('autocomplete')).toBe('off')
  await form.getByPlaceholder('Nhập họ và tên').fill('Bạch An Na')
  await form.getByPlaceholder('Nhập số điện thoại').fill('09123456')
  await button(page, 'Kích hoạt chứng thư').last().click()
  await told(page, 'Số điện thoại không đúng định dạng')
  await expectAccessible(page)
  expect(await intrust('register-v2')).toEqual([])

  await form.getByPlaceholder('Nhập số điện thoại').fill('0912345678')
  await button(page, 'Kích hoạt chứng thư').last().click()
  await page.getByRole('textbox', { name: 'Mã OTP' }).waitFor()
  await expectAccessible(page)
  // The bank activates the certificate, but its answer gets lost.
  await app.loseAnswer('sign/v1.0/intrust-ca/request-certificate-v1')
  await typePassword(page, '123456')
  await button(page, 'Intrust CA (1)').waitFor()
  expect(await intrust('register-v2')).toMatchObject([
    { idPaperType: 'CCCD', deviceInfo: { type: 'Mobile' } },
  ])
  expect(await intrust('verify-otp-v1')).toEqual([{ otp: '123456', publicKey: expect.any(String) }])
})

test('a registered device signs with its certificate, and confirms requests from elsewhere', async () => {
  const page = await openWithDevice(app, 'phuong.do')
  await bindDevice(page)
  await page.getByText('Số lượng thiết bị gắn với chứng thư đã đạt giới hạn').waitFor({ state: 'attached' })
  const field = page.getByRole('textbox', { name: 'Mã OTP' })
  for (let time = 1; time <= 5; time++) {
    await typePassword(page, '000000')
    if (time < 5) await expect.poll(() => field.inputValue()).toBe('')
  }
  await told(page, 'Đồng chí đã nhập sai mã OTP quá 5 lần. Vui lòng thực hiện lại từ đầu.')
  await button(page, 'Thiết lập').click()
  await typePassword(page, '123456')
  await page.getByText('Thiết bị hiện tại').waitFor()
  await expectAccessible(page)
  await page.goBack()

  // Signs with the key of the device. If the person rejects this, nothing is sent, and the form keeps its values.
  await button(page, 'Ký điện tử').click()
  await button(page, /^9011 - /).click()
  await button(page, 'Từ chối').waitFor()
  await button(page, 'Ký duyệt').last().click()
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await page.getByPlaceholder('Nhập ý kiến').fill('ok')
  await button(page, /^Hình thức ký/).click()
  await page.getByLabel('Ký bằng Intrust CA').check()
  const sign = async (answer: string) => {
    await button(page, 'Ký duyệt').last().click()
    const choice = page.getByRole('dialog', { name: 'Chọn chứng thư ký' })
    await choice.getByRole('radio').first().check()
    await button(page, 'Xác nhận').click()
    await page.getByRole('timer').waitFor()
    await expectAccessible(page)
    await button(page, answer).click()
  }
  await sign('Từ chối')
  await page.getByText('Yêu cầu xác thực bị từ chối [Mã lỗi: 102]').waitFor()
  expect(await intrust('digital-signature')).toEqual([])
  expect(await app.bodies('sign/v1.0/approve')).toEqual([
    {
      ...{ signType: 6, comment: 'ok', textId: 9011, voteResult: 2, files: [] },
      ...{ deviceId: expect.any(String), caInfoId: expect.any(Number) },
    },
  ])
  await sign('Xác nhận')
  await told(page, 'Đã ký thành công')
  expect(await intrust('digital-signature')).toHaveLength(1)
  await page.getByRole('main').getByText('Đã ký', { exact: true }).first().waitFor()
  await page.goBack()
  await button(page, 'Chờ ký (44)').waitFor()

  // A request from another channel. The banner opens it, and two quick taps confirm it only once.
  await app.requestVerification({ userName: 'phuong.do', kind: 'sign' })
  await openRequest(page)
  await expect.poll(() => page.getByRole('timer').innerText()).toMatch(/^1[78]\d/)
  await button(page, 'Xác nhận').dblclick()
  await page.getByRole('heading', { name: 'Xác thực ký điện tử thành công' }).waitFor()
  expect(await intrust('chanel-digital-signature')).toMatchObject([{ status: 1 }])
  await button(page, 'Thoát').click()

  await app.replies({
    path: 'sign/v1.0/intrust-ca/chanel-digital-signature',
    reply: { errorCode: 'ICA-19', message: '', isSecurity: false, data: 'ICA-19' },
  })
  await app.requestVerification({ userName: 'phuong.do', kind: 'sign' })
  await openRequest(page)
  await button(page, 'Xác nhận').click()
  await page.getByRole('heading', { name: 'Xác thực ký điện tử không thành công' }).waitFor()
  expect((await toastsOf(page)).at(-1)).toMatch(/^Sinh trác học thất bại/)
  await button(page, 'Thoát').click()

  await app.requestVerification({ userName: 'phuong.do', kind: 'sign', age: 181 })
  await openRequest(page)
  await page.getByText('Thời gian xác thực hết hiệu lực').waitFor()
  expect(await button(page, 'Xác nhận').count()).toBe(0)
  await button(page, 'Thoát').click()

  // The device keeps the person's keys, so they still work after a new sign-in.
  await button(page, 'Trang chủ').click()
  await signOut(page)
  await signIn(page, 'phuong.do')
  await button(page, 'Trang chủ').waitFor()
  await app.requestVerification({ userName: 'phuong.do', kind: 'sign' })
  await openRequest(page)
  await button(page, 'Xác nhận').click()
  await page.getByRole('heading', { name: 'Xác thực ký điện tử thành công' }).waitFor()
})

test('a whole list is signed when the device has confirmed, and the person learns the result', async () => {
  const page = await openWithDevice(app, 'phuong.do')
  await bindDevice(page)
  await typePassword(page, '123456')
  await page.getByText('Thiết bị hiện tại').waitFor()
  await page.goBack()
  await button(page, 'Ký điện tử').click()
  await button(page, 'Ký ủy quyền').click()
  await button(page, 'Ký toàn bộ danh sách').click()
  await button(page, 'Đồng ý').click()
  await button(page, /^Hình thức ký/).click()
  await page.getByLabel('Ký bằng Intrust CA').check()
  await button(page, 'Ký tất cả').click()
  await openRequest(page)
  await button(page, 'Xác nhận').click()
  await button(page, 'Thoát').click()
  await button(page, 'Đang ký các văn bản').waitFor()
  await expect.poll(() => toastsOf(page), { timeout: 30_000 }).toContain('Đã ký thành công 12/12 văn bản')
})

test.each(['phone', 'tablet'] as const)('a %s can be registered while people are signing', async (size) => {
  const page = await openWithDevice(app, 'phuong.do', { size })
  await openSignList(page)
  await button(page, /^9011 - /).click()
  await button(page, 'Từ chối').last().waitFor()
  await button(page, 'Ký duyệt').last().click()
  await page.getByLabel('Đồng ý', { exact: true }).check()
  if (size === 'phone') await button(page, /^Hình thức ký/).click()
  await page.getByRole('radio', { name: 'Ký bằng Intrust CA' }).check()
  await button(page, 'Ký duyệt').last().click()
  const sheet = page.getByRole('dialog', { name: 'Chọn chứng thư ký' })
  await expect.poll(() => sheet.getByText('Chưa đăng ký thiết bị').count()).toBe(2)
  await expectAccessible(page)
  await sheet.getByRole('button', { name: 'Đăng ký ngay' }).first().click()

  await button(page, 'Đăng ký thiết bị').click()
  await page.getByRole('radio').first().check()
  await button(page, 'Thiết lập').click()
  // The bank registers the device, but answers with plain text instead of JSON.
  const reply = { errorCode: '000', isSecurity: false, message: '', data: 'Thành công' }
  await app.replies({ path: 'sign/v1.0/intrust-ca/confirm-device', afterWork: true, reply })
  await typePassword(page, '123456')
  await page.getByText('Thiết bị hiện tại').waitFor()
  await expectAccessible(page)
  await page.goBack()

  await sheet.getByText('Đã đăng ký thiết bị').waitFor()
  const choose = async () => {
    await sheet.getByRole('radio').first().check()
    await button(page, 'Xác nhận').click()
  }
  const data = { errorCode: '000', message: '', reason: [], solution: [], signWithDevice: 1 }
  await app.replies({ path: 'sign/v1.0/approve', reply: { ...reply, data: JSON.stringify(data) } })
  await choose()
  await page.getByText('Có lỗi trong quá trình xử lý [Mã lỗi: 101]').waitFor()
  await button(page, 'Ký duyệt').last().click()
  await choose()
  await page.getByRole('timer').waitFor()
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã ký thành công')
})

test('a device that was removed elsewhere learns this, and can be registered again', async () => {
  const page = await openWithDevice(app, 'phuong.do')
  await bindDevice(page)
  await typePassword(page, '123456')
  await page.getByText('Thiết bị hiện tại').waitFor()
  await page.goBack()
  await openSignList(page)
  await button(page, /^9011 - /).click()
  await button(page, 'Từ chối').waitFor()
  await button(page, 'Ký duyệt').last().click()
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await button(page, /^Hình thức ký/).click()
  await page.getByRole('radio', { name: 'Ký bằng Intrust CA' }).check()
  await button(page, 'Ký duyệt').last().click()
  const sheet = page.getByRole('dialog', { name: 'Chọn chứng thư ký' })
  await sheet.getByRole('radio').first().check()
  const other = await openWithDevice(app, 'phuong.do', { size: 'tablet' })
  await openCertificates(other, /^Intrust CA/)
  await button(other, /^Hủy đăng ký Chrome/).click()
  await button(other, 'Hủy đăng ký').click()
  await told(other, 'Hủy Đăng ký thành công')
  await button(page, 'Xác nhận').click()
  await told(page, 'Thiết bị chưa được đăng ký với chứng thư đ/c đã chọn')
  await button(page, 'Ký duyệt').last().click()
  await expect.poll(() => sheet.getByRole('button', { name: 'Đăng ký ngay' }).count()).toBe(2)
})

test('a device without the key says so, and the request stays open', async () => {
  const page = await openWithDevice(app, 'phuong.do', { size: 'tablet' })
  await app.requestVerification({ userName: 'phuong.do', kind: 'sign' })
  await openRequest(page)
  await button(page, 'Xác nhận').click()
  await told(page, 'Thiết bị đồng chí đang sử dụng không phải thiết bị được gắn với chứng thư ký')
  await page.getByRole('timer').waitFor()
  await button(page, 'Từ chối').last().click()
  await told(page, 'Từ chối xác thực ký thành công')
  expect(await intrust('chanel-digital-signature')).toMatchObject([{ status: 0 }])
})

test('a clerk sets up a seal, uses it, and finds all requests', async () => {
  const page = await openWithDevice(app, 'thuy.vu')
  await openCertificates(page, /^Dấu điện tử \(4\)/)
  await button(page, 'Thiết lập dấu điện tử').click()
  await page.getByRole('radio').first().check()
  await button(page, 'Thiết lập').click()
  await typePassword(page, '123456')
  await page.getByText('Thiết bị hiện tại').waitFor()
  await expectAccessible(page)
  await page.goBack()

  // A request that is answered from the list needs no banner any more.
  await app.requestVerification({ userName: 'thuy.vu', kind: 'seal' })
  const banner = page.locator('[data-toast]').getByRole('button', { name: /^Xác thực đóng dấu/ })
  await banner.waitFor()
  await button(page, 'Khác').click()
  await button(page, 'Xác thực ký điện tử').click()
  await button(page, /Loại xác thực: Đóng dấu/).click()
  await button(page, 'Xác nhận').click()
  await told(page, 'Xác thực đóng dấu thành công')
  await banner.waitFor({ state: 'detached' })
  await button(page, 'Thoát').click()
  await button(page, 'Chờ xác thực (0)').waitFor()
  await button(page, 'Đã xác thực').click()
  await button(page, 'Đã xác thực (46)').waitFor()
  await expectAccessible(page)
  await button(page, 'Chờ xác thực (0)').click()
  await button(page, 'Đã xác thực (46)').click()
  const lists = await app.requests('sign/v1.0/notification-list')
  expect(lists.filter(({ body }) => (body as { status: number }).status === 1)).toMatchObject([
    { query: { page: '0', size: '20' } },
  ])
  for (const count of [1, 2]) {
    await page.goBack()
    await app.requestVerification({ userName: 'thuy.vu', kind: 'seal' })
    await button(page, 'Xác thực ký điện tử').click()
    await button(page, `Chờ xác thực (${count})`).waitFor()
  }
})

test('after a failed load "try again" brings the devices, too', async () => {
  const page = await openWithDevice(app, 'phuong.do')
  await app.replies({ path: 'sign-remote-ca/v1.0/get-certificate-v1', status: 500, reply: '', times: 99 })
  await openCertificates(page, /^Intrust CA/)
  await button(page, 'Thử lại').waitFor()
  await app.forget()
  await button(page, 'Thử lại').click()
  await page.getByText('Thiết bị đã đăng ký (5)').waitFor()
  app.errors.length = 0
})

test("without notifications a device can't be registered", async () => {
  const page = await openWithDevice(app, 'phuong.do', { traits: { allowsNotifications: false } })
  await openCertificates(page, /^Intrust CA/)
  await button(page, 'Đăng ký thiết bị').click()
  await page.getByText('Đ/c vui lòng cấp quyền thông báo').waitFor()
  await button(page, 'Thoát').click()
  expect(await intrust('register-device')).toEqual([])
})

test('an identity paper is read, corrected and sent, and its pictures are nowhere afterwards', async () => {
  const page = await openWithDevice(app, 'anna.b')
  const take = async (side: string) => {
    await button(page, side).first().click()
    const choosing = page.waitForEvent('filechooser')
    await button(page, 'Chọn ảnh từ thiết bị').click()
    await (await choosing).setFiles('practice_bank/data/files/photo.jpg')
    await button(page, 'Dùng ảnh này').click()
  }
  const paper = { idCard: '001', name: 'AN', cardType: 'THECANCUOC', validDate: '' }
  const reply = {
    errorCode: '000',
    isSecurity: false,
    message: '',
    data: JSON.stringify({ ...paper, birthDay: 'Ngày 05 tháng 03 năm 2021' }),
  }
  await openCertificates(page, /^Orsa CA/)
  await button(page, 'Đăng ký chứng thư').click()
  await take('Chụp mặt trước')
  await take('Chụp mặt sau')
  // People needn't photograph the paper again if only the connection has failed.
  await app.replies({ path: 'file/v1.0/ocr-image', isLost: true })
  await button(page, 'Tiếp tục').click()
  await told(page, 'Không có kết nối mạng. Vui lòng kiểm tra rồi thử lại.')
  await app.replies({ path: 'file/v1.0/ocr-image', reply })
  await button(page, 'Tiếp tục').click()
  await page.getByLabel('Ngày sinh 05/03/2021').waitFor()
  await page.getByLabel('Ngày có hiệu lực 01/01/2020').waitFor()
  await page.getByLabel('Ngày hết hiệu lực Chọn').waitFor()
  await expectAccessible(page)
  await page.getByPlaceholder('Nhập email').fill('an.na@orsa.vn')
  await page.getByPlaceholder('Nhập họ và tên').focus()
  const devtools = await page.context().newCDPSession(page)
  for (const text of ['1', '1 N', '1 NA']) {
    await devtools.send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    })
  }
  await page.keyboard.insertText('1 NA')
  expect(await page.getByPlaceholder('Nhập họ và tên').inputValue()).toBe('AN NA')

  // When the paper is photographed again, the typed mail address stays.
  await button(page, 'Chụp lại').click()
  await button(page, 'Đồng ý').click()
  await button(page, 'Tiếp tục').click()
  await page.getByLabel('Ngày hết hiệu lực 05/03/2035').waitFor()
  const path = 'sign-remote-ca/v1.0/certificate'
  await app.replies({ path, reply: { errorCode: '500', isSecurity: false, message: 'x', data: null } })
  const register = async () => {
    await button(page, 'Đăng ký chứng thư').last().click()
    await button(page, 'Đồng ý').click()
  }
  await register()
  await told(page, 'Đăng ký chứng thư không thành công')
  await register()
  await button(page, 'Orsa CA (2)').waitFor()
  const [, sent] = await app.bodies<object>(path)
  expect(Object.entries(sent ?? {})).toEqual([
    ['authorizationEmail', 'an.na@orsa.vn'],
    ['authorizationMobileNo', ''],
    ['country', 'VN'],
    ['location', expect.any(String)],
    ['personalId', expect.any(String)],
    ['personalName', 'BẠCH AN NA'],
  ])
  const stored = await page.evaluate(async () => {
    const databases = await indexedDB.databases()
    return [...Object.keys(localStorage), ...(await caches.keys()), ...databases.map(({ name }) => name)]
  })
  expect(stored.filter((name) => /picture|image|identi/i.test(name ?? ''))).toEqual([])

  await button(page, /^Intrust CA/).click()
  await button(page, 'Đăng ký chứng thư').click()
  await take('Chụp mặt trước')
  await take('Chụp mặt sau')
  await button(page, 'Tiếp tục').click()
  const phone = page.getByPlaceholder('Nhập số điện thoại')
  await phone.click()
  await page.keyboard.insertText('(+84) 912 345 678')
  expect(await phone.inputValue()).toBe('+84912345678')
  await page.getByPlaceholder('Nhập email').fill('an.na@orsa.vn')
  await register()
  await typePassword(page, '123456')
  await button(page, 'Intrust CA (1)').waitFor()
  const successes = (await toastsOf(page)).filter((toast) => toast === 'Đăng ký chứng thư thành công')
  expect(successes).toHaveLength(2)
})
