import type { Page } from 'playwright-core'

/** Replaces lines of the settings file. This takes effect when the page is reloaded. */
export async function changeSettings(page: Page, lines: string) {
  const path = 'lib/configuration/.env'
  const settings = await page.request.get(new URL(path, page.url()).href)
  const body = `${lines}\n${await settings.text()}`
  await page.route(`**/${path}`, (route) => route.fulfill({ body }))
}
