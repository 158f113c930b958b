import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { leaveFor } from './support/leaveFor.ts'
import { resizeTo } from './support/resizeTo.ts'
import { scrollToEnd } from './support/scrollToEnd.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00' })

const approvals = 'sign/v1.0/home/list-approval-sign'
const options = 'text/v1.0/get-sign-option'

const chip = (page: Page, name: string) => button(page, new RegExp(`^${name}`))
/** The rows of the visible list. The text beside it has rows of its own. */
const rows = (page: Page) => page.locator('[aria-posinset]').filter({ visible: true })
const keyword = (page: Page) => page.getByPlaceholder('Tìm kiếm văn bản')
const bodies = async (path = approvals) => (await app.requests(path)).map(({ body }) => body)
const lastBody = async (path = approvals) => (await bodies(path)).at(-1)
const pages = async () => (await app.requests(approvals)).map(({ query }) => query.page)

const usualBody = {
  areaIds: [],
  typeIds: [],
  keyword: '',
  states: [-10],
  priorities: [-1],
  fromDate: '2025-12-11',
  toDate: '2026-03-11',
  mediaType: 5,
  tabId: 1,
  importantMark: null,
  comingSoonType: null,
  assistantIdV1: null,
}

const scrollUntil = (page: Page, isDone: () => Promise<boolean>) =>
  expect
    .poll(async () => (await isDone()) || (await scrollToEnd(page)), { interval: 500, timeout: 20_000 })
    .toBe(true)

test('a list loads each page once, and returns as people have left it', async () => {
  const page = await app.open()
  await app.replies({ path: options, reply: { errorCode: '001', message: '' } })
  await signIn(page, 'phuong.do')
  await button(page, 'Chờ ký (45)').waitFor()
  expect(await app.requests(approvals)).toMatchObject([{ query: { page: '0', size: '20' } }])
  expect(JSON.stringify(await lastBody())).toBe(JSON.stringify(usualBody))
  await expectAccessible(page)
  await expect.poll(() => app.errors.splice(0)).toHaveLength(1)

  await app.replies({ path: approvals, status: 500, times: 99 })
  await scrollUntil(page, async () => (await pages()).length > 2)
  await page.getByRole('button', { name: 'Thử lại' }).waitFor()
  expect(new Set(await pages())).toEqual(new Set(['0', '1']))
  // The answers from which signers can choose couldn't be loaded, so they are requested again.
  expect(await app.requests(options)).toHaveLength(2)
  await app.forget()
  await rows(page).first().waitFor()
  await expect.poll(() => app.errors.splice(0)).not.toEqual([])
  await scrollUntil(page, async () => (await page.locator('[aria-posinset="45"]').count()) > 0)
  expect(await pages()).toEqual(['1', '2'])

  await chip(page, 'Đã ký').click()
  await button(page, /^Đã ký \(\d+\)/).waitFor()
  const asked = await pages()
  await chip(page, 'Chờ ký').click()
  await page.locator('[aria-posinset="45"]').waitFor()
  expect(await pages()).toEqual(asked)
  expect(await app.requests(options)).toEqual([])
})

test('a search belongs to its tab, and begins with the "Search" key', async () => {
  const page = await app.open({ as: 'phuong.do' })
  await button(page, 'Chờ ký (45)').waitFor()
  await keyword(page).fill('abc')
  await page.waitForTimeout(300)
  expect(await bodies()).toHaveLength(1)
  await keyword(page).press('Enter')
  await button(page, 'Chờ ký (0)').waitFor()
  expect(await lastBody()).toEqual({ ...usualBody, keyword: 'abc' })
  await expectAccessible(page)

  await button(page, 'Ký nháy').click()
  await chip(page, 'Chờ ký nháy').waitFor()
  expect(await keyword(page).inputValue()).toBe('')
  await button(page, 'Ký duyệt').click()
  await button(page, 'Chờ ký (45)').waitFor()
  expect(await keyword(page).inputValue()).toBe('')
  expect(await lastBody()).toEqual(usualBody)
  await button(page, 'Bộ lọc').waitFor()
})

