import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { pullDown } from './support/pullDown.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

/** Plain pages replace the screens of other areas. They show the arguments with which they were opened. */
const app = await startApp({
  now: '2026-03-10T09:30',
  path: 'dev/tryout.html?standIns=/signList,/report-document,/scheduleWorkVacation',
})

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const shownArguments = (page: Page) => page.locator('output:visible').innerText()

async function openHome(userName: string, size: 'phone' | 'tablet' = 'phone') {
  const page = await app.open({ as: userName, size })
  await button(page, 'Trang chủ').click()
  return page
}

const reply = (data: unknown) => ({ errorCode: '000', data: JSON.stringify(data) })
const refusal = { errorCode: '500', message: 'Lỗi', data: null }

test("every figure is loaded once, and a slow one doesn't delay the others", async () => {
  await app.replies({ path: 'sign/v1.0/sla', delay: 10_000 })
  const page = await openHome('quan.trinh')
  await button(page, /Hồ sơ chờ xét duyệt\s*Lũy kế\s*[1-9]/).waitFor()
  await button(page, /Văn bản sắp xử lý\s*[1-9]/).waitFor()
  await button(page, /Văn bản chưa đọc\s*\d{3}/).waitFor()
  await page.getByText('TRINH MINH QUAN').waitFor()
  await expectAccessible(page)

  const bodies = async (path: string) => (await app.requests(path)).map(({ body }) => JSON.stringify(body))
  const days = '"fromDate":"2025-12-11","toDate":"2026-03-10"'
  expect(await bodies('sign/v1.0/home/text-count-v2/support')).toEqual([`{"type":1,${days}}`])
  expect(await bodies('sign/v1.0/home/text-count-forthcoming')).toEqual([
    `{"areaIds":[],"typeIds":[],"keyword":"","priorities":[-1],${days},"comingSoonType":true}`,
  ])
})

test('each figure is loaded again when people return home from another tab or page', async () => {
  const page = await openHome('quan.trinh', 'tablet')
  const figures = [
    'sign/v1.0/home/text-count-v2',
    'sign/v1.0/home/text-count-v2/support',
    'sign/v1.0/home/text-count-forthcoming',
    'document/v1.0/count-document',
    'report-note/v1.0/count',
    'mission/v1.0/dashboard',
    'mission/v1.0/dashboard-monthly',
    'mission/v1.0/dashboard-org',
    'sign-remote-ca/v1.0/get-certificate-v1',
    'text/v1.0/sla/count-text',
    'sign/v1.0/sla',
  ]
  const asked = (times: number) =>
    expect
      .poll(() => Promise.all(figures.map(async (path) => [path, (await app.requests(path)).length])))
      .toEqual(figures.map((path) => [path, times]))
  await asked(1)
  await button(page, /^Văn bản$/).click()
  await button(page, 'Trang chủ').click()
  await asked(2)
  await button(page, 'Tiện ích khác').click()
  await page.getByRole('heading', { name: 'Tiện ích khác' }).waitFor()
  await asked(2)
  await page.goBack()
  await asked(3)
  // Only people who may see the schedule load its figures.
  expect(await app.requests('calendar/v1.0/vacation/count')).toEqual([])
})

