import { expect, test } from 'vitest'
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
  // Unmarked elsewhere, then marked by the menu again.
  expect(await choose('Quan trọng')).toEqual(['Quan trọng'])
  expect(await choose('Quan trọng')).toEqual(['Quan trọng'])
})
