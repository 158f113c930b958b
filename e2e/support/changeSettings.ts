import type { Page } from 'playwright-core'

/** Lines that count in place of those in the settings file, once the page is loaded anew. */
export async function changeSettings(page: Page, lines: string) {
  const path = 'lib/configuration/.env'
  const settings = await page.request.get(new URL(path, page.url()).href)
  const body = `${lines}\n${await settings.text()}`
  await page.route(`**/${path}`, (route) => route.fulfill({ body }))
}
