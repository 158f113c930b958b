import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { fingersOn } from './support/fingersOn.ts'
import { placeOf } from './support/placeOf.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ size: 'tablet' })

async function openUpright(address: string) {
  const page = await app.open({ path: `dev/gallery.html?${address}` })
  await page.setViewportSize({ width: 800, height: 1280 })
  await page.locator('[data-turns="1"]').waitFor()
  return page
}

async function boxOf(element: Locator) {
  const box = await element.boundingBox()
  if (!box) throw new Error('The element is not shown')
  return box
}

test('a tablet held upright shows its page turned, and fields and their lists work there', async () => {
  const page = await openUpright('group=dropdowns')
  const field = page.locator('figure input[placeholder]').nth(1)
  await field.click()
  await page.keyboard.type('hai')
  const option = page.getByRole('option', { name: 'Hải Phòng' })
  await option.waitFor()
  const [fieldBox, optionBox] = await Promise.all([boxOf(field), boxOf(option)])
  // The page is turned: what is below on the page is on the left in the window.
  const distance = fieldBox.x - (optionBox.x + optionBox.width)
  expect(distance).toBeGreaterThan(0)
  expect(distance).toBeLessThan(40)
  expect(Math.abs(fieldBox.y - optionBox.y)).toBeLessThan(40)
  await option.click()
  await expect.poll(() => field.inputValue()).toBe('Hải Phòng')
})

test('a week turns under a finger that moves across the page', async () => {
  const page = await openUpright('group=dates')
  const day = page.getByRole('button', { name: '10, T4 10/01/2024' })
  await day.scrollIntoViewIfNeeded()
  const { x, y } = await placeOf(day)
  const fingers = await fingersOn(page)
  await fingers([[x + 10, y]], [[x + 10, y - 120]])
  await page.getByRole('button', { name: '17, T4 17/01/2024' }).waitFor()
})

test('a sheet is pulled down towards its own lower edge', async () => {
  const page = await openUpright('group=sheets&call=0')
  const title = page.getByRole('heading', { name: 'Chọn lãnh đạo theo đơn vị' })
  const { x, y } = await placeOf(title)
  await page.mouse.move(x + 5, y + 5)
  await page.mouse.down()
  await page.mouse.move(x - 200, y + 5, { steps: 4 })
  await page.mouse.up()
  await expect.poll(() => title.count()).toBe(0)

  await page.setViewportSize({ width: 1280, height: 800 })
  await expect.poll(() => page.locator('[data-turns]').count()).toBe(0)
})
