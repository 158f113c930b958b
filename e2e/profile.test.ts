import type { FileChooser, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T08:00+07:00' })

const ownPicture = (page: Page) => button(page, 'Thông tin cá nhân').locator('img')

async function choosePicture(page: Page, file: Parameters<FileChooser['setFiles']>[0]) {
  const choosing = page.waitForEvent('filechooser')
  await button(page, 'Chọn tệp').click()
  await (await choosing).setFiles(file)
}

test('a new picture appears everywhere as soon as the bank has it', async () => {
  const page = await app.open({ as: 'anna.b' })
  await button(page, 'Trang chủ').click()
  const former = await ownPicture(page).getAttribute('src')
  await button(page, 'Thông tin cá nhân').click()
  await page.getByText('22/06/1987').waitFor()
  await expectAccessible(page)

  await button(page, 'Đổi ảnh đại diện').click()
  await choosePicture(page, { name: 'a.tiff', mimeType: 'image/tiff', buffer: Buffer.from('II*') })
  await told(page, 'Tệp không đúng định dạng cho phép.')
  await button(page, 'Đổi ảnh đại diện').click()
  await choosePicture(page, 'practice_bank/data/files/photo.jpg')
  await page.getByRole('heading', { name: 'Cắt ảnh' }).waitFor()
  await button(page, 'Góc trên bên trái').waitFor()
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await button(page, 'Lưu ảnh').waitFor()
  await expectAccessible(page)

  await app.replies({ path: 'file/v1.0/upload-v2', status: 500, reply: '' })
  await button(page, 'Lưu ảnh').click()
  await page.getByRole('alert').filter({ hasText: 'Tải lên không thành công' }).click()
  await app.replies({ path: 'file/v1.0/save-avatar', status: 400, reply: { errorCode: '400', message: 'X' } })
  await button(page, 'Lưu ảnh').click()
  await expect.poll(async () => (await toastsOf(page)).length).toBe(3)
  expect((await toastsOf(page)).at(-1)).toBe('Tải lên không thành công')

  await app.forget()
  // The bank stores the picture, but its answer gets lost.
  await app.replies({ path: 'file/v1.0/save-avatar', afterWork: true, isLost: true })
  await button(page, 'Lưu ảnh').click()
  await told(page, 'Đã đổi ảnh đại diện')
  const requests = (await app.requests()).map(({ path, body }) => [path, body])
  expect(requests.slice(0, 3)).toEqual([
    ['file/v1.0/upload-v2', { files: 'avatar.jpg' }],
    ['file/v1.0/save-avatar', { uploadedPath: expect.stringContaining('/scan/1001/') }],
    ['file/v1.0/find-profile-images', { userIds: [1001] }],
  ])
  const present = page.getByRole('main').locator('img').first()
  await expect.poll(() => present.getAttribute('src')).not.toBe(former)
  await page.goBack()
  await expect.poll(() => ownPicture(page).getAttribute('src')).not.toBe(former)
})

test('nobody is signed out by mistake, and nobody comes back by the back button', async () => {
  const page = await app.open({ as: 'chau.cong', size: 'tablet' })
  await button(page, 'Mở rộng menu').click()
  await button(page, /Công Tằng/i).click()
  await page.getByRole('button', { name: /^Orsa CA/ }).waitFor()
  await expectAccessible(page)
  await button(page, 'Đăng xuất').click()
  await button(page, 'Không').click()
  await button(page, 'Đăng xuất').click()
  await button(page, 'Có').click()
  await page.getByPlaceholder('Mật khẩu').waitFor()
  await page.goBack().catch(() => {})
  await page.getByPlaceholder('Mật khẩu').waitFor()
})
