import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { build } from '../../tooling/build.ts'
import { chromiumPath } from '../../tooling/chromium.ts'
import { serveBuild } from '../../tooling/serveBuild.ts'
import { startWebKit } from '../../tooling/webkit.ts'
import { makePages } from './makePages.ts'
import { Impossible, letter, type Place, type Places, placesIn } from './model.ts'
import { smallerThan } from './smallerThan.ts'
import { asJson, element, numbered, type Tree, told } from './Tree.ts'

// Draws random pages of mini-programs, and prints the smallest ones on which a box isn't where the model expects it:
//   npm run layout [seed] [count] [webkit]
const [seed = '1', count = '1000', engine] = process.argv.slice(3)
const room = { width: 360, height: 640 }
const folder = await mkdtemp(join(tmpdir(), 'tessel-layout-'))
await build('practice', folder)
const server = await serveBuild(folder)
const browser = await (engine === 'webkit' ? inWebKit : inChromium)(`${server.origin}/dev/layout.html`)
try {
  await measureLetters()
  const next = makePages(Number(seed))
  const pages: Tree[] = []
  while (pages.length < Number(count)) {
    const page = numbered(next())
    if (isPossible(page)) pages.push(page)
  }
  const different = (await differencesIn(pages)).flatMap(
    (difference, index) => (difference && pages[index]) || [],
  )
  const kinds = new Map<string, Tree>()
  for (const page of different.slice(0, 40)) {
    const smallest = await shrink(page)
    kinds.set(told(smallest).replaceAll(/\(.*?\)/g, ''), smallest)
  }
  for (const page of kinds.values()) {
    const [difference] = await differencesIn([page])
    if (difference) console.log(`${told(page)}\n    ${difference}`)
  }
  console.log(`${different.length} of ${pages.length} pages differ.`)
} finally {
  await browser.close()
  server.close()
  await rm(folder, { recursive: true })
}

async function inChromium(address: string) {
  const browser = await chromium.launch({ executablePath: chromiumPath(), args: ['--disable-gpu'] })
  const page = await browser.newPage({ viewport: room })
  await page.goto(address)
  await page.waitForFunction(() => window.drawPages)
  return {
    draw: (json: string) =>
      page.evaluate(([json, room]) => window.drawPages?.(json, room), [json, room] as const),
    close: () => browser.close(),
  }
}

async function inWebKit(address: string) {
  const webkit = await startWebKit()
  await webkit.open(address)
  while (!(await webkit.run(() => window.drawPages !== undefined)))
    await new Promise((done) => setTimeout(done, 100))
  return {
    draw: (json: string) => webkit.run((json, room) => window.drawPages?.(json, room), json, room),
    close: () => webkit.close(),
  }
}

async function draw(pages: readonly Tree[]): Promise<readonly Places[]> {
  return (await browser.draw(asJson(pages))) ?? []
}

async function measureLetters() {
  const line = element('colored_box', {}, element('rich_text', { text: 'x'.repeat(20) }))
  const page = numbered(element('mp_scaffold', {}, { ...line, slot: 'body' }))
  const [place] = (await draw([page])).flatMap(Object.values<Place>)
  if (place) Object.assign(letter, { width: place.width / 20, height: place.height })
}

function isPossible(page: Tree) {
  try {
    return Object.keys(placesIn(page, room)).length > 0
  } catch (error) {
    if (error instanceof Impossible) return false
    throw error
  }
}

/** Describes the first difference on each page. Undefined if there is none. */
async function differencesIn(pages: readonly Tree[]) {
  const differences: (string | undefined)[] = []
  for (let from = 0; from < pages.length; from += 50) {
    const some = pages.slice(from, from + 50)
    const found = await draw(some)
    differences.push(...some.map((page, index) => differenceIn(placesIn(page, room), found[index] ?? {})))
  }
  return differences
}

function differenceIn(expected: Places, found: Places) {
  for (const [id, place] of Object.entries(expected)) {
    const drawn = found[Number(id)]
    const sides = ['x', 'y', 'width', 'height'] as const
    // Boxes without a size are invisible.
    const isHidden = (box?: Place) => !box || box.width < 0.01 || box.height < 0.01
    if (isHidden(place) && isHidden(drawn)) continue
    if (!drawn || sides.some((side) => Math.abs(place[side] - drawn[side]) > 1))
      return `#${id} should be at ${boxText(place)}, and is at ${drawn ? boxText(drawn) : 'no place'}`
  }
}

function boxText({ x, y, width, height }: Place) {
  return `${[x, y].map(Math.round).join(', ')} with ${[width, height].map(Math.round).join(' x ')}`
}

/** Makes the page as small as possible, as long as the model and the renderer still differ on it. */
async function shrink(page: Tree): Promise<Tree> {
  const smaller = smallerThan(page).map(numbered).filter(isPossible)
  for (let from = 0; from < smaller.length; from += 25) {
    const some = smaller.slice(from, from + 25)
    const differences = await differencesIn(some)
    const next = some.find((_, index) => differences[index])
    if (next) return shrink(next)
  }
  return page
}
