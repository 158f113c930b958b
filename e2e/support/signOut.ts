import type { Page } from 'playwright-core'
import { button } from './button.ts'

/** Works on the home page, and on pages of the tablet's menu. */
export async function signOut(page: Page) {
  await button(page, 'Thông tin cá nhân').click()
  await button(page, 'Đăng xuất').click()
  await button(page, 'Có').click()
  await page.getByPlaceholder('Tên đăng nhập').waitFor()
}
