import { mkdir, mkdtemp, readdir, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { basename, join, resolve } from 'node:path'
import { pathToFileURL } from 'node:url'
import { chromium, type Page } from 'playwright-core'
import { startPracticeBank } from '../../practice_bank/server.ts'
import { build } from '../../tooling/build.ts'
import { chromiumPath } from '../../tooling/chromium.ts'
import { serveBuild } from '../../tooling/serveBuild.ts'

// Takes a picture of each group of the gallery, and one of all groups together. If the command names groups, only these
// groups are photographed.
const output = resolve('output/gallery')
const folder = await mkdtemp(join(tmpdir(), 'tessel-gallery-'))
await Promise.all([mkdir(output, { recursive: true }), build('practice', folder)])
const bank = await startPracticeBank()
const server = await serveBuild(folder, { bank })
const browser = await chromium.launch({ executablePath: chromiumPath() })
const page = await browser.newPage({
  viewport: { width: 1800, height: 3000 },
  deviceScaleFactor: 2,
  // The overview consists of frames, which the application's content policy forbids.
  bypassCSP: true,
})
// On a busy machine, the picture of all groups takes more than the usual half minute.
page.setDefaultTimeout(300_000)

const all = (await readdir('dev/gallery/groups')).map((file) => basename(file, '.tsx'))
const asked = process.argv.slice(3)
for (const group of asked.length > 0 ? asked : all) {
  await page.goto(`${server.origin}/dev/gallery.html?only=${group}`)
  await shown(page)
  await page.locator('section').screenshot({ path: join(output, `${group}.png`) })
}

if (asked.length === 0) {
  const pictures = all.map((group) => `<img src="${group}.png" style="zoom: 0.5">`)
  await page.goto(`${pathToFileURL(output)}/`)
  await page.setViewportSize({ width: 3600, height: 3000 })
  await page.setContent(`<!doctype html><body style="columns: 2">${pictures.join('')}`, {
    waitUntil: 'networkidle',
  })
  await page.screenshot({ path: join(output, '../gallery.png'), fullPage: true, scale: 'css' })
}
console.log(`The pictures are in ${output}`)

await browser.close()
server.close()
await bank.close()
await rm(folder, { recursive: true })

/** Waits until all frames are drawn. The first frames add more of them while they load. */
async function shown(page: Page) {
  await page.locator('iframe').first().waitFor()
  let known = 0
  while (known < page.frames().length) {
    known = page.frames().length
    for (const frame of page.frames().slice(1)) {
      await frame.locator('[data-shown]').waitFor({ state: 'attached' })
    }
  }
}
