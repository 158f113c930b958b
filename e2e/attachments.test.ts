import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp()
const upload = 'file/v1.0/upload-scan'

/** Opens a form that already contains three files, two of them photos. */
async function openForm() {
  const page = await app.open({ path: 'dev/gallery.html?group=attachments' })
  const form = page.locator('figure', { hasText: 'CommentAttachments: filled' })
  const attach = async (source: string, files: readonly TestFile[]) => {
    await form.getByRole('button', { name: 'Đính kèm tệp' }).click()
    const choosing = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: source, exact: true }).click()
    await (await choosing).setFiles([...files])
  }
  return { page, form, attach }
}

interface TestFile {
  name: string
  mimeType: string
  buffer: Buffer
}

test('photos are made smaller, numbered and uploaded, and can be removed again', async () => {
  const { page, form, attach } = await openForm()
  const drawn = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 4000, height: 3000 })
    canvas.getContext('2d')?.fillRect(0, 0, 4000, 3000)
    return canvas.toDataURL('image/jpeg').split(',')[1] ?? ''
  })
  const photo = { mimeType: 'image/jpeg', buffer: Buffer.from(drawn, 'base64') }
  await attach('Chọn ảnh', [
    { name: 'IMG_1.jpg', ...photo },
    { name: 'IMG_2.jpg', ...photo },
  ])
  await form.getByText('Image_Android_4.jpg').waitFor()
  expect(await app.requests(upload)).toMatchObject([
    { body: { files: ['Image_Android_3.jpg', 'Image_Android_4.jpg'] } },
  ])
  await expectAccessible(page)
  await form.getByRole('button', { name: 'Bỏ Image_Android_4.jpg' }).click()
  await expect.poll(() => form.getByText('Image_Android_4.jpg').count()).toBe(0)

  // The camera has an input of its own, which people can use several times.
  for (const name of ['Image_Android_5.jpg', 'Image_Android_6.jpg']) {
    await attach('Chụp ảnh', [{ name: 'image.jpg', ...photo }])
    await form.getByText(name).waitFor()
  }
})

test('if one file is too large, none of them is uploaded', async () => {
  const { page, attach } = await openForm()
  const sizes = [1, 10_485_761, 1]
  const files = sizes.map((size, index) => ({
    name: `${index}.pdf`,
    mimeType: 'application/pdf',
    buffer: Buffer.alloc(size),
  }))
  await attach('Chọn tệp', files)
  await page.getByText('Dung lượng tệp không được vượt quá 10MB.').waitFor()

  // A picture that the device can't make smaller isn't sent either.
  await page.evaluate(() => {
    HTMLCanvasElement.prototype.toBlob = (give) => give(null)
  })
  const buffer = await readFile('assets/images/logo_orsa.png')
  await attach('Chọn ảnh', [{ name: 'a.png', mimeType: 'image/png', buffer }])
  await told(page, 'Tệp không đúng định dạng cho phép.')
  expect(await app.requests(upload)).toEqual([])
})

test('if the service never answers an upload, it ends after a minute, however large the file is', async () => {
  const { page, form, attach } = await openForm()
  await app.replies({ path: upload, delay: 600_000 })
  await page.clock.install()
  await attach('Chọn tệp', [{ name: 'a.pdf', mimeType: 'application/pdf', buffer: Buffer.alloc(9_000_000) }])
  await expect.poll(() => app.requests(upload)).toHaveLength(1)
  // The page waits a minute for the answer, after the whole file was sent. The test can't see this moment, so it lets
  // several minutes pass.
  const aMinuteLater = async () => {
    await page.clock.runFor(62_000)
    return toastsOf(page)
  }
  await expect.poll(aMinuteLater).toEqual(['Tải tệp không thành công!'])
  expect(await form.getByText('a.pdf').count()).toBe(0)
})

test('a person who refused the camera is told how to allow it', async () => {
  const { page, form } = await openForm()
  await page.context().grantPermissions([])
  await page.evaluate(() => localStorage.setItem('fisrtTimeAccessPermissionCamera', 'false'))
  await form.getByRole('button', { name: 'Đính kèm tệp' }).click()
  await page.getByRole('button', { name: 'Chụp ảnh' }).click()
  await page.getByRole('dialog', { name: 'Chưa được cấp quyền' }).waitFor()
  await expectAccessible(page)
})
