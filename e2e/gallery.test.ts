import { readdirSync, readFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()
const groups = readdirSync('dev/gallery/groups').map((file) => basename(file, '.tsx'))

test.each(groups)('everybody can read and use the gallery of %s', async (group) => {
  const page = await app.open({ path: `dev/gallery.html?group=${group}` })
  await page.locator('[data-shown]').waitFor({ state: 'attached' })
  await expectAccessible(page)
  for (const call of await page.evaluate(() => Object.keys(window.gallery.calls))) {
    await page.evaluate((call) => window.gallery.open(Number(call)), call)
    await expectAccessible(page)
  }
})

test('every control of the kit is drawn in the gallery, by itself or inside another one', () => {
  const kit = sourcesIn('src/ui_kit')
  const users = [...kit, ...sourcesIn('dev/gallery/groups')]
  const controls = kit.flatMap((source) =>
    [...source.matchAll(/^export function ([A-Z]\w+)/gm)].map(([, name = '']) => name),
  )
  expect(controls.length).toBeGreaterThan(20)
  const isDrawn = (name: string) => users.some((source) => RegExp(`<${name}\\b`).test(source))
  expect(controls.filter((name) => !isDrawn(name) && !frames.includes(name))).toEqual([])
})

/** What stands around the application's screens. */
const frames = [
  'LoadingOverlayView',
  'NamedScreen',
  'NavigatorView',
  'OrientationFrame',
  'ResponsiveScreen',
  'ToastView',
]

/** Without the examples in comments. */
const sourcesIn = (folder: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.tsx'))
    .map((file) => readFileSync(join(folder, file), 'utf8').replaceAll(/^ \*.*/gm, ''))
