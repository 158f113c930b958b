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

/** Runs this in the script of the mini-program, with all that the sample has there: `push(() => scaffold({ … }))`. */
export async function runInScript(page: Page, script: string) {
  await page.workers().at(-1)?.evaluate(`{ ${script} }; undefined`)
}

/** What the script has heard since the last time, as "type event". */
export async function heardByScript(page: Page): Promise<readonly string[]> {
  // What the finger has just done is still on its way.
  await page.waitForTimeout(200)
  const heard = (await page.workers().at(-1)?.evaluate('heard.splice(0)')) as readonly string[]
  return heard.map((text) => {
    const { type, message } = JSON.parse(text)
    return `${type} ${message.event === 'methodCall' ? message.method : message.event}`
  })
}
