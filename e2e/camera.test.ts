import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()
const open = (call: number) => app.open({ path: `dev/gallery.html?group=camera&call=${call}` })

test('the camera takes what is inside the frame, and only once for two quick taps', async () => {
  const page = await open(0)
  const button = page.getByRole('button', { name: 'Chụp ảnh' })
  await button.waitFor()
  await expect.poll(() => page.evaluate(() => document.querySelector('video')?.videoWidth)).toBeTruthy()
  await expectAccessible(page)
  await button.evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })
  const picture = page.getByAltText('Ảnh đã chụp')
  await picture.waitFor()
  expect(await page.getByLabel('Chụp ảnh').isDisabled()).toBe(true)
  const { width, height, corner } = await picture.evaluate((image: HTMLImageElement) => {
    const canvas = document.createElement('canvas').getContext('2d')
    canvas?.drawImage(image, 0, 0)
    const { naturalWidth: width, naturalHeight: height } = image
    return { width, height, corner: [...(canvas?.getImageData(20, 20, 1, 1).data ?? [])] }
  })
  expect(width / height).toBeCloseTo(1.59, 1)
  // The corner shows the light blue paper, and not the brown table around it.
  expect(corner[2]).toBeGreaterThan(200)
  await picture.click()
  await expect.poll(() => picture.count()).toBe(0)
  await expect.poll(() => button.isEnabled()).toBe(true)
})

test('without a camera, people read why, and can choose a picture instead', async () => {
  const page = await open(3)
  await page.getByText('Camera unavailable').waitFor()
  expect(await page.getByText('Permission denied').count()).toBe(1)
  await expectAccessible(page)
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: 'Chọn ảnh từ thiết bị' }).click()
  await (await choosing).setFiles('assets/images/logo_orsa.png')
  await page.getByAltText('Ảnh đã chụp').waitFor()
})
