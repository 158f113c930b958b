import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test('everybody can read and use each control in all its states', { timeout: 600_000 }, async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=buttons' })
  await page.locator('[data-shown]').waitFor({ state: 'attached' })
  const screens = await page.evaluate(() => window.gallery.screens)
  expect(screens.length).toBeGreaterThan(50)
  for (const [index, name] of screens.entries()) {
    await page.evaluate((index) => window.gallery.open(index), index)
    await expectAccessible(page).catch((cause) => {
      throw new Error(`In the gallery: ${name}`, { cause })
    })
  }
})

test('every control of the kit is drawn in the gallery, by itself or inside another one', () => {
  const kit = sourcesIn('src/ui_kit')
  const users = [...kit, ...sourcesIn('src/shared'), ...sourcesIn('dev/gallery/groups')]
  const controls = kit.flatMap((source) =>
    [...source.matchAll(/^export function ([A-Z]\w+)/gm)].map(([, name = '']) => name),
  )
  expect(controls.length).toBeGreaterThan(20)
  const isDrawn = (name: string) => users.some((source) => RegExp(`<${name}\\b`).test(source))
  expect(controls.filter((name) => !isDrawn(name) && !frames.includes(name))).toEqual([])
})

/** The gallery doesn't draw these controls, because they surround whole screens. */
const frames = [
  'ChosenRow',
  'HostedPage',
  'LoadingOverlayView',
  'NamedScreen',
  'NavigatorView',
  'OrientationFrame',
  'ResponsiveScreen',
  'ScreenOnItsWay',
  'ToastView',
]

/** Returns the source texts without the examples in comments. */
const sourcesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.tsx'))
    .map((file) => readFileSync(join(folder, file), 'utf8').replaceAll(/^ \*.*/gm, ''))
