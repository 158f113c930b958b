import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T08:00+07:00' })

const searches = async () =>
  (await app.requests('search/v1.0/emp-search')).map(({ query, body }) => [query.page, body])
const people = (page: Page) => page.getByRole('region', { name: 'Danh bạ' }).getByRole('article')
const keyword = (page: Page) => page.getByPlaceholder('Tên, email hoặc tài khoản')

async function chooseUnit(page: Page, name: string) {
  await button(page, 'Bộ lọc').click()
  await page.getByPlaceholder('Tìm đơn vị').fill(name)
  await page.getByRole('checkbox', { name }).click()
  await button(page, 'Xác nhận').click()
}

test('a colleague is found by a few letters, called, and saved in the phone', async () => {
  const page = await app.open({ as: 'anna.b' })
  await button(page, 'Khác').click()
  await button(page, 'Danh bạ').click()
  await people(page).first().waitFor()
  expect(await searches()).toEqual([['0', { keyword: '', orgPaths: ['/1/23/8497/300/301'] }]])
  await expectAccessible(page)

  await app.replies({ path: 'search/v1.0/emp-search', delay: 3000 })
  await keyword(page).pressSequentially('han')
  await expect.poll(searches).toHaveLength(2)
  await keyword(page).pressSequentially('g')
  await expect.poll(() => people(page).count()).toBeGreaterThan(0)
  for (const text of await people(page).allInnerTexts()) expect(text).toMatch(/hang/i)
  expect((await searches()).slice(1)).toEqual(
    ['han', 'hang'].map((keyword) => ['0', { keyword, orgPaths: [] }]),
  )

  await chooseUnit(page, 'Văn phòng Ngân hàng')
  const unit = '/1/23/8497/200'
  await expect.poll(searches).toContainEqual(['0', { keyword: 'hang', orgPaths: [unit] }])
  await button(page, 'Xóa nội dung').click()
  await expect.poll(searches).toContainEqual(['0', { keyword: '', orgPaths: [unit] }])
  await keyword(page).fill('chau.cong')
  await people(page).filter({ hasText: 'Công Tằng' }).first().waitFor()
  await button(page, 'Bộ lọc (đang áp dụng)').click()
  await button(page, 'Bỏ lọc').click()
  await expect.poll(searches).toContainEqual(['0', { keyword: 'chau.cong', orgPaths: [] }])
  await people(page).getByRole('button').first().click()
  await expect
    .poll(() => page.getByRole('term').allInnerTexts())
    .toEqual(['Ngày sinh', 'Giới tính', 'Đơn vị'])
  await expectAccessible(page)
  await page.goBack()

  await keyword(page).fill('tung.mac')
  await people(page).getByRole('button', { name: 'Mạc Thanh Tùng' }).click()
  await button(page, 'Thêm vào danh bạ').click()
  await expectAccessible(page)
  const saving = page.waitForEvent('download')
  await button(page, 'Thêm').click()
  const file = await saving
  expect(file.suggestedFilename()).toBe('Mạc Thanh Tùng.vcf')
  expect(await readFile(await file.path(), 'utf8')).toContain('TEL;TYPE=CELL:0540001006')
  await told(page, 'Đã lưu tệp liên hệ. Mở tệp để thêm vào danh bạ của máy.')
  expect(await page.getByRole('dialog').count()).toBe(0)
})

test("on the tablet a phone number appears at once, and never beside another person's picture", async () => {
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  await button(page, 'Danh bạ').click()
  const name = page.getByRole('heading', { level: 2 })
  await people(page).getByRole('button', { name: 'Mạc Thanh Tùng' }).click()
  await expect.poll(() => name.innerText()).toBe('Mạc Thanh Tùng')
  await chooseUnit(page, 'Công ty Bảo hiểm Orsa')
  await expect.poll(() => people(page).count()).toBe(3)
  const first = (await people(page).first().innerText()).split('\n')[0]
  await expect.poll(() => name.innerText()).toBe(first)
  await button(page, 'Bộ lọc (đang áp dụng)').click()
  await button(page, 'Bỏ lọc').click()

  await people(page).getByRole('button', { name: 'Mạc Thanh Tùng' }).click()
  const face = page.getByRole('region', { name: 'Thông tin liên hệ' }).locator('img')
  await expect.poll(() => face.getAttribute('src')).toMatch(/^data:image\/png/)
  await app.forget()
  await app.replies({ path: 'file/v1.0/find-profile-images', status: 500 })
  await people(page).getByRole('button', { name: 'Mạc Thanh Tùng' }).click()
  await expect.poll(() => app.errors.splice(0)).toHaveLength(1)
  expect(await face.getAttribute('src')).toMatch(/^data:image\/png/)
  await app.forget()
  await app.replies({ path: 'file/v1.0/find-profile-images', delay: 3000 })
  await people(page).getByRole('button', { name: 'Đặng Đăng Khoa' }).click()
  await page.getByRole('definition').getByText('0540001017').waitFor()
  expect(await face.getAttribute('src')).not.toMatch(/^data:image\/png/)
  expect(await app.bodies('file/v1.0/find-profile-images')).toEqual([{ userIds: [1017] }])
  await expectAccessible(page)
})

test.each([true, false])(
  "a colleague is added to the device's address book, if the application may do that: %s",
  async (isAllowed) => {
    const page = await app.open()
    await page.addInitScript((isAllowed) => {
      Object.assign(window, { practiceDevice: { addressBook: { isAllowed, entries: [] } } })
    }, isAllowed)
    await page.reload()
    await signIn(page, 'anna.b')
    await button(page, 'Khác').click()
    await button(page, 'Danh bạ').click()
    await people(page).getByRole('button', { name: 'Mạc Thanh Tùng' }).click()
    await button(page, 'Thêm vào danh bạ').click()
    await button(page, 'Thêm').dblclick()
    await told(page, isAllowed ? 'Đã thêm vào danh bạ' : 'Không thêm được vào danh bạ')
    await expect.poll(() => page.getByRole('dialog').count()).toBe(isAllowed ? 0 : 1)
    expect(await toastsOf(page)).toHaveLength(1)
    const entries = await page.evaluate(() => window.practiceDevice?.addressBook?.entries)
    expect(entries).toEqual(
      isAllowed
        ? [
            {
              name: 'Mạc Thanh Tùng',
              company: 'Phòng Phát triển ứng dụng',
              email: 'tung.mac@orsa.example',
              mobile: '0540001006',
            },
          ]
        : [],
    )
  },
)

declare global {
  interface Window {
    practiceDevice?: { readonly addressBook?: { readonly entries: readonly object[] } }
  }
}
