import type { Page } from 'playwright-core'
import { button } from './button.ts'

/** Taps an action at the bottom of the open page. If there are several, it may be in the menu. */
export async function chooseAction(page: Page, name: string) {
  const action = button(page, name).last()
  const menu = button(page, 'Thao tác khác').last()
  await action.or(menu).first().waitFor()
  if (!(await action.isVisible())) await menu.click()
  await action.click()
}
