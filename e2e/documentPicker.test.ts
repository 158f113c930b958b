import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', path: 'dev/tryout.html' })

const tab = (page: Page, name: RegExp) => page.getByRole('tab', { name })
const documents = (page: Page) => page.getByRole('checkbox')
const searches = async () => (await app.requests('document/v1.0/web/folder')).map(({ body }) => body)

async function openTryOut(size?: 'phone' | 'tablet') {
  const page = await app.open({ size })
  await button(page, 'thuy.vu').click()
  return page
}

async function openPicker(page: Page) {
  await button(page, 'Pick documents').click()
  await documents(page).first().waitFor()
}

test.each(['phone', 'tablet'] as const)(
  'on a %s people can choose documents from both folders at once',
  async (size) => {
    const page = await openTryOut(size)
    await openPicker(page)
    await tab(page, /^Văn bản tự tạo \(\d+\)$/).waitFor()
    expect(await searches()).toContainEqual({
      keyword: '',
      fromDate: '2025-12-11',
      toDate: '2026-03-10',
      documentFolderId: 2,
      type: 2,
      senderId: null,
      isUnread: 0,
      isProcess: null,
      receivedDateFrom: '2025-12-11T00:00:00.000000000',
      receivedDateTo: '2026-03-11T00:00:00.000000000',
    })
    await documents(page).nth(1).check()
    await tab(page, /^Văn bản tự tạo/).click()
    await documents(page).first().check()
    await expectAccessible(page)
    await button(page, 'Xác nhận').click()
    const results = () => page.locator('output').innerText()
    await expect.poll(results).toMatch(/^\[\d+,\d+\]\n$/)
    const picked = await results()

    await openPicker(page)
    expect(await documents(page).nth(1).isChecked()).toBe(true)
    await documents(page).nth(1).uncheck()
    await button(page, 'Hủy').click()
    await expect.poll(results).toBe(picked.repeat(2))
  },
)

test('keyword and days narrow both folders', async () => {
  const page = await openTryOut()
  await openPicker(page)
  // Blanks alone aren't searched for.
  for (const keyword of ['  ', 'hoa don']) {
    await page.getByLabel('Tìm kiếm').fill(keyword)
    await page.keyboard.press('Enter')
  }
  await expect.poll(searches).toHaveLength(3)
  await tab(page, /^Văn bản tự tạo/).click()
  await expect.poll(searches).toHaveLength(4)
  expect((await searches()).slice(2)).toMatchObject([1, 2].map((type) => ({ type, keyword: 'hoa don' })))

  await button(page, 'Bộ lọc').click()
  await button(page, 'Từ ngày 11/12/2025').click()
  await page.getByRole('dialog', { name: 'Chọn ngày' }).getByRole('button', { name: /^20, / }).click()
  await expectAccessible(page)
  await button(page, 'Tìm kiếm').click()
  await expect.poll(async () => (await searches()).at(-1)).toMatchObject({ type: 2, fromDate: '2025-12-20' })

  await button(page, 'Bộ lọc (đang áp dụng)').click()
  await button(page, 'Xóa bộ lọc').click()
  await expect.poll(async () => (await searches()).at(-1)).toMatchObject({ fromDate: '2025-12-11' })
  await button(page, 'Bộ lọc').waitFor()

  // After a failed search, the tab no longer shows the number of the previous search.
  await app.replies({ path: 'document/v1.0/web/folder', status: 500 })
  await page.getByLabel('Tìm kiếm').fill('ngan sach')
  await page.keyboard.press('Enter')
  await button(page, 'Thử lại').waitFor()
  await tab(page, /^Văn bản tự tạo$/).waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('status 500')])
})
