import { expect, test } from 'vitest'
import { leaveFor } from './support/leaveFor.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test('a menu only runs actions that are still possible, with the latest state', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=actions' })
  const example = page.locator('figure', { hasText: 'a subject that changes' })
  const menu = page.getByRole('dialog', { name: 'Thao tác khác' })
  const choose = async (name: string) => {
    await example.getByRole('button', { name: 'Thao tác khác' }).click()
    await menu.getByRole('button').first().waitFor()
    const options = await menu.getByRole('button').allInnerTexts()
    await example.getByText('Đánh dấu ở nơi khác').dispatchEvent('click')
    await menu.getByRole('button', { name, exact: true }).click()
    await menu.waitFor({ state: 'detached' })
    return options.filter(Boolean)
  }
  expect(await choose('Bỏ')).toEqual(['Đánh dấu quan trọng', 'Bỏ'])
  expect(await page.getByText('Đã nhấn').count()).toBe(0)
  // `choose` removes the mark while the menu is open. So the tap in the menu sets the mark again.
  expect(await choose('Quan trọng')).toEqual(['Quan trọng'])
  expect(await choose('Quan trọng')).toEqual(['Quan trọng'])
})

test('a tap that a busy device delivers late is ignored, but not a key', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=actions' })
  const early = await page.evaluateHandle(() => ({
    tap: new MouseEvent('click', { bubbles: true, detail: 1 }),
    key: new MouseEvent('click', { bubbles: true, detail: 0 }),
  }))
  await page.getByRole('button', { name: 'Thao tác khác' }).first().press('Enter')
  const option = page.getByRole('dialog').getByRole('button', { name: 'Bỏ', exact: true })
  await option.waitFor()
  await expect.poll(() => page.locator('[data-shield]').count()).toBe(0)
  await option.evaluate((option, { tap }) => option.dispatchEvent(tap), early)
  await option.evaluate((option) => new Promise((drawn) => requestAnimationFrame(() => drawn(option))))
  expect(await option.count()).toBe(1)
  await option.evaluate((option, { key }) => option.dispatchEvent(key), early)
  await page.getByText('Đã nhấn').waitFor()
})

test('a menu closes when people may no longer read its document', async () => {
  const page = await app.open({ as: 'tung.mac', size: 'tablet' })
  await page.getByRole('navigation').getByRole('button', { name: 'Văn bản' }).click()
  await page.getByRole('button', { name: 'Thao tác khác' }).click()
  const menu = page.getByRole('dialog', { name: 'Thao tác khác' })
  await menu.getByRole('button').first().waitFor()
  await app.replies({ path: 'document/v1.0/detail/info', reply: { errorCode: '1234', message: '' } })
  await leaveFor(page, 300)
  await menu.waitFor({ state: 'detached' })
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('error get')])
})
