import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { chooseAction } from './support/chooseAction.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T09:00+07:00' })
const open = (view: string, size: 'phone' | 'tablet' = 'phone') =>
  app.open({ size, path: `dev/gallery.html?group=${view}` })

test('while people are typing, only the people for the last text appear', async () => {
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

test('members are added one by one, and removed again', async () => {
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

test('an officer is removed with the name, but stays if people choose nobody else', async () => {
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

  // The second tap of a double tap doesn't open the emptied field.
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

test('a tree that has failed says so, even after a search, and can be loaded again', async () => {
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

/**
 * Finds the button by its place, because it is hidden from screen readers while suggestions are open. People can still
 * tap it.
 */
const confirm = (page: Page) => page.locator('footer button').last()

test.each(['phone', 'tablet'] as const)(
  'on a %s people who typed a new name without choosing it see which person counts, before anything is sent',
  async (size) => {
    const page = await app.open({ as: 'tam.ly', size })
    if (size === 'phone') await button(page, 'Khác').click()
    await button(page, 'Lịch công tác, nghỉ phép').click()
    await button(page, 'Thêm lịch công tác, nghỉ phép').click()
    const form = page.getByRole('dialog').first()
    for (const name of ['Nội dung', 'Địa điểm']) await form.getByRole('textbox', { name }).fill('A')
    for (const end of [/^Thời gian bắt đầu/, /^Tho/]) {
      await button(page, end).click()
      await page.getByRole('dialog').last().getByRole('button', { name: /^12, / }).click()
    }
    const leader = page.getByPlaceholder('Nhập tên, account lãnh đạo')
    await leader.fill('phuong.do')
    await page.getByRole('option').click()

    await leader.fill('Đinh Quang Hùng')
    await page.getByRole('option').waitFor()
    // The button works no matter how long the finger stays on it.
    await confirm(page).click({ delay: size === 'phone' ? 0 : 500 })
    await page.getByText('Chưa chọn trong danh sách: Đinh Quang Hùng').waitFor()
    expect(await leader.inputValue()).toBe('Đỗ Lan Phương')
    await expectAccessible(page)
    // The typed name is there again, and people can type over it.
    await leader.click()
    await expect.poll(() => leader.inputValue()).toBe('Đinh Quang Hùng')
    await page.keyboard.type('hung.dinh')
    expect(await leader.inputValue()).toBe('hung.dinh')
    await page.getByRole('option').click()
    expect(await leader.inputValue()).toBe('Đinh Quang Hùng')

    await leader.fill('chau')
    await page.getByRole('option').first().waitFor()
    await confirm(page).dblclick()
    await page.getByText('Chưa chọn trong danh sách: chau').waitFor()
    expect(await app.requests('calendar/v1.0/vacation/save')).toEqual([])
    await confirm(page).click()
    await form.waitFor({ state: 'detached' })
    expect(await app.bodies('calendar/v1.0/vacation/save')).toMatchObject([{ employeeId: 1005 }])

    await button(page, 'Thêm lịch công tác, nghỉ phép').click()
    await leader.fill('chau')
    await page.getByRole('option').first().waitFor()
    await page.locator('footer button').first().click()
    await form.waitFor({ state: 'detached' })
  },
)

async function askOpinion() {
  const page = await app.open({ path: 'dev/tryout.html' })
  await button(page, 'quan.trinh').click()
  await page.getByText('Signed in: nobody').waitFor({ state: 'detached' })
  await button(page, 'Text 9007').click()
  await chooseAction(page, 'Xin ý kiến')
  return { page, advisors: page.getByRole('dialog').last().getByLabel('Người cho ý kiến') }
}

test('people can choose colleagues with the keyboard, and Escape closes suggestions before the dialog', async () => {
  const { page, advisors } = await askOpinion()
  await advisors.focus()
  for (const name of ['chau.cong', 'tung.mac']) {
    await page.keyboard.type(name)
    await page.getByRole('option').waitFor()
    await page.keyboard.press('ArrowDown')
    await page.keyboard.press('Enter')
    await button(page, new RegExp(`^Bỏ .*${name}`)).waitFor()
  }
  await page.keyboard.type('hung.dinh')
  await page.getByRole('option').first().waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('option').first().waitFor({ state: 'detached' })
  await page.keyboard.press('Escape')
  await page.getByRole('dialog', { name: 'Nội dung chưa được lưu' }).waitFor()
})

test('people learn that a name was only typed, even if they have gone on to another field', async () => {
  const { page, advisors } = await askOpinion()
  await advisors.fill('chau.cong')
  await page.getByRole('option').click()
  await advisors.fill('Mạc Thanh Tùng')
  await page.getByRole('option').waitFor()
  await page.getByLabel('Nội dung xin ý kiến').fill('Xem')
  await confirm(page).click()
  await page.getByText('Chưa chọn trong danh sách: Mạc Thanh Tùng').waitFor()
  expect(await app.requests('text/v1.0/ask-opinion')).toEqual([])
  await advisors.click()
  await page.getByRole('option').click()
  await confirm(page).click()
  await expect.poll(() => app.bodies('text/v1.0/ask-opinion')).toMatchObject([{ advisorIds: [1016, 1006] }])
})
