import { expect, test } from 'vitest'
import { placeOf } from './support/placeOf.ts'
import { startApp } from './support/startApp.ts'
import { toastArrives } from './support/toastsOf.ts'

const app = await startApp()

test.each([
  ['a phone', { width: 400, height: 800 }, 380],
  ['a tablet', { width: 1000, height: 700 }, 400],
])('a dialog on %s has its width, and Escape closes it', async (_, size, width) => {
  const page = await app.open({ path: 'dev/gallery.html?group=dialogs&call=0' })
  await page.setViewportSize(size)
  const dialog = page.getByRole('dialog', { name: 'Chi tiết ý kiến' })
  await expect.poll(async () => (await dialog.boundingBox())?.width).toBeCloseTo(width)
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'detached' })
})

test('a sheet pulled down at its head closes, a small pull leaves it open', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=sheets&call=0' })
  const sheet = page.getByRole('dialog', { name: 'Chọn lãnh đạo theo đơn vị' })
  const pull = async (distance: number) => {
    const [x, y] = (await placeOf(sheet.getByRole('heading'))).middle
    await page.mouse.move(x, y)
    await page.mouse.down()
    await page.mouse.move(x, y + distance, { steps: 5 })
    await page.mouse.up()
  }
  await pull(30)
  await expect.poll(() => sheet.evaluate((element) => getComputedStyle(element).translate)).toBe('none')
  await pull(200)
  await sheet.waitFor({ state: 'detached' })
})

test('a tap on the page works under a toast, and closes it', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=toasts&call=2' })
  const error = page.getByRole('alert')
  await error.getByText('Không tải được tệp đính kèm.').waitFor()
  const field = page.getByRole('textbox').first()
  await toastArrives(page)
  await field.click()
  await error.waitFor({ state: 'detached' })
  expect(await field.evaluate((element) => element === document.activeElement)).toBe(true)
})

test('nothing below the busy sign can be reached', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=busy&call=0' })
  await page.getByRole('status').getByText('Đang gửi').waitFor()
  await page.locator('input').first().click({ force: true })
  await page.keyboard.press('Tab')
  expect(await page.evaluate(() => document.activeElement?.tagName)).toBe('BODY')
})
