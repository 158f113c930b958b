import type { Page } from 'playwright-core'
import { button } from './button.ts'

/** At the foot of what is open. Where an action stands there, or whether in the menu, depends on the others. */
export async function chooseAction(page: Page, name: string) {
  const action = button(page, name).last()
  const menu = button(page, 'Thao tác khác').last()
  await action.or(menu).first().waitFor()
  if (!(await action.isVisible())) await menu.click()
  await action.click()
}
