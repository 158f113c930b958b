import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { resizeTo } from './support/resizeTo.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

/** Plain pages replace the screens of other areas. They show the arguments with which they were opened. */
const app = await startApp({
  now: '2026-03-10T08:00',
  path: 'dev/tryout.html?standIns=/signList,/contact,/leaderSchedule',
})

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const entries = (page: Page) => page.getByRole('navigation', { name: 'Menu chính' }).getByRole('button')
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })

test('an assistant begins with what is to be signed, and stays at home when the device is turned', async () => {
  const page = await app.open({ as: 'quan.trinh' })
  await heading(page, '/signList').waitFor()
  await page.getByLabel('Note').fill('half a thought')
  await expect.poll(() => entries(page).count()).toBe(0)
  await page.getByLabel('Note').blur()
  await button(page, 'Trang chủ').click()
  await heading(page, 'Trịnh Minh Quân').waitFor()
  await expectAccessible(page)
  await page.setViewportSize({ width: 844, height: 390 })
  await heading(page, 'Trịnh Minh Quân').waitFor()
  await page.setViewportSize({ width: 390, height: 844 })
  await button(page, 'Ký điện tử').click()
  expect(await page.getByLabel('Note').inputValue()).toBe('half a thought')
})

test.each([
  [100, '99+'],
  [99, '99'],
  [0, ''],
])('of %i items the tabs say "%s"', async (count, badge) => {
  const found = { content: [], totalElements: count, totalPages: 5, last: true }
  await app.replies({
    path: 'document/v1.0/search',
    reply: { errorCode: '000', data: JSON.stringify(found) },
  })
  await app.replies({
    path: 'user/v1.0/detail-user',
    reply: { initiativeNotRead: count, opinionNotRead: 0 },
  })
  const page = await app.open({ as: 'quan.trinh' })
  const texts = () => entries(page).allInnerTexts()
  await expect
    .poll(async () => (await texts()).map((text) => text.replace(/\s+/g, ' ').trim()))
    .toEqual(['Trang chủ', 'Ký điện tử', `${badge} Văn bản`.trim(), `${badge} Parley`.trim(), 'Khác'])
  expect(await page.getByRole('button', { description: 'Chưa đọc' }).count()).toBe(badge ? 2 : 0)
})

test('the side menu opens when it is dragged, covers the page, and closes again', async () => {
  const page = await app.open({ as: 'mai.duong', size: 'tablet' })
  await heading(page, '/signList').waitFor()
  const menu = page.getByRole('navigation', { name: 'Menu chính' })
  const width = async () => (await menu.boundingBox())?.width
  const drag = async (distance: number) => {
    await animationsEnd(page)
    await page.mouse.move(40, 300)
    await page.mouse.down()
    await page.mouse.move(40 + distance, 300, { steps: 4 })
    await page.mouse.up()
  }
  await drag(31)
  await expect.poll(width).toBe(75)
  await drag(32)
  await expect.poll(width).toBe(200)
  await expectAccessible(page)
  await page.mouse.click(800, 600)
  await expect.poll(width).toBe(75)
  await button(page, 'Ký nháy').click()
  await page.getByText('{"listKind":5}').waitFor()
})

test('in a window as small as a phone the page stays, with all that is typed there', async () => {
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  await button(page, 'Danh bạ').click()
  const note = page.getByLabel('Note').filter({ visible: true })
  await note.fill('half a thought')
  for (const size of ['phone', 'tablet', 'phone'] as const) {
    await resizeTo(page, size)
    expect(await note.inputValue()).toBe('half a thought')
  }
  await expectAccessible(page)
  await page.goBack()
  await heading(page, 'Đinh Quang Hùng').waitFor()
})

test('the settings offer what the person may use', async () => {
  const page = await app.open({ as: 'hung.dinh' })
  await button(page, 'Khác').click()
  await button(page, 'Lịch lãnh đạo ngân hàng').click()
  await page.getByText('"leaderBank"').waitFor()
  await page.goBack()
  await button(page, 'Thiết lập ảnh chữ ký').click()
  await page.getByRole('dialog', { name: 'Thiết lập ảnh chữ ký' }).waitFor()
  await page.goBack()
  await expectAccessible(page)
})

test('pages that were first opened offline load by themselves when the connection is back', async () => {
  const page = await app.open({ as: 'hung.dinh' })
  const open = (tab: string) => entries(page).filter({ hasText: tab }).click()
  const pages = [
    ['Trang chủ', 'Đinh Quang Hùng'],
    ['Parley', 'Góp ý'],
    ['Khác', 'Danh bạ'],
  ] as const
  await heading(page, '/signList').waitFor()
  await page.context().setOffline(true)
  for (const [tab] of pages) {
    await open(tab)
    await page.locator('[data-shown]').getByText('Tải lại').waitFor()
  }
  // One lost call must not hide its part of the page for ever.
  await app.replies({ path: 'sys/v1.0/parameters/find-by-codes', isLost: true })
  await page.context().setOffline(false)
  for (const [tab, text] of pages) {
    await open(tab)
    await page.locator('[data-shown]').getByText(text).first().waitFor()
  }
  await open('Trang chủ')
  await open('Khác')
  await button(page, 'Lịch lãnh đạo ngân hàng').waitFor()
  app.errors.splice(0)
})

test("a setting that loads late doesn't move the others", async () => {
  const page = await app.open({ as: 'hung.dinh' })
  await app.replies({ path: 'sys/v1.0/parameters/find-by-codes', afterWork: true, delay: 1500 })
  await button(page, 'Khác').click()
  await button(page, 'Lịch lãnh đạo đơn vị').waitFor()
  const places = () =>
    page
      .getByRole('main')
      .locator('li button')
      .evaluateAll((rows) => rows.map((row) => [row.textContent, row.getBoundingClientRect().top]))
  const before = await places()
  await button(page, 'Lịch lãnh đạo ngân hàng').waitFor()
  expect((await places()).slice(0, -1)).toEqual(before)
})

test('the next person finds no page, badge or text of the one before', async () => {
  const page = await app.open({ as: 'mai.duong', size: 'tablet' })
  await button(page, 'Danh bạ').click()
  await button(page, 'Mở rộng menu').click()
  await button(page, /Dương Tuyết Mai/i).click()
  await button(page, 'Đăng xuất').click()
  await button(page, 'Có').click()
  await signIn(page, 'tam.ly')
  await heading(page, '/signList').waitFor()
  expect(await heading(page, '/contact').count()).toBe(0)
  await button(page, 'Mở rộng menu').waitFor()
})