test('an assistant looks for important texts of one person, and sees how much time is left', async () => {
  const page = await app.open({ as: 'quan.trinh' })
  await button(page, 'Xét duyệt').click()
  const urgent = rows(page).filter({ hasText: '9032 - ' })
  await urgent.getByText(/^Còn 1\.\d+ giờ$/).waitFor()
  await urgent.getByText('Hỏa tốc').waitFor()
  await expectAccessible(page)

  await button(page, 'Bộ lọc').click()
  await page.getByLabel('Văn bản quan trọng').selectOption('Quan trọng')
  await page.getByLabel('Người xử lý').fill('quan')
  await page.getByRole('option', { name: 'Trịnh Minh Quân' }).click()
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await expect.poll(() => lastBody()).toMatchObject({ tabId: 3, importantMark: 1, assistantIdV1: 1003 })
  await button(page, 'Bộ lọc (đang áp dụng)').waitFor()

  await chip(page, 'Sắp tới lượt').click()
  const coming = { comingSoonType: 1, importantMark: null, assistantIdV1: null }
  await expect.poll(() => lastBody(`${approvals}/coming-soon`)).toMatchObject(coming)
  // The filter doesn't apply to this list, so the button doesn't show it as active.
  await button(page, 'Bộ lọc').waitFor()
})

test('the filter of the phone keeps the keyword, that of the tablet clears it too', async () => {
  const phone = await app.open({ as: 'phuong.do' })
  await button(phone, 'Bộ lọc').click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Tất cả', pressed: true }).waitFor()
  await button(phone, 'Hỏa tốc').click()
  await phone.getByLabel('Lĩnh vực').fill('tat')
  await phone.getByRole('option', { name: 'Tất cả' }).waitFor()
  await phone.getByLabel('Lĩnh vực').fill('tin dung')
  await phone.getByRole('option', { name: 'Tín dụng' }).click()
  await button(phone, 'Xác nhận').click()
  await expect.poll(() => lastBody()).toEqual({ ...usualBody, areaIds: [1], priorities: [4] })
  await button(phone, 'Bộ lọc (đang áp dụng)').click()
  await button(phone, 'Xóa bộ lọc').click()
  await expect.poll(() => lastBody()).toEqual(usualBody)

  const tablet = await app.open({ as: 'phuong.do', size: 'tablet' })
  await button(tablet, 'Bộ lọc').click()
  await tablet.getByPlaceholder('Nhập từ khóa').last().fill('tờ trình')
  await tablet.getByLabel('Khẩn', { exact: true }).check()
  await button(tablet, 'Tìm kiếm').click()
  await expect.poll(() => lastBody()).toEqual({ ...usualBody, keyword: 'tờ trình', priorities: [2] })
  const asked = (await bodies()).length
  await button(tablet, 'Bộ lọc (đang áp dụng)').click()
  await expectAccessible(tablet)
  await tablet.goBack()
  await button(tablet, 'Bộ lọc (đang áp dụng)').waitFor()
  expect(await bodies()).toHaveLength(asked)
  await button(tablet, 'Bộ lọc (đang áp dụng)').click()
  await button(tablet, 'Hủy').click()
  await expect.poll(() => lastBody()).toEqual(usualBody)
  expect(await tablet.getByPlaceholder('Nhập từ khóa').inputValue()).toBe('')
})

test('home and push messages open the right part of a list', async () => {
  const page = await app.open({ as: 'phuong.do' })
  await button(page, 'Trang chủ').click()
  await button(page, /Từ chối/).click()
  await button(page, 'Đã từ chối (0)').waitFor()
  await page.getByText('Không có dữ liệu').waitFor()
  await expectAccessible(page)

  const message = { feature_id: 'van_ban_ky_duyet', text_id: 0, receiver_id: 1008 }
  await app.push({
    title: 'Ký duyệt',
    body: JSON.stringify({ ...message, title: 'Ký', content: 'Có văn bản mới' }),
  })
  await page.getByText('Có văn bản mới').click()
  // The button had the same number before, so wait until it is pressed.
  await page.getByRole('button', { name: 'Chờ ký (45)', pressed: true }).waitFor()

  // The home page has just counted the texts. The list shows its old rows at once, and reloads in the background.
  await button(page, 'Trang chủ').click()
  const asked = (await bodies()).length
  await app.replies({ path: approvals, delay: 1000 })
  await button(page, /chờ ký\s*45/).click()
  await rows(page).first().waitFor()
  await expect.poll(async () => (await bodies()).length).toBe(asked + 1)
})

