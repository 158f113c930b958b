import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T08:00', as: 'hung.dinh' })

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })
const bodiesOf = async (path: string) => (await app.requests(path)).map(({ body }) => JSON.stringify(body))

async function openPictures(size: 'phone' | 'tablet' = 'phone') {
  const page = await app.open({ size })
  await button(page, 'Trang chủ').click()
  await button(page, 'Báo cáo hình ảnh').click()
  return page
}

const newest = 'Báo cáo ngày Hội đồng Quản trị 09/03/2026'

test.each(['phone', 'tablet'] as const)(
  'on a %s somebody leafs through the reports of a month',
  async (size) => {
    const page = await openPictures(size)
    await button(page, newest).click()
    await page.getByRole('heading', { name: newest }).waitFor()
    await expectAccessible(page)
    await button(page, 'Bộ lọc').click()
    const filter = page.getByRole('dialog')
    await button(page, /^Cấp báo cáo/).click()
    await filter.getByRole('button', { name: 'Khối và chi nhánh' }).click()
    await button(page, /^Định kỳ báo cáo/).click()
    await filter.getByRole('button', { name: 'Báo cáo tháng' }).dblclick()
    // The second tap of a double tap doesn't close what has appeared under the finger.
    await filter.getByRole('checkbox').first().waitFor()
    await button(page, /^Thời gian báo cáo/).click()
    await expectAccessible(page)
    await button(page, 'Tìm kiếm').click()

    const reports = button(page, /^Báo cáo tháng Khối và chi nhánh 03\/2026/)
    await reports.first().focus()
    for (let number = 1; number < 12; number++) {
      await page.keyboard.press('ArrowRight')
      await expect.poll(() => isInSight(reports.nth(number))).toBe(true)
    }
    await page.getByText('Không có dữ liệu').waitFor()
    await expectAccessible(page)

    const body =
      '{"destOrganizationId":3,"dashboardGroupId":2,"dashboardTypes":[-1],"reportDate":"03/2026","startRecord"'
    expect((await bodiesOf('dashboard/v1.0/search')).slice(1)).toEqual([
      `${body}:0,"pageSize":10}`,
      `${body}:10,"pageSize":10}`,
    ])
    const fetched = await bodiesOf('dashboard/v1.0/attachment')
    expect(new Set(fetched).size).toBe(fetched.length)
  },
)

test('fingers enlarge a picture, move it and turn the page', async () => {
  const page = await openPictures()
  const [first, second] = [button(page, newest), button(page, /^Báo cáo ngày Ban Tổng Giám đốc 09/)]
  const picture = first.getByRole('img')
  const box = async () => (await picture.boundingBox()) ?? { x: 0, width: 0 }
  // A page that has just opened ignores touches for a moment.
  await picture.click({ trial: true })
  const touch = await fingersOn(page)

  await touch(
    [
      [150, 400],
      [240, 400],
    ],
    [
      [60, 400],
      [330, 400],
    ],
  )
  await expect.poll(async () => Math.round((await box()).width)).toBe(3 * 390)
  const { x } = await box()
  await touch([[200, 400]], [[120, 400]])
  await expect.poll(async () => Math.round((await box()).x - x)).toBe(-80)

  await page.touchscreen.tap(200, 400)
  await page.touchscreen.tap(200, 400)
  await expect.poll(async () => (await box()).width).toBe(390)
  await touch([[330, 400]], [[60, 400]])
  await expect.poll(() => isInSight(second)).toBe(true)

  await page.touchscreen.tap(200, 400)
  await first.last().click()
  await expect.poll(() => isInSight(first.first())).toBe(true)
})

test('if further reports fail to load, the visible picture stays, and people can load them after the last one', async () => {
  const path = 'dashboard/v1.0/search'
  const page = await openPictures()
  const pictures = page.locator('main button[aria-expanded]')
  await expect.poll(() => pictures.count()).toBe(10)
  // Near the end, each further picture tries to load more reports.
  await app.replies({ path, status: 500, times: 3 })
  await pictures.first().focus()
  for (let number = 1; number < 10; number++) {
    await page.keyboard.press('ArrowRight')
    await expect.poll(() => isInSight(pictures.nth(number))).toBe(true)
  }
  await page.keyboard.press('ArrowRight')
  await expect.poll(() => isInSight(pictures.last())).toBe(false)
  await expectAccessible(page)
  await button(page, 'Tải lại').click()
  await expect.poll(() => isInSight(pictures.nth(10))).toBe(true)
  expect((await bodiesOf(path)).map((body) => JSON.parse(body).startRecord)).toEqual([0, 10, 10, 10, 10])
  expect(app.errors.splice(0)).toEqual(Array(3).fill(expect.stringContaining('status 500')))
})

test('people can reload reports that have failed, and still use the filter if there are none', async () => {
  await app.replies({ path: 'dashboard/v1.0/search', status: 500 })
  await app.replies({ path: 'dashboard/v1.0/search', reply: { errorCode: '000', data: '[]' } })
  const page = await openPictures()
  await page.getByText('Không tải được báo cáo.').waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('status 500')])
  await expectAccessible(page)
  await button(page, 'Tải lại').click()
  await page.getByText('Không có dữ liệu').waitFor()
  await expectAccessible(page)
  await button(page, 'Bộ lọc').click()
  await button(page, 'Tìm kiếm').click()
  await button(page, 'Quay lại').click()
  await button(page, 'Báo cáo hình ảnh').waitFor()
})

const isInSight = (element: Locator) =>
  element.evaluate((page) => Math.abs(page.getBoundingClientRect().left) < 1)
