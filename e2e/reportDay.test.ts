import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { resizeTo } from './support/resizeTo.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00' })

const sizes = ['phone', 'tablet'] as const
type Size = (typeof sizes)[number]

const [list, leaders, search] = [
  'report-note/v1.0/get-list',
  'report-note/v1.0/selected-leader',
  'document/v1.0/search',
]
const everything = { reportId: 31, keyword: '', isNote: null, organGroupIds: null, textGroupIds: null }
const titled = (page: Page, day: string) =>
  page.getByRole('heading', { name: `Văn bản báo cáo ngày ${day}` }).waitFor()
const tab = (page: Page, name: string) => page.getByRole('tab', { name })

async function openReport(as: string, size: Size, tile = /^Tổng số/) {
  const page = await app.open({ as, size })
  await button(page, 'Trang chủ').click()
  await page.getByRole('button', { name: tile }).first().click()
  await titled(page, '10/03/2026')
  return page
}

/** Opens the report of five days ago through a push message. */
async function openReport88(as: string, receiver_id: number, size: Size) {
  const page = await app.open({ as, size })
  const note = { feature_id: 'comment_report_note', report_id: 88, report_date: '2026-03-05', receiver_id }
  await app.push({ body: JSON.stringify({ ...note, title: 'Ý kiến chỉ đạo', content: 'Xem báo cáo' }) })
  await page.getByRole('button', { name: 'Ý kiến chỉ đạo' }).click()
  await titled(page, '05/03/2026')
  await tab(page, 'Tổng số (2)').waitFor()
  return page
}

test.each(sizes)('on a %s the lines of a report load page by page', async (size) => {
  const page = await openReport('hung.dinh', size, /^Quan trọng/)
  await expect.poll(() => app.bodies(list)).toEqual([{ ...everything, isNote: 1 }])
  await tab(page, 'Quan trọng (6)').waitFor()
  await tab(page, 'Tổng số').click()
  await tab(page, 'Tổng số (45)').waitFor()
  await expectAccessible(page)
  const line = page.getByRole('button', { name: /Kính trình Lãnh đạo|Đơn vị đã|Còn chờ|Đề nghị gia hạn/ })
  await expect
    .poll(async () => {
      await line.last().hover()
      await page.mouse.wheel(0, 3000)
      return (await app.requests(list)).map(({ query }) => query.page)
    })
    .toEqual(['0', '0', '1', '2'])

  // On the tablet, the filters are above the lines. On the phone, they are in a panel.
  if (size === 'phone') await button(page, 'Bộ lọc').click()
  await page.getByLabel('Nhóm đơn vị:').selectOption({ label: 'Khối Khách hàng doanh nghiệp' })
  if (size === 'phone') {
    await expectAccessible(page)
    await button(page, 'Tìm kiếm').click()
  }
  const ofGroup = { ...everything, organGroupIds: [400] }
  await expect.poll(async () => (await app.bodies(list)).at(-1)).toEqual(ofGroup)
  if (size === 'tablet') {
    // The next tap also searches for what was typed.
    await page.getByPlaceholder('Số, tên hoặc nội dung').fill('don vi')
    await tab(page, 'Quan trọng').click()
    const narrowed = { ...ofGroup, keyword: 'don vi', isNote: 1 }
    await expect.poll(async () => (await app.bodies(list)).at(-1)).toEqual(narrowed)
  }

  // When the window gets wider, the report is still a page of its own, with a back button.
  await resizeTo(page, 'tablet')
  await button(page, 'Quay lại').click()
  await button(page, 'Trang chủ').click({ trial: true })
})

test('on the tablet back leads to the chart that was tapped, and so does the menu', async () => {
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  await button(page, 'Trang chủ').click()
  const column = button(page, /^Khối Khách hàng doanh nghiệp, /)
  await column.click()
  await titled(page, '10/03/2026')
  await expect.poll(() => app.bodies(list)).toEqual([{ ...everything, organGroupIds: [400] }])
  await page.goBack()
  await column.waitFor()
  // When nothing loads any more, everything above the column has its final size.
  await page.waitForLoadState('networkidle')
  const place = await column.boundingBox()
  await column.click()
  await titled(page, '10/03/2026')
  await button(page, 'Trang chủ').click()
  await expect.poll(() => column.boundingBox()).toEqual(place)
  expect(place?.y).toBeLessThan(834)
  const titles = page.getByRole('heading', { name: /^Văn bản báo cáo ngày/ })
  expect(await titles.count()).toBe(0)

  // In a window as narrow as a phone the report stays, and back leads to the same place.
  await column.click()
  await resizeTo(page, 'phone')
  expect(await titles.count()).toBe(1)
  await page.goBack()
  await expect.poll(() => titles.count()).toBe(0)
  await button(page, 'Trang chủ').click({ trial: true })
})

