import type { Page } from 'playwright-core'
import { button } from './button.ts'

/** Of the first item in the feed. */
export const firstTitle = 'Mong có lịch làm việc linh hoạt hơn'

export async function openParley(page: Page) {
  await page.getByRole('button', { name: /Parley$/ }).click()
  await page.getByText(firstTitle).first().waitFor()
}

/** A page on which authors of mini-programs try what there is. */
export async function openTryOut(page: Page, name: string) {
  await openParley(page)
  await button(page, 'Mục lục').click()
  await button(page, name).click()
  await page.getByText('"type":"window_info"').waitFor()
}

/** What the host has told the script, in its own words. */
export async function said(page: Page) {
  const words = await page.getByText('"type":"window_info"').innerText()
  return words.split('\n').map((line) => JSON.parse(line))
}