test('on the tablet each list has its own page, and late rows appear only there', async () => {
  const page = await app.open({ size: 'tablet' })
  await app.replies({ path: approvals, delay: 3000 })
  await signIn(page, 'phuong.do')
  await expect.poll(bodies).toHaveLength(1)
  await button(page, 'Ký ủy quyền').click()
  await button(page, 'Chờ ký (12)').waitFor()
  const shown = await rows(page).first().innerText()
  await page.waitForTimeout(3000)
  await expect.poll(() => rows(page).first().innerText()).toBe(shown)
  await button(page, 'Chờ ký (12)').waitFor()

  // Only the list that is shown again reloads, not the other one.
  await button(page, 'Ký duyệt').first().click()
  await button(page, 'Chờ ký (45)').waitFor()
  const asked = (await bodies()).length
  await button(page, 'Ký ủy quyền').click()
  await expect.poll(async () => (await bodies()).length).toBe(asked + 1)
})

test('a device that is unfolded shows the list that was open, and so does one that is folded', async () => {
  const page = await app.open({ as: 'hanh.ta' })
  const entry = page.getByRole('navigation', { name: 'Menu chính' }).locator('[aria-current]')
  for (const list of ['Xét duyệt', 'Ban hành']) {
    await button(page, list).click()
    await resizeTo(page, 'tablet')
    await expect.poll(() => entry.innerText()).toBe(list)
    await resizeTo(page, 'phone')
    await expect.poll(() => entry.innerText()).toBe('Ký điện tử')
    await page.getByRole('button', { name: list, exact: true, pressed: true }).waitFor()
  }
})

test('people who return to the tablet after some minutes see the latest state', async () => {
  const page = await app.open({ as: 'phuong.do', size: 'tablet' })
  await button(page, 'Ký duyệt').first().click()
  const details = () => app.requests('text/v1.0/sign-info')
  await expect.poll(details).toHaveLength(1)
  await page.getByText('Xem thêm').first().waitFor()
  await app.forget()
  // People may leave for 30 seconds to choose a file or take a photo. Nothing reloads then.
  await leaveFor(page, 30)
  await page.waitForTimeout(500)
  expect(await details()).toEqual([])
  await leaveFor(page, 300)
  await expect.poll(details).toHaveLength(1)
  expect(await app.requests(approvals)).toHaveLength(1)

  await button(page, 'Phòng họp').click()
  await button(page, /^A404/).click()
  await page.getByRole('heading', { name: 'Phòng họp 404 nhà A' }).waitFor()
  await app.forget()
  await leaveFor(page, 600)
  await expect.poll(() => app.requests('calendar/v1.0/meeting/by-resource-and-date')).toHaveLength(1)
})

test('the next person finds nothing of the one before, and people without lists see no error', async () => {
  const page = await app.open({ as: 'phuong.do' })
  await keyword(page).fill('tờ trình')
  await keyword(page).press('Enter')
  await expect.poll(() => lastBody()).toMatchObject({ keyword: 'tờ trình' })
  const signInNext = async (userName: string) => {
    await button(page, 'Trang chủ').click()
    await button(page, 'Thông tin cá nhân').click()
    await button(page, 'Đăng xuất').click()
    await button(page, 'Có').click()
    await signIn(page, userName)
    await button(page, 'Ký điện tử').click()
  }
  await signInNext('thuy.vu')
  await rows(page).first().waitFor()
  expect(await lastBody('sign/v1.0/home/list-submit-sign')).toEqual({ ...usualBody, tabId: 0, states: [0] })
  expect(await keyword(page).inputValue()).toBe('')
  expect(await button(page, 'Ký duyệt').count()).toBe(0)

  await signInNext('son.vo.amc')
  await page.getByText('Không có dữ liệu').waitFor()
  await expectAccessible(page)
})
