import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test('a person puts the own texts in order, and takes one of them', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=templates&call=0' })
  await page.getByText('Đồng ý.').waitFor()
  await expectAccessible(page)

  await page.getByRole('button', { name: 'Sửa mẫu' }).first().click()
  const field = page.getByRole('textbox', { name: 'Nội dung mẫu' })
  const save = page.getByRole('button', { name: 'Cập nhật' })
  expect(await save.isDisabled()).toBe(true)
  await field.fill('Nhất trí.')
  const refusal = { errorCode: '400', message: 'Mẫu đang được cập nhật ở nơi khác' }
  await app.replies({ path: 'document/v1.0/update-template', status: 400, reply: refusal })
  await save.click()
  await page.getByText(refusal.message).waitFor()
  expect(await field.inputValue()).toBe('Nhất trí.')
  await expectAccessible(page)
  await save.click()
  await page.getByText('Cập nhật mẫu thành công').waitFor()

  const second = page.getByText('Đồng ý với đề xuất của đơn vị trình.')
  const deleteSecond = async () => {
    await page.getByRole('button', { name: 'Xóa mẫu' }).nth(1).click()
    await page.getByRole('button', { name: 'Đồng ý', exact: true }).click()
  }
  await app.replies({ path: 'document/v1.0/delete-template', status: 500 })
  await deleteSecond()
  await page.getByText('Xóa mẫu không thành công').waitFor()
  expect(await second.count()).toBe(1)
  await deleteSecond()
  await page.getByText('Xóa mẫu thành công').waitFor()
  await expect.poll(() => second.count()).toBe(0)

  await page.getByRole('button', { name: 'Nhất trí.' }).click()
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  await page.getByText('Nhất trí.').waitFor()
})
