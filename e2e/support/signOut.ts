import type { Page } from 'playwright-core'
import { button } from './button.ts'

/** Signs out from the home page, or on tablets from any page of the menu. */
export async function signOut(page: Page) {
  await button(page, 'Thông tin cá nhân').click()
  await button(page, 'Đăng xuất').click()
  await button(page, 'Có').click()
  await page.getByPlaceholder('Tên đăng nhập').waitFor()
}
