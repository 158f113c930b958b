import { expect, test, vi } from 'vitest'
import { memoryStorage } from './memoryStorage'

test('a page that returns from the browser history learns who has signed in or out meanwhile', async () => {
  const page = new EventTarget()
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page))
  vi.stubGlobal('localStorage', memoryStorage())
  const { followOtherTabs, tellOtherTabs } = await import('./otherTabs')
  const heard: string[] = []
  followOtherTabs((account) => heard.push(account))
  for (const account of ['thuy.vu', '']) {
    tellOtherTabs(account)
    page.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))
  }
  expect(heard).toEqual(['thuy.vu', ''])
})
