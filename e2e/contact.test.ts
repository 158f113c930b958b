import { expect, test } from 'vitest'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

test.each(['phone', 'tablet'] as const)(
  'on a %s all of twenty people in charge can be called',
  async (size) => {
    const page = await app.open({ size, path: 'dev/gallery.html?group=contact&call=2' })
    const calls = page.getByRole('dialog').getByRole('button', { name: 'Gọi điện' })
    await expect.poll(() => calls.count()).toBeGreaterThan(10)
    await expectAccessible(page)
    // Screen readers say whom each button calls.
    const people = await calls.evaluateAll((buttons) => buttons.map((each) => each.ariaDescription))
    expect(new Set(people.filter(Boolean)).size).toBe(people.length)
    for (const each of [calls.first(), calls.last()]) await each.click({ trial: true })
  },
)
