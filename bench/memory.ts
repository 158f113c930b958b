import { readFile } from 'node:fs/promises'
import { setTimeout as wait } from 'node:timers/promises'
import type { Browser } from 'playwright-core'

/**
 * Returns the memory of all processes of the browser, in megabytes. The browser's program files don't count, because
 * all browsers on the machine share them. Only Linux has these numbers. On other systems this returns 0.
 */
export async function heldMegabytes(browser: Browser) {
  const devtools = await browser.newBrowserCDPSession()
  const { processInfo } = await devtools.send('SystemInfo.getProcessInfo')
  await devtools.detach()
  const facts = await Promise.all(
    processInfo.map(({ id }) => readFile(`/proc/${id}/smaps_rollup`, 'utf8').catch(() => '')),
  )
  const shares = [...facts.join('').matchAll(/^Pss_(?:Anon|Shmem): +(\d+)/gm)]
  return shares.reduce((sum, [, kilobytes]) => sum + (Number(kilobytes) * 1024) / 1e6, 0)
}

/** Returns the largest growth of the memory while `run` is running, in megabytes. */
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
