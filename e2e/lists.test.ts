import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { pullDown } from './support/pullDown.ts'
import { resizeTo } from './support/resizeTo.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test('a list loads on while it is scrolled, and each folder stays where it was left', async () => {
  const page = await openList('filled')
  await goDown(page, 30)
  const inSight = await rowsInSight(page)
  expect(inSight).toContain('Đến 31')

  await page.getByRole('button', { name: 'Đã chuyển' }).click()
  await page.getByRole('button', { name: 'Đã chuyển 1:' }).waitFor()
  expect((await rowsInSight(page))[0]).toBe('Đã chuyển 1')
  await page.getByRole('button', { name: 'Đến (10000)' }).click()
  await expect.poll(() => rowsInSight(page)).toEqual(inSight)
  // The next row is drawn before it becomes visible.
  const last = Number(inSight.at(-1)?.replace('Đến ', ''))
  await row(page, last + 1).waitFor({ state: 'attached' })
})

test('arrow keys lead through the rows, Tab out of the list', async () => {
  const page = await openList('filled')
  await goDown(page, 45)
  expect(await focused(page)).toContain('Đến 46:')
  await page.keyboard.press('Tab')
  expect(await focused(page)).toBe('Bỏ qua 46')
  await page.keyboard.press('Enter')
  await row(page, 46).waitFor({ state: 'detached' })
  expect(await focused(page)).toContain('Đến 47:')

  // The row keeps the focus when it is scrolled out of sight. Wait before scrolling, because the page ignores touches
  // for a moment after a row has disappeared.
  await animationsEnd(page)
  await scroll(page, -100_000)
  await row(page, 1).waitFor()
  expect(await focused(page)).toContain('Đến 47:')
  await page.keyboard.press('Shift+Tab')
  expect(await focused(page)).toContain('Đã chuyển')
})

test('pulling down reloads a list that has failed', async () => {
  const page = await openList('failed')
  await page.getByText('Không tải được dữ liệu.').waitFor()
  await pullDown(page)
  await row(page, 1).waitFor()
})

test('a failed page loads again after a tap at the end of the rows, or when people scroll there', async () => {
  const page = await openList('a further page failed')
  const retry = page.getByRole('button', { name: 'Thử lại' })
  await scrollUntil(page, retry)
  await row(page, 20).waitFor()
  await page.waitForTimeout(500)
  expect(await retry.isVisible()).toBe(true)
  await scroll(page, -100_000)
  await row(page, 1).waitFor()
  await scrollUntil(page, row(page, 25))
})

test.each(['phone', 'tablet'] as const)('on a %s the further actions open from the bar', async (size) => {
  const page = await app.open({ size, path: 'dev/gallery.html?group=actions&page=0' })
  await page.getByRole('button', { name: 'Thao tác khác' }).first().press('Enter')
  await page.getByRole('dialog').getByRole('button', { name: 'Bỏ', exact: true }).press('Enter')
  await page.getByText('Đã nhấn').waitFor()
  await expect.poll(() => focused(page)).toBe('Thao tác khác')
})

test.each([
  ['Văn bản', 'document/v1.0/detail/info'],
  ['Ký duyệt', 'text/v1.0/detail-by-id'],
  ['Nhiệm vụ', 'mission/v1.0/mission-detail'],
])('what is open beside the list of "%s" loads again after a tap on its row', async (entry, path) => {
  const page = await app.open({ as: 'tung.mac', size: 'tablet' })
  const menu = page.getByRole('navigation')
  await menu.getByRole('button', { name: entry }).click()
  const row = page.getByRole('listitem').locator('[aria-current]').first()
  await row.waitFor()
  await expect.poll(() => app.requests(path)).toHaveLength(1)
  await animationsEnd(page)
  const opened = page.getByRole('status').getByText('Đã mở bên cạnh danh sách')
  expect(await opened.count()).toBe(0)
  await row.click()
  await opened.waitFor()
  await expect.poll(() => app.requests(path)).toHaveLength(2)
  await menu.getByRole('button', { name: 'Trang chủ' }).click()
  await menu.getByRole('button', { name: entry }).click()
  await expect.poll(() => app.requests(path)).toHaveLength(3)
})

test.each(['Văn bản', 'Ký duyệt'])(
  'in a window as small as a phone the detail beside the list of "%s" stays open, and back leads to the list',
  async (entry) => {
    const page = await app.open({ as: 'tung.mac', size: 'tablet' })
    await page.getByRole('navigation').getByRole('button', { name: entry }).click()
    const lastTab = page.getByRole('main').getByRole('group').last().getByRole('button').last()
    await lastTab.click()
    await page.getByRole('listitem').locator('[aria-current]').first().click()
    const files = (expanded: boolean) => page.getByRole('button', { name: /^Tệp đính kèm/, expanded })
    await files(true).click()
    for (const size of ['phone', 'tablet', 'phone'] as const) {
      await resizeTo(page, size)
      await files(false).waitFor()
    }
    await expectAccessible(page)
    await page.getByRole('main').getByRole('button', { name: 'Quay lại' }).click()
    await files(false).waitFor({ state: 'detached' })
    // The selected tab is scrolled into view again.
    const end = async () => {
      const box = await lastTab.boundingBox()
      return box && box.x + box.width
    }
    await expect.poll(end).toBeLessThan(391)
  },
)

const states = ['filled', 'empty', 'loading', 'failed', 'a further page failed'] as const
const openList = (state: (typeof states)[number]) =>
  app.open({ path: `dev/gallery.html?group=lists&call=${states.indexOf(state)}` })

const row = (page: Page, number: number) => page.getByRole('button', { name: `Đến ${number}:` })

const focused = (page: Page) =>
  page.evaluate(() => document.activeElement?.ariaLabel ?? document.activeElement?.textContent)

async function goDown(page: Page, rows: number) {
  await row(page, 1).focus()
  for (let next = 2; next <= rows + 1; next++) {
    await row(page, next).waitFor({ state: 'attached' })
    await page.keyboard.press('ArrowDown')
  }
}

async function scroll(page: Page, distance: number) {
  await page.mouse.move(200, 400)
  await page.mouse.wheel(0, distance)
}

const scrollUntil = (page: Page, shown: Locator) =>
  expect.poll(() => scroll(page, 4000).then(() => shown.isVisible())).toBe(true)

const rowsInSight = (page: Page) =>
  page.getByRole('listitem').evaluateAll((rows) =>
    rows
      .filter((each) => {
        const { top, bottom } = each.getBoundingClientRect()
        return bottom > 60 && top < innerHeight
      })
      .map((each) => each.textContent?.split(':')[0]),
  )
