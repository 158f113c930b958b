import { setTimeout as wait } from 'node:timers/promises'
import type { Browser } from 'playwright-core'

/**
 * Opens a page that measures itself, and returns the milliseconds that it writes into its title. Playwright doesn't
 * control this page. It would log everything that the page receives, which makes large files several times slower.
 */
export async function onUnwatchedPage(browser: Browser, address: string) {
  const devtools = await browser.newBrowserCDPSession()
  const { browserContextId } = await devtools.send('Target.createBrowserContext')
  const { targetId } = await devtools.send('Target.createTarget', { url: address, browserContextId })
  let title = ''
  while (!/^\d+$/.test(title)) {
    await wait(50)
    title = (await devtools.send('Target.getTargetInfo', { targetId })).targetInfo.title
    if (title.startsWith('Failed')) throw new Error(title)
  }
  await devtools.send('Target.disposeBrowserContext', { browserContextId })
  await devtools.detach()
  return Number(title)
}
