import { randomBytes } from 'node:crypto'
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Browser, CDPSession, Locator, Page } from 'playwright-core'
import { signIn } from '../e2e/support/signIn.ts'
import { best, type Figure, onSlowPhone } from './slowPhone.ts'

/**
 * Measures how long people wait from a start with an empty cache to an open document, over a weak mobile line. The
 * limit is the time to load the same number of bytes in a single file. This file is written to `folder`, from which the
 * server of `pages` serves it.
 */
export async function measureWeakLine(
  browser: Browser,
  app: string,
  pages: string,
  folder: string,
): Promise<Figure> {
  const times: number[] = []
  const limits: number[] = []
  for (let round = 0; round < 3; round++) {
    const { time, bytes } = await walk(browser, app)
    await writeFile(join(folder, 'walk'), randomBytes(bytes))
    times.push(time)
    limits.push(await fetchWhole(browser, pages))
  }
  const [time, limit] = [best(times), best(limits)]
  const left = time - limit
  return {
    what: 'sign-in, documents and one of them over 1.6 Mbit/s and 150 ms, while somebody types for 6 s',
    measured: `${seconds(time)} of waiting, ${seconds(Math.abs(left))} ${left < 0 ? 'below' : 'above'} the limit`,
    goal: 'at most 1 s above the limit',
    limit: `${seconds(limit)}: the same bytes in one file`,
  }
}

const seconds = (milliseconds: number) => `${(milliseconds / 1000).toFixed(1)} s`

const walk = (browser: Browser, app: string) =>
  onSlowPhone(browser, async (page, devtools) => {
    await weaken(devtools)
    let [time, bytes] = [0, 0]
    devtools.on('Network.loadingFinished', ({ encodedDataLength }) => {
      bytes += encodedDataLength
    })
    const waitFor = async (act: () => Promise<unknown>, shown: Locator) => {
      const tapped = performance.now()
      await act()
      await shown.waitFor()
      time += performance.now() - tapped
    }
    const documents = page.getByRole('button', { name: /Văn bản$/ })
    const row = page.getByRole('listitem').filter({ hasText: '5021 - ' }).getByRole('button').first()
    const file = page.getByRole('button', { name: 'Quy chế quản lý văn bản.pdf' }).last()
    await waitFor(() => page.goto(app, { waitUntil: 'commit' }), page.getByPlaceholder('Mật khẩu'))
    await page.waitForTimeout(6000)
    await waitFor(() => signIn(page, 'thuy.vu'), documents)
    await waitFor(() => documents.click(), row)
    await waitFor(() => row.click(), file)
    return { time, bytes }
  })

const fetchWhole = (browser: Browser, pages: string) =>
  onSlowPhone(browser, async (page: Page, devtools) => {
    await page.goto(`${pages}/react.html`)
    await weaken(devtools)
    return page.evaluate(async () => {
      const asked = performance.now()
      await (await fetch('/walk', { cache: 'no-store' })).arrayBuffer()
      return performance.now() - asked
    })
  })

async function weaken(devtools: CDPSession) {
  const throughput = 1_600_000 / 8
  await devtools.send('Network.enable')
  await devtools.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: 150,
    downloadThroughput: throughput,
    uploadThroughput: throughput,
  })
}
