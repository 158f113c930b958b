import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

const publish = (version: object, answer = {}) => {
  const published = { versionName: '99.0.0', note: 'Ký nhanh hơn.\nSửa lỗi nhỏ.', ...version }
  const reply = { errorCode: '000', data: JSON.stringify(published) }
  return app.replies({ path: 'public/app-version/v1.0/get-current-version', reply, ...answer })
}

test.each([
  ['phone', '2'],
  ['tablet', '3'],
] as const)('the %s says which version it has', async (size, os) => {
  const page = await app.open({ size })
  await page.getByText('Phiên bản: 1.0.0').waitFor()
  await expectAccessible(page)
  expect(await app.requests()).toMatchObject([{ method: 'GET', query: { os, versionName: '1.0.0' } }])
})

test('an update that the bank requires stays on the screen until it is refused', async () => {
  await publish({ isUpdate: 1, appLink: 'https://apps.orsa.example/tessel' })
  const page = await app.open()
  await page.context().route('https://apps.orsa.example/**', (route) => route.fulfill({ body: 'the store' }))
  const notice = page.getByRole('dialog', { name: 'Thông báo' })
  await notice.getByText('Ký nhanh hơn.').waitFor()
  await expectAccessible(page)
  await page.mouse.click(5, 5)
  await page.goBack()
  const opened = page.context().waitForEvent('page')
  await button(page, 'Đồng ý').click()
  await (await opened).getByText('the store').waitFor()
  await button(page, 'Hủy').click()
  await notice.waitFor({ state: 'detached' })
  await button(page, 'Cập nhật').waitFor()
})

test('an update with the address of the application reloads this page', async () => {
  const page = await app.open()
  await publish({ isUpdate: 1, appLink: page.url() })
  await page.reload()
  const begun = () => page.evaluate(() => performance.timeOrigin)
  const first = await begun()
  await button(page, 'Đồng ý').click()
  await expect.poll(begun).toBeGreaterThan(first)
})

test('an update that the bank asks for is still offered when a sign-in failed half-way', async () => {
  await publish({ isUpdate: 1 }, { delay: 2000, times: 3 })
  await app.replies({ path: 'user/v4.0/info', reply: { errorCode: '999', message: 'Khoa' } })
  const page = await app.open()
  await signIn(page, 'anna.b')
  await page.getByText('Khoa (999)').waitFor()
  await page.getByRole('dialog', { name: 'Thông báo' }).getByText('Ký nhanh hơn.').waitFor()
})

test("an optional update is only offered, and its link can't run a script", async () => {
  await publish({ isUpdate: 0, appLink: 'javascript:alert(1)' })
  const page = await app.open()
  await button(page, 'Cập nhật').click()
  const notice = page.getByRole('dialog', { name: 'Thông báo' })
  await notice.waitFor()
  await page.goBack()
  await notice.waitFor({ state: 'detached' })
  await button(page, 'Cập nhật').click()
  await button(page, 'Đồng ý').click()
  await page.getByText('Không mở được trang tải phiên bản mới').waitFor()
  expect(await notice.count()).toBe(0)
})
