import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

const app = await startApp()

test('people can change their own templates, and use one of them', async () => {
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
  // Only messages with the status 400 are meant for people.
  const fault = { errorCode: '5001', message: 'tempId is locked' }
  await app.replies({ path: 'document/v1.0/update-template', reply: fault })
  await save.click()
  await told(page, 'Đã có lỗi xảy ra. Vui lòng thử lại sau.')
  expect(await field.inputValue()).toBe('Nhất trí.')
  await app.replies({ path: 'document/v1.0/update-template', delay: 4000 })
  await save.click()
  await expect.poll(() => app.requests('document/v1.0/update-template')).toHaveLength(3)
  await page.goBack()
  expect(await field.count()).toBe(1)
  await told(page, 'Cập nhật mẫu thành công')
  await field.waitFor({ state: 'detached' })

  const second = page.getByText('Đồng ý với đề xuất của đơn vị trình.')
  const deleteSecond = async () => {
    await page.getByRole('button', { name: 'Xóa mẫu' }).nth(1).click()
    await page.getByRole('button', { name: 'Đồng ý', exact: true }).click()
  }
  await app.replies({ path: 'document/v1.0/delete-template', reply: fault })
  await deleteSecond()
  await page.getByText('Xóa mẫu không thành công').waitFor()
  expect(await second.count()).toBe(1)
  await app.loseAnswer('document/v1.0/delete-template')
  await deleteSecond()
  await told(page, 'Xóa mẫu thành công')
  await expect.poll(() => second.count()).toBe(0)

  await page.getByRole('button', { name: 'Nhất trí.' }).click()
  await expect.poll(() => page.getByRole('dialog').count()).toBe(0)
  await page.getByText('Nhất trí.').waitFor()
})

const waysOut: Readonly<Record<string, (page: Page) => Promise<unknown>>> = {
  'its ×': (page) =>
    page.getByRole('dialog', { name: 'Sửa mẫu' }).getByRole('button', { name: 'Đóng' }).click(),
  'its cancel button': (page) => page.getByRole('button', { name: 'Hủy', exact: true }).click(),
  'a tap beside it': async (page) => {
    await animationsEnd(page)
    await page.touchscreen.tap(200, 20)
  },
  Escape: (page) => page.keyboard.press('Escape'),
  'a pull': async (page) => {
    // Wait, because soon after a tap the browser takes the pull for the second half of a double tap.
    await page.waitForTimeout(500)
    await (await fingersOn(page))([[200, 110]], [[200, 400]])
  },
  back: (page) => page.goBack(),
}

test('whichever way out of the editor a person takes, what was typed stays until they agree', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=templates&call=0' })
  const editor = page.getByRole('dialog', { name: 'Sửa mẫu' })
  const text = editor.getByRole('textbox')
  const question = page.getByRole('dialog', { name: 'Nội dung chưa được lưu' })
  const edit = async () => {
    await page.getByRole('button', { name: 'Sửa mẫu' }).first().click()
    await text.waitFor()
    await animationsEnd(page)
  }
  for (const leave of Object.values(waysOut)) {
    await edit()
    await leave(page)
    await editor.waitFor({ state: 'detached' })
  }

  await edit()
  await text.fill('Nhất trí.')
  await animationsEnd(page)
  const place = await editor.boundingBox()
  for (const leave of Object.values(waysOut)) {
    await leave(page)
    await question.getByRole('button', { name: 'Ở lại' }).click()
    expect(await text.inputValue()).toBe('Nhất trí.')
    await expect.poll(() => editor.boundingBox()).toEqual(place)
  }
  await page.goBack()
  await question.waitFor()
  await expectAccessible(page)
  await page.goBack()
  await question.waitFor({ state: 'detached' })
  await page.goBack()
  await question.getByRole('button', { name: 'Thoát' }).click()
  await editor.waitFor({ state: 'detached' })
  await page.getByRole('dialog', { name: 'Chọn mẫu' }).waitFor()
})
