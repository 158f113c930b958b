import type { Page } from 'playwright-core'
import { practicePassword } from '../../practice_bank/data/practicePeople.ts'

/** Fills in the login form and sends it. Callers check the result. */
export async function signIn(page: Page, userName: string, password = practicePassword) {
  await page.getByPlaceholder('Tên đăng nhập').fill(userName)
  await page.getByPlaceholder('Mật khẩu').fill(password)
  await page.getByRole('button', { name: 'Đăng nhập', exact: true }).click()
}
