import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test('a code is typed digit by digit, and corrected in its place', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=codes' })
  const boxes = page.getByRole('group', { name: 'Mã OTP' }).first().getByRole('textbox')
  const code = () =>
    boxes.evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value || '_').join(''))
  const focused = () => page.evaluate(() => document.activeElement?.getAttribute('name'))
  await boxes.first().click()
  await page.keyboard.type('12x3456')
  expect(await code()).toBe('123456')
  expect(await focused()).toBe(null)
  await page.getByText('123456').waitFor()

  await boxes.nth(1).click()
  await page.keyboard.type('7')
  expect([await code(), await focused()]).toEqual(['173456', 'otp-3'])

  await page.keyboard.press('Backspace')
  expect([await code(), await focused()]).toEqual(['17_456', 'otp-2'])
  await page.getByText('17456').waitFor()
  await expectAccessible(page)
})

test('a second code takes the place of the first, also by an on-screen keyboard, which presses no keys', async () => {
  const page = await app.open({ path: 'dev/gallery.html?group=codes' })
  for (const name of ['OtpDigitBoxes: empty', 'PinCodeField: empty']) {
    const boxes = page.locator('figure', { hasText: name }).getByRole('textbox')
    for (const way of ['type', 'insertText'] as const) {
      for (const code of ['123456', '129456']) {
        await boxes.first().click()
        for (const digit of code) await page.keyboard[way](digit)
        const shown = await boxes.evaluateAll((all) => all.map((box) => (box as HTMLInputElement).value))
        expect(shown.join(''), `${name}, ${way}`).toBe(code)
      }
    }
  }
})
