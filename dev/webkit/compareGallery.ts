import { join } from 'node:path'
import type { Browser } from 'playwright-core'
import type { startWebKit } from '../../tooling/webkit.ts'

/** Opens each screen of the gallery in both browsers, and returns the elements with different sizes. */
export async function compareGallery({ webkit, browser, address, output }: Compared) {
  const differences: string[] = []
  for (const size of sizes) {
    const viewport = await webkit.resize(size)
    const context = await browser.newContext({ viewport, bypassCSP: true, isMobile: viewport.width < 600 })
    const page = await context.newPage()
    const gallery = `${address}dev/gallery.html?group=buttons`
    await Promise.all([page.goto(gallery), webkit.open(gallery)])
    await page.locator('[data-shown]').waitFor({ state: 'attached' })
    while (!(await webkit.run(() => document.querySelector('[data-shown]') !== null))) await aMoment()

    const screens = await page.evaluate(() => window.gallery.screens)
    for (const [index, screen] of screens.entries()) {
      const open = (index: number) => window.gallery.open(index)
      await Promise.all([page.evaluate(open, index), webkit.run(open, index)])
      const compare = async () => {
        const expected = await page.evaluate(sizesOfElements)
        const found = await webkit.run(sizesOfElements)
        const others = Object.keys(expected).filter((path) => differs(expected[path], found[path]))
        // If an element has another size, so do the elements inside it. Report only the outermost one.
        const causes = others.filter((path) => !others.some((outer) => path.startsWith(`${outer} > `)))
        return causes.map((path) => {
          const [was, is] = [expected[path], found[path]].map((box) => box?.join(' × ') ?? 'absent')
          return `${viewport.width} px, ${screen}: ${is} in place of ${was}\n    ${path}`
        })
      }
      if ((await compare()).length === 0) continue
      // On a busy machine, one of the browsers may still have been drawing. Compare again a little later.
      await aMoment(3000)
      const lasting = await compare()
      if (lasting.length === 0) continue
      differences.push(...lasting)
      const name = `${viewport.width} ${screen}`.replaceAll(/[^\p{L}\d]+/gu, '-')
      await page.screenshot({ path: join(output, `${name}-chromium.png`) })
      await webkit.picture(join(output, `${name}-webkit.png`))
    }
    await context.close()
  }
  return differences
}

interface Compared {
  webkit: Awaited<ReturnType<typeof startWebKit>>
  browser: Browser
  address: string
  /** The folder for pictures from both browsers, of screens that differ. */
  output: string
}

type Box = readonly [width: number, height: number]

const sizes = [
  { width: 447, height: 844 },
  { width: 1194, height: 834 },
]

/**
 * Whether the sizes differ by more than a line of text. Smaller differences are normal: each engine draws letters
 * slightly wider or narrower, so a long text may need one line more.
 */
const differs = (one: Box = [0, 0], other: Box = [0, 0]) =>
  one.some((length, side) => {
    const difference = Math.abs(length - (other[side] ?? 0))
    return difference > 36 && difference > 0.12 * length
  })

/** Runs in the page. Returns width and height of all visible elements, by their path. */
function sizesOfElements() {
  const found: Record<string, Box> = {}
  const visit = (parent: Element, way: string) => {
    for (const [index, element] of [...parent.children].entries()) {
      const name = element.getAttribute('class')?.replaceAll(/^_|_\w+_\d+$/g, '') || element.localName
      const path = `${way}${name}:${index + 1}`
      const { width, height } = element.getBoundingClientRect()
      // The size of an inline element depends on where its text breaks.
      const isBox = getComputedStyle(element).display !== 'inline'
      if (isBox && width >= 1 && height >= 1) found[path] = [Math.round(width), Math.round(height)]
      if (element.localName !== 'svg') visit(element, `${path} > `)
    }
  }
  visit(document.body, '')
  return found
}

const aMoment = (milliseconds = 100) => new Promise((resolve) => setTimeout(resolve, milliseconds))
