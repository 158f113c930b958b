import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { openTransfer, pick } from './support/openTransfer.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'thuy.vu' })
test('tmpt', async () => {
  const page = await app.open()
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true })
  await openTransfer(page, 5001)
  await app.replies({ path: 'user/v1.0/managers', delay: 4000 })
  await pick(page, 'Nhập tên đơn vị', 'Phòng Quản lý đầu tư')
  await expectAccessible(page)
  await page.getByText(/Phòng Quản lý đầu tư/).waitFor()
  await pick(page, 'Nhập tên người nhận', 'chau.cong')
  await pick(page, 'Nhập tên người nhận', 'anna.b')
  await app.replies({ path: 'document/v1.0/group/search', status: 500 })
  await button('Chọn nhóm nhận văn bản').click()
  await button('Thử lại').waitFor()
  await expectAccessible(page)
  await button('Thử lại').click()
  await page.getByRole('checkbox', { name: 'Tổ công tác rà soát' }).click()
  await page.getByRole('checkbox', { name: 'Các khối và phòng' }).click()
  await app.replies({ path: 'document/v1.0/group/search', status: 500 })
  await page.getByPlaceholder('Nhập tên nhóm').fill('')
  await expect.poll(async () => {
    await page.getByRole('checkbox').last().scrollIntoViewIfNeeded()
    return button('Thử lại').count()
  }).toBe(1)
  await expectAccessible(page)
  await button('Xác nhận').click()
  await button(/^Các khối và phòng/).click()
  await button('Bỏ Các khối và phòng tại Hội sở chính').scrollIntoViewIfNeeded()
  await page.waitForTimeout(800)
  await expectAccessible(page)
  app.errors.splice(0)
})
