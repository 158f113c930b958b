import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

const app = await startApp()

async function openBoxes() {
  const page = await app.open({ path: 'dev/gallery.html?group=codes' })
  const boxes = page.locator('figure', { hasText: 'PinCodeField: empty' }).getByRole('textbox')
  const shown = async () =>
    (await boxes.evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value))).join('')
  return { page, boxes, shown }
}

test('a second code replaces the first, even if an on-screen keyboard sends no keys', async () => {
  const { page, boxes, shown } = await openBoxes()
  // Password managers put elements between the boxes. Typing must still go from box to box.
  await boxes.evaluateAll((all) => all.forEach((box) => void box.after(document.createElement('i'))))
  for (const way of ['type', 'insertText'] as const) {
    for (const code of ['123456', '129456']) {
      await boxes.first().click()
      for (const digit of code) await page.keyboard[way](digit)
      expect(await shown(), way).toBe(code)
    }
  }
  await told(page, '123456')
  await expectAccessible(page)
})

test('a code can be typed in digits of any script', async () => {
  const { page, boxes, shown } = await openBoxes()
  await boxes.first().click()
  for (const digit of '١٢٣๔５6') await page.keyboard.insertText(digit)
  expect(await shown()).toBe('123456')
  await told(page, '123456')
})

/** Presses a key without a name, like an on-screen keyboard. */
async function pressNameless(page: Page, act: () => Promise<unknown>) {
  const devtools = await page.context().newCDPSession(page)
  const send = (type: 'rawKeyDown' | 'keyUp') =>
    devtools.send('Input.dispatchKeyEvent', { type, windowsVirtualKeyCode: 229 })
  await send('rawKeyDown')
  await act()
  await send('keyUp')
}

const backspaces = {
  'a key': (page: Page) => page.keyboard.press('Backspace'),
  'an on-screen keyboard': (page: Page) =>
    pressNameless(page, () => page.evaluate(() => document.execCommand('delete'))),
}

test.each(Object.entries(backspaces))('wrong digits are removed one by one by %s', async (_, goBack) => {
  const { page, boxes, shown } = await openBoxes()
  await boxes.first().click()
  await page.keyboard.type('124')
  await goBack(page)
  await page.keyboard.type('3465')
  await goBack(page)
  await goBack(page)
  await pressNameless(page, () => page.keyboard.insertText('.'))
  await page.keyboard.type('56')
  expect(await shown()).toBe('123456')
})
