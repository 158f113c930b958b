import { readFile } from 'node:fs/promises'
import { setTimeout as wait } from 'node:timers/promises'
import type { Browser } from 'playwright-core'

/** What all processes of the browser hold, in megabytes. Only Linux tells; elsewhere it is 0. */
export async function heldMegabytes(browser: Browser) {
  const devtools = await browser.newBrowserCDPSession()
  const { processInfo } = await devtools.send('SystemInfo.getProcessInfo')
  await devtools.detach()
  const shares = processInfo.map(async ({ id }) => {
    const facts = await readFile(`/proc/${id}/smaps_rollup`, 'utf8').catch(() => '')
    return Number(/^Pss: +(\d+)/m.exec(facts)?.[1] ?? 0) / 1000
  })
  return (await Promise.all(shares)).reduce((sum, share) => sum + share, 0)
}

/** How much more it was at most while something ran. */
export async function watchMemory(browser: Browser, run: () => Promise<unknown>) {
  const before = await heldMegabytes(browser)
  let most = before
  let isRunning = true
  const running = run().finally(() => {
    isRunning = false
  })
  while (isRunning) {
    most = Math.max(most, await heldMegabytes(browser))
    await wait(50)
  }
  await running
  return most - before
}
