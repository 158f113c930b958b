import { expect, test, vi } from 'vitest'
import { memoryStorage } from './memoryStorage'

test('a page that was left and comes back as it was hears who has signed in or out meanwhile', async () => {
  const page = new EventTarget()
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  vi.stubGlobal('localStorage', memoryStorage())
  const { followOtherTabs, tellOtherTabs } = await import('./otherTabs')
  const heard: string[] = []
  followOtherTabs((signedIn) => heard.push(signedIn))
  const comeBack = () => page.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))

  tellOtherTabs(1001)
  for (const meanwhile of [null, 1005, ''] as const) {
    page.dispatchEvent(new Event('pagehide'))
    if (meanwhile !== null) tellOtherTabs(meanwhile)
    comeBack()
  }
  expect(heard).toEqual(['1005', ''])
})
