import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

const app = await startApp()

test('a second code takes the place of the first, also by an on-screen keyboard, which presses no keys', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=codes' })
  const boxes = page.locator('figure', { hasText: 'PinCodeField: empty' }).getByRole('textbox')
  for (const way of ['type', 'insertText'] as const) {
    for (const code of ['123456', '129456']) {
      await boxes.first().click()
      for (const digit of code) await page.keyboard[way](digit)
      const shown = await boxes.evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value))
      expect(shown.join(''), way).toBe(code)
    }
  }
  await told(page, '123456')
  await expectAccessible(page)
})
