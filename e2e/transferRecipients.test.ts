import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { openTransfer, pick } from './support/openTransfer.ts'
import { placeOf } from './support/placeOf.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'thuy.vu' })

const sizes = ['phone', 'tablet'] as const

const check = 'document/v1.0/check-transferred'
const managers = 'user/v1.0/managers'

const pickUnit = (page: Page, name: string) => pick(page, 'Nhập tên đơn vị', name)
const pickPerson = (page: Page, name: string) => pick(page, 'Nhập tên người nhận', name)

/** Sends the form, and returns what the service receives. The question that follows is closed. */
async function sentBy(page: Page) {
  const before = (await app.bodies(check)).length
  await button(page, 'Chuyển văn bản').last().click()
  await button(page, 'Hủy').click()
  const sent = (await app.bodies(check)).slice(before)
  expect(sent).toHaveLength(1)
  return sent[0] as Record<'organizations' | 'excludes' | 'individuals', unknown>
}

test.each(sizes)('on a %s the managers of units get a document, except for removed people', async (size) => {
  const page = await app.open({ size })
  await openTransfer(page, 5008)
  await pickUnit(page, 'Ban Tổng Giám đốc')
  await page.getByText('Hoàng Nhật Minh').waitFor()
  expect(await app.bodies(managers)).toEqual([{ sysOrgIds: [100], isDefaultRole: true }])
  await expectAccessible(page)
  await button(page, 'Bỏ Hoàng Nhật Minh').click()
  await page.getByText('Ban Tổng Giám đốc (1)').waitFor()
  await pickUnit(page, 'Khối Công nghệ thông tin')
  await page.getByText('Khối Công nghệ thông tin (1)').waitFor()
  expect((await sentBy(page)).organizations).toEqual([
    { employeeIds: [], sysOrgId: 300 },
    { employeeIds: [1007], sysOrgId: 100 },
  ])

  await button(page, 'Bỏ Ban Tổng Giám đốc').click()
  const focused = () => page.evaluate(() => document.activeElement?.role)
  if (size === 'tablet') await expect.poll(focused).toBe('dialog')
  await pickUnit(page, 'Mạng lưới chi nhánh')
  await expect.poll(() => toastsOf(page)).toEqual([expect.stringMatching('^Đơn vị chưa có lãnh đạo')])
  // If the managers of a chosen unit can't be loaded, the form isn't sent without them.
  const checks = (await app.bodies(check)).length
  await app.replies({ path: managers, status: 500, delay: 1500 })
  await pickUnit(page, 'Ban Tổng Giám đốc')
  await button(page, 'Chuyển văn bản').last().click()
  await expect.poll(() => toastsOf(page)).toHaveLength(2)
  await expect.poll(() => button(page, 'Chuyển văn bản').last().isEnabled()).toBe(true)
  expect(await app.bodies(check)).toHaveLength(checks)

  await button(page, 'Chọn từ cây đơn vị').click()
  await page.getByPlaceholder('Tìm đơn vị').fill('Khối Công nghệ')
  await page.getByRole('checkbox', { name: 'Khối Công nghệ thông tin' }).uncheck()
  await button(page, 'Hủy').click()
  await button(page, 'Chọn từ cây đơn vị').click()
  await page.getByRole('checkbox').first().waitFor()
  await expectAccessible(page)
  await page.getByPlaceholder('Tìm đơn vị').fill('Ban Tổng')
  await page.getByRole('checkbox', { name: 'Ban Tổng Giám đốc' }).check()
  await page.getByPlaceholder('Tìm đơn vị').fill('Mạng lưới')
  await page.getByRole('checkbox', { name: 'Mạng lưới chi nhánh' }).check()
  await expectAccessible(page)
  await app.replies({ path: managers, status: 500 })
  await button(page, 'Tiếp tục').click()
  await told(page, 'Không tải được dữ liệu.')
  await button(page, 'Tiếp tục').click()
  await page.getByText('Ban Tổng Giám đốc (2)').waitFor()
  await expectAccessible(page)
  expect((await sentBy(page)).organizations).toEqual([
    { employeeIds: [], sysOrgId: 100 },
    { employeeIds: [], sysOrgId: 300 },
  ])
})

