import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { chooseAction } from './support/chooseAction.ts'
import { newerVersion } from './support/newerVersion.ts'
import { openTransfer, pick } from './support/openTransfer.ts'
import { rowOf } from './support/rowOf.ts'
import { signIn } from './support/signIn.ts'
import { signOut } from './support/signOut.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'quan.trinh' })

/** Ends the session, as if the device had slept for more than half an hour. */
async function expire(page: Page) {
  await page.evaluate(() => {
    const now = performance.now.bind(performance)
    performance.now = () => now() + 31 * 60_000
    document.dispatchEvent(new Event('visibilitychange'))
  })
  await button(page, 'Đồng ý').click()
  await page.getByPlaceholder('Mật khẩu').waitFor()
}

const openDocuments = (page: Page) => page.getByRole('button', { name: /Văn bản$/ }).click()

async function openMission(page: Page) {
  await button(page, 'Khác').click()
  await button(page, 'Nhiệm vụ đơn vị').click()
  await button(page, 'Tạo mới nhiệm vụ').click()
}

async function openReportLines(page: Page) {
  await openDocuments(page)
  await button(page, 'Báo cáo văn bản').click()
  await button(page, 'Tiếp tục').click()
  const row = page.getByRole('checkbox', { name: 'Thông báo nghỉ lễ' })
  await row.waitFor()
  // When a test calls this again, the document is already ticked, and `check` changes nothing.
  await row.check()
  await button(page, 'Tiếp tục').click()
  await button(page, 'Sửa ý kiến Thông báo nghỉ lễ').click()
}

test.each<[string, (page: Page) => Promise<void>, string]>([
  ['a transfer', (page) => openTransfer(page, 5051), 'Ý kiến kèm theo'],
  ['a mission', openMission, 'Nội dung'],
  ['a line of a report', openReportLines, 'Ý kiến kèm theo'],
])('what was typed for %s is there again after the session has expired', async (_, open, label) => {
  const page = await app.open()
  const field = page.getByRole('textbox', { name: label })
  await open(page)
  await field.fill('Xem giúp trước thứ Sáu')
  // There is a newer version, but the sign-in page doesn't reload for it. Otherwise the text would be lost.
  await page.route(page.url(), newerVersion)
  await expire(page)
  await signIn(page, 'quan.trinh')
  await open(page)
  await expect.poll(() => field.inputValue()).toBe('Xem giúp trước thứ Sáu')
})

test('the chosen receivers of a transfer are there again after the session has expired', async () => {
  const page = await app.open({ as: 'thuy.vu' })
  /** Presses the button, and returns the receivers that the bank gets. The question that follows is closed. */
  const receivers = async () => {
    await button(page, 'Chuyển văn bản').last().click()
    await button(page, 'Hủy').click()
    return (await app.bodies('document/v1.0/check-transferred')).at(-1)
  }
  await openTransfer(page, 5001)
  await pick(page, 'Nhập tên người nhận', 'anna.b')
  await pick(page, 'Nhập tên đơn vị', 'Ban Tổng Giám đốc')
  await button(page, 'Bỏ Hoàng Nhật Minh').click()
  await button(page, 'Chọn nhóm nhận văn bản').click()
  await page.getByRole('checkbox', { name: 'Tổ thư ký' }).click()
  await button(page, 'Xác nhận').click()
  await button(page, /^Tổ thư ký/).click()
  const members = page.getByRole('listitem').filter({ has: button(page, 'Bỏ Tổ thư ký') })
  await members.getByRole('listitem').getByRole('button', { name: /^Bỏ / }).first().click()
  const chosen = await receivers()
  expect(chosen).toMatchObject({
    individuals: [{}],
    organizations: [{ employeeIds: [1007] }],
    excludes: [{ memberExcludes: [expect.any(Number)] }],
  })
  await expire(page)
  await signIn(page, 'thuy.vu')
  await openTransfer(page, 5001)
  await page.getByText('Tổ thư ký (2)').waitFor()
  expect(await receivers()).toEqual(chosen)
})