test.each([
  ['thuy.vu', 'phone', /^Từ chối/, { listKind: 4, statuses: [2] }],
  ['quan.trinh', 'tablet', /^Văn bản sắp xử lý/, { listKind: 3, statuses: [-99] }],
  ['hung.dinh', 'phone', /^Tổng số/, { report: { reportDate: '2026-03-10' } }],
  ['hung.dinh', 'tablet', /^Từ chối/, { listKind: 1, statuses: [-20] }],
  ['hung.dinh', 'tablet', /^Quan trọng/, { report: { reportDate: '2026-03-10' }, onlyImportant: true }],
] as const)('%s opens on a %s what is behind a number', async (userName, size, tile, expected) => {
  const page = await app.goOn({ as: userName, size })
  await button(page, 'Trang chủ').click()
  await button(page, tile).click()
  await expect.poll(() => shownArguments(page)).toMatch(/^\{/)
  expect(JSON.parse(await shownArguments(page))).toMatchObject(expected)
  await page.goBack()
  await button(page, tile).waitFor()
})

test('the unread documents open as the list of the last three months', async () => {
  const page = await openHome('anna.b')
  await button(page, /^Văn bản chưa đọc/).click()
  await expect
    .poll(async () => (await app.requests('document/v1.0/search')).at(-1)?.body)
    .toMatchObject({
      statusDocument: [1],
      statusProcessing: [0],
      fromDate: '2025-12-12',
      toDate: '2026-03-11',
    })
  const tab = page.getByRole('navigation', { name: 'Menu chính' }).getByRole('button', { name: 'Văn bản' })
  expect(await tab.getAttribute('aria-current')).toBe('page')

  // The home page counts again, because people may have read some documents.
  await button(page, 'Trang chủ').click()
  await expect.poll(() => app.requests('document/v1.0/count-document')).toHaveLength(2)
})

test('another week has its own entries and no news', async () => {
  const counts = { total: 5, countCreate: 2, countUpdate: 1 }
  await app.replies({
    path: 'calendar/v1.0/vacation/count',
    reply: { errorCode: '000', data: counts },
    times: 2,
  })
  const page = await openHome('mai.duong')
  const news = page.getByText('Có 2 lịch được tạo mới và 1 lịch được cập nhật')
  await news.waitFor()
  await expectAccessible(page)

  await button(page, 'Tuần sau').click()
  await news.waitFor({ state: 'detached' })
  await button(page, /lịch trong tuần\s*5/).waitFor()
  expect((await app.requests('calendar/v1.0/vacation/count')).at(-1)?.body).toEqual({
    fromDate: '2026-03-16',
    toDate: '2026-03-22',
  })

  await app.replies({ path: 'calendar/v1.0/vacation/count', reply: refusal })
  await button(page, 'Tuần sau').click()
  await button(page, /lịch trong tuần\s*–/).waitFor()
  await button(page, 'Tuần trước').click()
  await button(page, /lịch trong tuần\s*[1-9]/).click()
  await expect.poll(() => shownArguments(page)).toMatch(/^"2026-03-19/)
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('error get')])
})

test('missing figures load when the connection is back, or when people pull down', async () => {
  await app.replies({ path: 'document/v1.0/count-document', reply: refusal })
  await app.replies({ path: 'sign/v1.0/home/text-count-v2', reply: refusal, times: 2 })
  const page = await openHome('anna.b')
  await page.getByText('BACH AN NA').waitFor()
  await button(page, /^Văn bản chưa đọc\s*–/).waitFor()
  await button(page, /^Văn bản đang trình ký\s*–/).waitFor()
  await page.evaluate(() => window.dispatchEvent(new Event('online')))
  await button(page, /^Văn bản chưa đọc\s*[1-9]/).waitFor()
  await button(page, /^Văn bản đang trình ký\s*–/).waitFor()
  await pullDown(page)
  await button(page, /^Văn bản đang trình ký\s*[1-9]/).waitFor()

  // The figures that are already shown stay. Until new ones have loaded, people are told that they may be old.
  const isOld = page.getByText('Không tải được dữ liệu.')
  const online = () => page.evaluate(() => window.dispatchEvent(new Event('online')))
  for (const ask of [online, pullDown]) {
    await app.replies({ path: 'document/v1.0/count-document', reply: refusal })
    await pullDown(page)
    await isOld.waitFor()
    await button(page, /^Văn bản chưa đọc\s*[1-9]/).waitFor()
    await ask(page)
    await isOld.waitFor({ state: 'detached' })
  }
  expect(app.errors.splice(0)).toEqual(Array(5).fill(expect.stringContaining('error get')))
})

test("people who sign in while the figures of somebody else are loading don't see them", async () => {
  const path = 'document/v1.0/count-document'
  await app.replies({ path, reply: reply({ unreadDocument: 4711 }), delay: 3000 })
  const page = await openHome('hung.dinh', 'tablet')
  await page.getByRole('button', { name: 'Trợ lý', exact: true }).first().click()
  await button(page, 'Mở rộng menu').click()
  await button(page, /Đinh Quang Hùng/i).click()
  await button(page, 'Đăng xuất').click()
  await button(page, 'Có').click()
  await app.replies({ path, reply: reply({ unreadDocument: 12 }) })
  await signIn(page, 'phuong.do')
  await button(page, 'Trang chủ').click()
  await button(page, /^Văn bản chưa đọc\s*12/).waitFor()
  await page.waitForTimeout(3000)
  await button(page, /^Văn bản chưa đọc\s*12/).waitFor()
  await page.getByText('Văn bản chờ ký').waitFor()
  await expectAccessible(page)
})