test.each(sizes)('on a %s a secret document goes to managers only', async (size) => {
  const page = await app.open({ size })
  await openTransfer(page, 5002)
  await page.getByText('Đây là văn bản mật.').waitFor()
  await pickPerson(page, 'anna.b')
  await expect.poll(() => toastsOf(page)).toEqual(['Văn bản mật chỉ được chuyển đến cán bộ quản lý.'])
  await pickPerson(page, 'hung.dinh')
  await page.getByText('Đinh Quang Hùng (hung.dinh)').waitFor()
  expect(await app.bodies('user/v1.0/check-manager')).toEqual([1001, 1005])
  await expectAccessible(page)
  expect((await sentBy(page)).individuals).toEqual([{ employeeId: 1005 }])

  // People who were chosen recently are suggested, and marked if they are in the form already.
  await page.getByPlaceholder('Nhập tên người nhận').click()
  await page.getByText('Đã có trong danh sách nhận văn bản').waitFor()
  expect(await page.getByRole('option').count()).toBe(1)
  await expectAccessible(page)
})

test('people learn that a name was only typed, even if its section is closed by now', async () => {
  const page = await app.open()
  await openTransfer(page, 5008)
  await pickPerson(page, 'hung.dinh')
  await page.getByPlaceholder('Nhập tên người nhận').fill('tung')
  await page.getByRole('option').waitFor()
  // While suggestions are open, this button is hidden from screen readers, but people can still tap it.
  const section = page.getByRole('button', { name: /^Chuyển đến cá nhân/, includeHidden: true })
  await section.click()
  await page.getByPlaceholder('Nhập tên người nhận').waitFor({ state: 'hidden' })
  await button(page, 'Chuyển văn bản').click()
  await told(page, 'Chưa chọn trong danh sách: tung')
})

test('a comment becomes a template, and a template a comment', async () => {
  const page = await app.open()
  await openTransfer(page, 5008)
  await button(page, 'Lưu mẫu').click()
  await expect.poll(() => toastsOf(page)).toEqual(['Vui lòng nhập ý kiến trước khi lưu mẫu.'])
  await page.getByPlaceholder('Nhập nội dung').fill('Xem giúp')
  const { middle } = await placeOf(button(page, 'Lưu mẫu'))
  const devtools = await page.context().newCDPSession(page)
  const tap = async (madeAt: number) => {
    const [x, y] = middle
    const timestamp = madeAt / 1000
    await devtools.send('Input.dispatchTouchEvent', {
      type: 'touchStart',
      touchPoints: [{ x, y }],
      timestamp,
    })
    await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [], timestamp })
  }
  const now = Date.now()
  await tap(now)
  await told(page, 'Đã lưu mẫu ý kiến.')
  await expect.poll(() => page.locator('[data-shield]').count()).toBe(0)
  // This is the second tap of a double tap. The busy device delivers this tap late, after the bank's answer.
  await tap(now + 150)
  await button(page, 'Chọn mẫu').click()
  await button(page, /Đồng ý\.$/).click()
  expect(await app.bodies('document/v1.0/add-template')).toEqual([{ name: 'Xem giúp', type: 1 }])

  // A comment that is stored nowhere else is only replaced if people agree.
  const comment = page.getByPlaceholder('Nhập nội dung')
  await comment.fill('Đề nghị xem kỹ điều 5')
  await button(page, 'Chọn mẫu').click()
  for (const answer of ['Hủy', 'Đồng ý']) {
    await button(page, /Đồng ý\.$/).click()
    await page.getByText('Mẫu này sẽ thay cho nội dung').waitFor()
    await expectAccessible(page)
    expect(await comment.inputValue()).toBe('Đề nghị xem kỹ điều 5')
    await button(page, answer).click()
  }
  await pickPerson(page, 'hung.dinh')
  expect(await sentBy(page)).toMatchObject({ content: 'Đồng ý.' })
})
