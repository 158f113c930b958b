import { createCipheriv, createHash } from 'node:crypto'
import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Browser } from 'playwright-core'
import { contentOf } from '../practice_bank/data/files/contents.ts'
import { lineTo } from './line.ts'
import { heldMegabytes, watchMemory } from './memory.ts'
import type {} from './pages/files.tsx'
import { best, type Figure } from './slowPhone.ts'
import { onUnwatchedPage } from './unwatchedPage.ts'

const key = ['5820394671820593', '9074613850276341'] as const
const numbers = Array.from({ length: 10 }, (_, index) => index + 1)

/**
 * Measures how fast a file of 100 MB is downloaded, and how much memory the viewer needs to scroll through 300 pages.
 * The files are written to `folder`, from which the server of `pages` serves them.
 */
export async function measureFiles(browser: Browser, pages: string, folder: string): Promise<Figure[]> {
  await writeParts(folder)
  await writeFile(join(folder, 'pages.pdf'), contentOf('Sổ tay nghiệp vụ.pdf', '').bytes)
  const download = (way: 'parts' | 'plain' | 'none', from = pages) =>
    onUnwatchedPage(browser, `${from}/files.html#${way}`)
  const compare = async (from: string) => {
    const times: number[] = []
    const limits: number[] = []
    for (let round = 0; round < 5; round++) {
      limits.push(await download('plain', from))
      times.push(await download('parts', from))
    }
    const [time, limit] = [best(times), best(limits)]
    return {
      measured: `${Math.round(time)} ms, ${(time / limit).toFixed(1)} times the limit`,
      limit: `${Math.round(limit)} ms: a plain fetch`,
    }
  }

  // Measure the memory before the other downloads, because the browser may keep their files.
  const page = await watchMemory(browser, () => download('none'))
  const memory = (await watchMemory(browser, () => download('parts'))) - page
  const { origin } = new URL(pages)
  const line = await lineTo(origin, 50)
  const overLine = await compare(pages.replace(origin, line.origin))
  line.close()
  const fromMemory = await compare(pages)
  const growth = await scrollingGrowth(browser, `${pages}/files.html`)
  return [
    {
      what: '100 MB file in parts of 10 MB, to the viewer, over a line of 50 MB/s',
      goal: 'at most twice the limit',
      ...overLine,
    },
    { what: 'the same without a line', goal: 'none: no line is as fast', ...fromMemory },
    { what: 'the same, memory', measured: `+${Math.round(memory)} MB`, goal: '+120 MB', limit: '+100 MB' },
    {
      what: 'file of 300 pages, scrolled end to end',
      measured: `memory +${Math.max(0, growth).toFixed(1)} MB`,
      goal: 'memory flat',
      limit: '0 MB',
    },
  ]
}

/** Returns by how many megabytes the memory grows when the pages are scrolled a second time. */
async function scrollingGrowth(browser: Browser, address: string) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  const devtools = await page.context().newCDPSession(page)
  const scroll = async () => {
    await page.evaluate(() => window.scrollPages())
    await devtools.send('HeapProfiler.collectGarbage')
    return heldMegabytes(browser)
  }
  await page.goto(address)
  await page.evaluate(() => window.showPages())
  const before = await scroll()
  const growth = (await scroll()) - before
  await page.close()
  return growth
}

/** Writes a file of 100 MB twice: as a whole, and in enciphered parts, as the file service sends it. */
async function writeParts(folder: string) {
  const pattern = Buffer.from(Array.from({ length: 65_521 }, (_, index) => index * index))
  const file = Buffer.alloc(100_000_000, pattern)
  const parts = numbers.map((number) => file.subarray((number - 1) * 10_000_000, number * 10_000_000))
  await writeFile(join(folder, 'file'), file)
  for (const [index, part] of parts.entries()) {
    const cipher = createCipheriv('aes-128-cbc', ...key)
    await writeFile(join(folder, `${index + 1}`), Buffer.concat([cipher.update(part), cipher.final()]))
  }
  const info = {
    parts: numbers,
    md5Checksum: md5(file),
    partsMd5Checksum: Object.fromEntries(parts.map((part, index) => [index + 1, md5(part)])),
  }
  await writeFile(join(folder, 'parts.json'), JSON.stringify({ ...info, key }))
}

const md5 = (bytes: Buffer) => createHash('md5').update(bytes).digest('hex')
