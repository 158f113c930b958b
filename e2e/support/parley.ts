import type { Page } from 'playwright-core'
import { button } from './button.ts'

/** The title of the first item in the feed. */
export const firstTitle = 'Mong có lịch làm việc linh hoạt hơn'

export async function openParley(page: Page) {
  await page.getByRole('button', { name: /Parley$/ }).click()
  await page.getByText(firstTitle).first().waitFor()
}

/** Opens a try-out page for authors of mini-programs. */
export async function openTryOut(page: Page, name: string) {
  await openParley(page)
  await button(page, 'Mục lục').click()
  await button(page, name).click()
  await page.getByText('"type":"window_info"').waitFor()
}

/** Returns all messages that the application has sent to the script. */
export async function said(page: Page) {
  const words = await page.getByText('"type":"window_info"').innerText()
  return words.split('\n').map((line) => JSON.parse(line))
}

/**
 * Runs code in the script of the mini-program. The code can call the functions of that script:
 * `push(() => scaffold({ … }))`.
 */
export async function runInScript(page: Page, script: string) {
  await page.workers().at(-1)?.evaluate(`{ ${script} }; undefined`)
}

/** Returns what the script has received since the last call, as "type event". */
export async function heardByScript(page: Page): Promise<readonly string[]> {
  // Wait for the messages about the latest touch.
  await page.waitForTimeout(200)
  const heard = (await page.workers().at(-1)?.evaluate('heard.splice(0)')) as readonly string[]
  return heard.map((text) => {
    const { type, message } = JSON.parse(text)
    return `${type} ${message.event === 'methodCall' ? message.method : message.event}`
  })
}