test('colleagues who were chosen to initial a text are there again after the session has expired', async () => {
  const page = await app.open({ as: 'hung.dinh' })
  const openHandover = async () => {
    await button(page, 'Ký điện tử').click()
    await button(page, 'Ký duyệt').first().click()
    await rowOf(page, 9015).click()
    await chooseAction(page, 'Chuyển ký nháy')
  }
  const comment = page.getByPlaceholder('Nhập ý kiến')
  await openHandover()
  await page.getByPlaceholder('Tên, email hoặc tài khoản').fill('khanh.cao')
  await button(page, /khanh.cao@/).click()
  await comment.fill('Nhờ đồng chí ký nháy')
  await button(page, 'Thêm người').click()
  await expire(page)
  await signIn(page, 'hung.dinh')
  await openHandover()
  await expect.poll(() => comment.inputValue()).toBe('Nhờ đồng chí ký nháy')
  await button(page, 'Bỏ Cao Gia Khánh').waitFor()
})

test('a report that was interrupted keeps its recipients', async () => {
  const page = await app.open()
  const leader = button(page, 'Bỏ Tổng Giám đốc Hoàng Nhật Minh')
  await openDocuments(page)
  await button(page, 'Báo cáo văn bản').click()
  await leader.click()
  await button(page, 'Tiếp tục').click()
  await page.getByRole('checkbox', { name: 'Thông báo nghỉ lễ' }).check()
  await expire(page)
  await signIn(page, 'quan.trinh')
  await openDocuments(page)
  await button(page, 'Báo cáo văn bản').click()
  await button(page, 'Tiếp tục').waitFor()
  expect(await leader.count()).toBe(0)
  await button(page, 'Tiếp tục').click()
  await expect.poll(() => page.getByRole('checkbox', { name: 'Thông báo nghỉ lễ' }).isChecked()).toBe(true)
})

test('if the session expires while something is sent, it is not sent a second time after the new sign-in', async () => {
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  const path = 'mission/v1.0/leader-assignment'
  const field = page.getByRole('textbox', { name: /^Nội dung/ })
  const openForm = async () => {
    await button(page, 'Nhiệm vụ đơn vị').click()
    await button(page, 'Giao việc').click()
    await button(page, 'Chỉ đạo trực tiếp').last().click()
  }
  await openForm()
  await field.fill('Làm ngay')
  await app.replies({ path, afterWork: true, isLost: true, delay: 1000 })
  await button(page, 'Xác nhận').click()
  await expect.poll(() => app.requests(path)).toHaveLength(1)
  await expire(page)
  await signIn(page, 'hung.dinh')
  await openForm()
  await expect.poll(() => field.inputValue()).toBe('Làm ngay')
  await button(page, 'Xác nhận').click()
  await field.waitFor({ state: 'detached' })
  expect(await app.requests(path)).toHaveLength(1)
})

test('people who leave the form or sign out give up what they have typed', async () => {
  const page = await app.open()
  const field = page.getByRole('textbox', { name: 'Nội dung' })
  const signInAnew = async () => {
    await signIn(page, 'quan.trinh')
    await openMission(page)
    expect(await field.inputValue()).toBe('')
    await field.fill('Kiểm kê máy chủ')
  }
  await openMission(page)
  await field.fill('Kiểm kê máy chủ')
  await page.goBack()
  await button(page, 'Thoát').click()
  await field.waitFor({ state: 'detached' })
  await expire(page)

  await signInAnew()
  await expire(page)
  await signIn(page, 'quan.trinh')
  await button(page, 'Trang chủ').click()
  await signOut(page)

  await signInAnew()
  await expire(page)
  const other = await page.context().newPage()
  await other.goto(page.url())
  await signIn(other, 'quan.trinh')
  await button(other, 'Trang chủ').click()
  await signOut(other)
  await signInAnew()
})

test('the data of Parley stay when the same person goes on in another tab, and are deleted for the next one', async () => {
  const page = await app.open()
  const other = await page.context().newPage()
  await other.goto(page.url())
  await signIn(other, 'quan.trinh')
  await button(other, 'Trang chủ').click()
  const key = 'com.orsabank.parleydraft'
  await other.evaluate((key) => localStorage.setItem(key, 'Chào cả nhà'), key)
  const stored = () => other.evaluate((key) => localStorage.getItem(key), key)
  await expire(page)
  expect(await stored()).toBe('Chào cả nhà')
  await signIn(page, 'anna.b')
  await expect.poll(stored).toBe(null)
})
