import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()
const open = (view: string, size: 'phone' | 'tablet' = 'phone') =>
  app.open({ size, path: `dev/gallery.html?group=${view}` })

test('whoever types on is shown the people for the last text only', async () => {
  const page = await open('people', 'tablet')
  const field = page.getByPlaceholder('Nhập tên người thực hiện')
  await app.replies({ path: 'search/v1.0/emp-search', delay: 3000 })
  await field.pressSequentially('ng')
  await expect.poll(() => app.requests('search/v1.0/emp-search')).toHaveLength(1)
  await field.pressSequentially('u')

  await page.getByRole('option').first().waitFor()
  const names = await page.getByRole('option').allTextContents()
  expect(names.filter((name) => !/ng[uưúùủũụứừửữự]/i.test(name))).toEqual([])
  const last = (await app.requests('search/v1.0/emp-search')).at(-1)
  expect(last).toMatchObject({
    body: { keyword: 'ngu', orgPaths: null },
    query: { page: '0', size: '10' },
  })
  await expectAccessible(page)

  await app.replies({ path: 'search/v1.0/emp-search', status: 500 })
  await field.pressSequentially('y')
  await page.getByText('Không tải được dữ liệu.').waitFor()
  await expect.poll(() => app.requests('search/v1.0/emp-search')).toHaveLength(3)
  expect(await field.inputValue()).toBe('nguy')
  await expect.poll(() => app.errors.splice(0)).toEqual([expect.stringContaining('status 500')])
})

test('members are added one by one, and taken out again', async () => {
  const page = await open('people')
  const field = page.getByPlaceholder('Thêm thành viên').first()
  const members = page.getByRole('list').first().getByRole('listitem')
  for (const name of ['Đinh Quang Hùng', 'Tạ Thị Mỹ Hạnh', 'Đinh Quang Hùng']) {
    await field.click()
    await field.fill(name)
    await page.getByRole('option', { name }).click()
    await page.getByRole('option').first().waitFor({ state: 'detached' })
    expect(await field.inputValue()).toBe('')
  }
  expect(await members.allTextContents()).toEqual(['Đinh Quang Hùng', 'Tạ Thị Mỹ Hạnh'])
  await page.getByRole('button', { name: 'Bỏ Đinh Quang Hùng' }).first().click()
  expect(await members.allTextContents()).toEqual(['Tạ Thị Mỹ Hạnh'])
})

test('an officer goes with the deleted name, and stays when nobody else is chosen', async () => {
  const page = await open('people', 'tablet')
  const field = page.getByPlaceholder('Nhập tên cán bộ phụ trách').first()
  await field.fill('Tạ')
  await page.getByRole('option').first().waitFor()
  await page.keyboard.press('Escape')
  expect(await field.inputValue()).toBe('Đinh Quang Hùng')
  await field.fill('')
  await field.blur()
  expect(await field.inputValue()).toBe('')
})

test('an option is found without accents, and the old one stays when none is chosen', async () => {
  const page = await open('dropdowns')
  const field = page.getByPlaceholder('Nơi nhận').nth(1)
  await field.click()
  expect(await field.inputValue()).toBe('')
  expect(await page.getByRole('option').first().textContent()).toBe('Tất cả')
  await field.fill('hai')
  expect(await page.getByRole('option').allTextContents()).toEqual(['Hải Phòng'])
  await page.keyboard.press('Escape')
  expect(await field.inputValue()).toBe('Hà Nội')

  await field.click()
  await page.keyboard.type('phong')
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  expect(await field.inputValue()).toBe('Hải Phòng')

  // The second tap of a double tap does not open what was emptied.
  await page.getByRole('button', { name: 'Xóa nội dung' }).first().dblclick()
  expect(await field.inputValue()).toBe('')
  expect(await field.evaluate((element) => element === document.activeElement)).toBe(false)
})

test.each(['phone', 'tablet'] as const)('units are chosen from the tree on a %s', async (size) => {
  const page = await open('units&call=0', size)
  const levels = () => app.requests('vhr-org/v1.0/by-parent-org-ids')
  const arrow = page.getByRole('button', { name: 'Đơn vị trực thuộc Ngân hàng Orsa' })
  const office = page.getByRole('checkbox', { name: 'Hội sở chính' })
  await arrow.click()
  await office.waitFor()
  await arrow.click()
  await office.waitFor({ state: 'detached' })
  await arrow.click()
  await office.check()
  expect((await levels()).map(({ body }) => body)).toEqual([{ ids: [] }, { ids: [23] }])
  await expectAccessible(page)

  const confirm = page.getByRole('button', { name: 'Xác nhận' })
  await page.getByRole('checkbox', { name: 'Ngân hàng Orsa' }).uncheck()
  expect(await confirm.isEnabled()).toBe(true)
  await office.uncheck()
  expect(await confirm.isEnabled()).toBe(false)

  await page.getByPlaceholder('Tìm đơn vị').fill('phap che')
  await page.getByText('Có 2 kết qua\u0309 tìm kiếm').waitFor()
  await page.getByRole('checkbox', { name: 'Phòng Pháp chế' }).check()
  await confirm.click()
  await page.getByText('Phòng Pháp chế').waitFor()
})

test('a tree that did not load says so, also after a search, and comes when it is asked for again', async () => {
  await app.replies({ path: 'vhr-org/v1.0/find-by-ids', status: 500 })
  const page = await open('units&call=0')
  const retry = page.getByRole('button', { name: 'Thử lại' })
  await retry.waitFor()
  const field = page.getByPlaceholder('Tìm đơn vị')
  await field.fill('phap che')
  await page.getByRole('checkbox', { name: 'Phòng Pháp chế' }).waitFor()
  await field.fill('')
  await retry.click()
  await page.getByRole('checkbox', { name: 'Ngân hàng Orsa' }).waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('status 500')])
})