test.each(sizes)('on a %s the chosen leader stays, and only the newest day counts', async (size) => {
  const page = await openReport('quan.trinh', size)
  const leader = page.getByLabel('Lãnh đạo')
  await leader.selectOption({ label: 'Phó Tổng Giám đốc Đỗ Lan Phương' })
  const asked = async () => (await app.bodies(list)).length
  await expect.poll(asked).toBe(2)
  await tab(page, 'Quan trọng').click()
  await expect.poll(asked).toBe(3)
  await tab(page, 'Tổng số').click()
  await expect.poll(asked).toBe(4)
  await expectAccessible(page)
  const today = (await app.bodies(list)).at(-1)
  const pull = async () => (await fingersOn(page))([[300, 400]], [[300, 560]])
  await pull()
  await expect.poll(async () => (await app.bodies(list)).slice(-2)).toEqual([today, today])
  expect(await leader.inputValue()).toBe('1008')

  const pick = async (day: string) => {
    if (size === 'phone') await button(page, 'Bộ lọc').click()
    await page.getByRole('button', { name: /^Ngày báo cáo/ }).click()
    await page.getByRole('dialog').getByText(day, { exact: true }).click()
    if (size === 'phone') await button(page, 'Tìm kiếm').click()
  }
  await pick('8')
  await page.getByRole('tabpanel').getByText('Không có dữ liệu').waitFor()
  expect(await button(page, 'Xem chỉ đạo').count()).toBe(0)

  await app.replies({ path: leaders, delay: 3000 })
  await pick('5')
  await pick('10')
  await button(page, 'Xem chỉ đạo').waitFor()
  await page.waitForTimeout(3500)
  await titled(page, '10/03/2026')
  expect((await app.bodies(list)).at(-1)).toEqual(today)

  await app.replies({ path: list, reply: { errorCode: '500', message: '', data: null } })
  await tab(page, 'Quan trọng').click()
  await page.getByRole('tabpanel').getByText('Không tải được dữ liệu.').waitFor()
  app.errors.splice(0)
  await pull()
  await tab(page, 'Quan trọng (').waitFor()
})

test.each(sizes)('on a %s the leader writes a direction that the others read', async (size) => {
  const page = await openReport('hung.dinh', size)
  await button(page, 'Chỉ đạo').click()
  const text = page.getByPlaceholder('Nhập nội dung')
  await button(page, 'Lưu').click()
  await expect.poll(() => toastsOf(page)).toEqual(['Vui lòng nhập nội dung'])
  await text.fill('a'.repeat(1001))
  await button(page, 'Lưu').click()
  await told(page, 'Ý kiến chỉ đạo không được vượt quá 1000 ký tự')
  await text.fill('a'.repeat(1000))
  await app.replies({
    path: 'report-note/v1.0/comment',
    reply: { errorCode: '500', message: '', data: null },
  })
  await button(page, 'Lưu').click()
  await told(page, 'Gửi ý kiến chỉ đạo không thành công')
  await expectAccessible(page)
  await button(page, 'Lưu').click()
  await told(page, 'Đã gửi ý kiến chỉ đạo')
  const sent = { reportId: 31, comment: 'a'.repeat(1000) }
  expect(await app.bodies('report-note/v1.0/comment')).toEqual([sent, sent])

  // If the answer gets lost, the application finds the direction at the bank. An older one with the same words doesn't
  // count.
  await button(page, 'Chỉ đạo').click()
  await text.fill(sent.comment)
  await app.loseAnswer('report-note/v1.0/comment')
  await button(page, 'Lưu').click()
  await text.waitFor({ state: 'detached' })
  expect(await app.requests('report-note/v1.0/comment')).toHaveLength(3)
  app.errors.splice(0)
  await app.forget()

  const other = await openReport('hanh.ta', size)
  await button(other, 'Xem chỉ đạo').click()
  await other.getByText('a'.repeat(1000)).first().waitFor()
  await expectAccessible(other)
  await expect
    .poll(async () => {
      await other.getByRole('dialog').getByText('Đinh Quang Hùng').last().hover()
      await other.mouse.wheel(0, 3000)
      return (await app.requests('report-note/v1.0/get-comment')).map(({ query }) => query.page)
    })
    .toEqual(['0', '1', '2'])
})

test.each(sizes)(
  'on a %s its author can open a reported document, others only see what the report says about it',
  async (size) => {
    const page = await openReport88('quan.trinh', 1003, size)
    // A tap beside the dialog leaves it open.
    if (size === 'tablet') await page.mouse.click(5, 400)
    const line = (page: Page) => page.getByRole('button', { name: /hóa đơn điện tử/ })
    await expectAccessible(page)
    await app.replies({ path: search, status: 500 })
    await app.forget()
    await app.replies({ path: search, status: 500 })
    await line(page).click()
    await told(page, 'Không tải được dữ liệu.')
    app.errors.splice(0)
    await line(page).click()
    await expect
      .poll(() => app.bodies('document/v1.0/detail/info'))
      .toEqual([{ documentId: 5005, staffIdVof2: 0, reportId: 88 }])
    expect(await app.bodies(search)).toEqual([
      expect.objectContaining({ id: 5005 }),
      expect.objectContaining({ id: 5005 }),
    ])
    await page.goBack()
    await line(page).click({ trial: true })
    if (size === 'phone') {
      await (await fingersOn(page))([[200, 300]], [[200, 440]])
      await expect.poll(() => app.bodies(list)).toEqual([{ ...everything, reportId: 88 }])
    }

    const other = await openReport88('hung.dinh', 1005, size)
    await app.forget()
    await line(other).click()
    await other.getByRole('heading', { name: 'Trích yếu' }).waitFor()
    await expectAccessible(other)
    expect(await app.requests()).toEqual([])
  },
)
