import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { openTransfer } from './support/openTransfer.ts'
import { resizeTo } from './support/resizeTo.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'thuy.vu' })

const sizes = ['phone', 'tablet'] as const

const asked = async (path: string) =>
  (await app.requests(path)).map(({ query, body }) => ({ ...query, body }))
const search = 'document/v1.0/group/search'
const tick = (page: Page, name: string) => page.getByRole('checkbox', { name }).click()

async function addGroups(page: Page, ...names: readonly string[]) {
  await button(page, 'Chọn nhóm nhận văn bản').click()
  for (const name of names) await tick(page, name)
  // The second tap must not reach the button of the form below, which sends the document.
  await button(page, 'Xác nhận').dblclick()
  await page.getByRole('checkbox').first().waitFor({ state: 'detached' })
}

test.each(sizes)('on a %s groups get a document, except for removed people', async (size) => {
  const page = await app.open({ size })
  await openTransfer(page, 5001)
  await addGroups(page, 'Ban chỉ đạo chuyển đổi số', 'Tổ thư ký')
  const group = (name: string) =>
    page
      .getByRole('listitem')
      .filter({ has: button(page, `Bỏ ${name}`) })
      .first()
  const people = (name: string) => group(name).getByRole('listitem').getByRole('button', { name: /^Bỏ / })

  await button(page, /^Ban chỉ đạo chuyển đổi số/).click()
  await people('Ban chỉ đạo chuyển đổi số').first().click()
  await page.getByText('Ban chỉ đạo chuyển đổi số (24)').waitFor()
  const members = 'document/v1.0/group/members'
  await expect.poll(() => asked(members)).toEqual([{ page: '1', size: '10', body: { groupId: 901 } }])
  const more = group('Ban chỉ đạo chuyển đổi số').getByRole('button', { name: 'Xem thêm' })
  await more.click()
  await expect.poll(() => people('Ban chỉ đạo chuyển đổi số').count()).toBe(24)
  expect(await more.count()).toBe(0)
  await expectAccessible(page)
  await button(page, /^Ban chỉ đạo chuyển đổi số/).click()

  await button(page, /^Tổ thư ký/).click()
  await people('Tổ thư ký').first().dblclick()
  await page.getByText('Tổ thư ký (2)').waitFor()
  await expectAccessible(page)
  await button(page, 'Chuyển văn bản').last().click()
  await button(page, 'Hủy').click()
  const [{ body } = { body: null }] = await asked('document/v1.0/check-transferred')
  expect(body).toMatchObject({
    excludes: [
      { groupId: 901, documentGroupType: 1, documentGroupScope: 0, memberExcludes: [expect.any(Number)] },
      { groupId: 902, documentGroupType: 1, documentGroupScope: 1, memberExcludes: [1002] },
    ],
  })
  for (const left of [1, 0]) {
    await people('Tổ thư ký').first().click()
    await expect.poll(() => people('Tổ thư ký').count()).toBe(left)
    // Wait, because rows that have just moved up ignore taps.
    await page.waitForTimeout(500)
  }
  await button(page, 'Bỏ Ban chỉ đạo chuyển đổi số').click()
  await expect.poll(() => button(page, 'Chuyển văn bản').last().isDisabled()).toBe(true)
  await addGroups(page, 'Tổ thư ký')
  await page.getByText('Tổ thư ký (3)').waitFor()
})

test.each(sizes)('on a %s groups are found by name, type and scope', async (size) => {
  const page = await app.open({ size })
  await openTransfer(page, 5001)
  await button(page, 'Chọn nhóm nhận văn bản').click()
  await tick(page, 'Tổ thư ký')
  expect((await asked(search))[0]).toEqual({ page: '0', size: '10', body: { keyword: '' } })
  await expectAccessible(page)

  const field = page.getByPlaceholder('Nhập tên nhóm')
  await app.forget()
  await app.replies({ path: search, delay: 3000 })
  await field.fill('cum')
  await field.press('Enter')
  await expect.poll(() => asked(search)).toHaveLength(1)
  await field.fill('du an')
  await field.press('Enter')
  await page.getByText('Dự án Ngân hàng số - Ban điều hành').waitFor()
  const body = { keyword: 'du an', groupTypes: [], groupScopes: [] }
  expect((await asked(search))[1]).toEqual({ page: '0', size: '20', body })
  await expect
    .poll(async () => {
      await page.getByRole('checkbox').last().scrollIntoViewIfNeeded()
      return page.getByText('Dự án Hóa đơn điện tử - Tổ truyền thông').count()
    })
    .toBe(1)
  expect((await asked(search)).slice(2)).toEqual(
    ['2', '3'].map((number) => ({ page: number, size: '10', body })),
  )
  expect(await page.getByText('Cụm chi nhánh').count()).toBe(0)

  await field.fill('to')
  if (size === 'phone') {
    await button(page, 'Bộ lọc').click()
    await button(page, 'Nhóm cá nhân').click()
    await expectAccessible(page)
    await button(page, 'Xác nhận').last().click()
  } else await button(page, 'Nhóm cá nhân').click()
  await expect.poll(() => asked(search)).toHaveLength(5)
  const groupTypes = [{ typeId: 1, typeName: 'Nhóm cá nhân', isDefault: true }]
  expect((await asked(search))[4]).toEqual({
    page: '0',
    size: '20',
    body: { keyword: 'to', groupTypes, ...(size === 'tablet' && { groupScopes: [] }) },
  })
  await expect.poll(() => page.getByRole('checkbox', { name: 'Tổ thư ký' }).isChecked()).toBe(true)
  await expectAccessible(page)
  await field.fill('xyz')
  await field.press('Enter')
  await page.getByText('Không tìm thấy nhóm nào').waitFor()
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await page.getByText('Tổ thư ký (3)').waitFor()
})

test('a form keeps everything while the tablet is made small and wide again', async () => {
  const page = await app.open({ size: 'tablet' })
  await openTransfer(page, 5001)
  await page.getByPlaceholder('Nhập nội dung').fill('Xem giúp')
  await addGroups(page, 'Tổ thư ký')
  await button(page, 'Chọn nhóm nhận văn bản').click()
  await tick(page, 'Nhóm công tác liên ngành')
  await resizeTo(page, 'phone')
  await expectAccessible(page)
  expect(await page.getByRole('checkbox', { name: 'Nhóm công tác liên ngành' }).isChecked()).toBe(true)
  await page.goBack()
  await page.getByText('Tổ thư ký (3)').waitFor()
  await expectAccessible(page)
  await button(page, 'Chọn từ cây đơn vị').click()
  await tick(page, 'Ngân hàng Orsa')
  await resizeTo(page, 'tablet')
  expect(await page.getByRole('checkbox', { name: 'Ngân hàng Orsa' }).isChecked()).toBe(true)
  await page.goBack()
  await page.getByText('Tổ thư ký (3)').waitFor()
  expect(await page.getByPlaceholder('Nhập nội dung').inputValue()).toBe('Xem giúp')
  await expectAccessible(page)

  await page.getByRole('dialog').getByRole('button', { name: 'Chuyển văn bản', exact: true }).click()
  await button(page, 'Tiếp tục').click()
  await button(page, 'Đang chuyển').waitFor()
})
