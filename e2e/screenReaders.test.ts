import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T09:00' })

const focused = (page: Page) => page.evaluate(() => document.activeElement?.textContent)

test('blind people learn where a tap has led, and find their place again after signing', async () => {
  const page = await app.open({ as: 'phuong.do' })
  await button(page, 'Ký điện tử').click()
  await button(page, /^9012 - /).click()
  await expect.poll(() => focused(page)).toBe('Chi tiết văn bản')
  await button(page, 'Từ chối').waitFor()
  await button(page, 'Ký duyệt').last().click()
  const form = page.getByRole('dialog', { name: 'Ký điện tử' })
  await form.getByRole('button', { name: 'Ký duyệt' }).click()
  await told(page, 'Đã ký thành công')
  // The signature has removed the button that had opened the form. So the page itself has the focus.
  await expect.poll(() => focused(page)).toBe('Chi tiết văn bản')
})

test('blind people learn which page a tile of the home page has opened', async () => {
  const page = await app.open({ as: 'thuy.vu' })
  await button(page, 'Trang chủ').click()
  await button(page, /^Văn bản chưa đọc/).click()
  await expect.poll(() => focused(page)).toMatch(/Văn bản$/)
  await page.goBack()
  await expect.poll(() => focused(page)).toBe('Trang chủ')
})

test('an error is announced when the busy sign is gone', async () => {
  const page = await app.open()
  const heard = await page.evaluateHandle(() => {
    const heard: string[] = []
    new MutationObserver((changes) => {
      for (const node of changes.flatMap(({ addedNodes }) => [...addedNodes])) {
        // VoiceOver misses messages that appear inside inert elements.
        const isHeard = node instanceof Element && node.matches('[role="alert"]') && !node.closest('[inert]')
        if (isHeard) heard.push(node.textContent)
      }
    }).observe(document, { childList: true, subtree: true })
    return heard
  })
  for (const tries of [1, 2]) {
    await signIn(page, 'anna.b', 'wrong')
    await expect
      .poll(() => heard.jsonValue())
      .toEqual(Array(tries).fill(expect.stringMatching('^Tên đăng nhập hoặc mật khẩu không đúng')))
  }
})

test('a search tells how much it has found, and a file what its pages say', async () => {
  const page = await app.open({ as: 'thuy.vu' })
  await button(page, /Văn bản$/).click()
  const isTold = (words: string | RegExp) => page.getByRole('status').filter({ hasText: words }).waitFor()
  const search = page.getByPlaceholder('Tìm kiếm văn bản').filter({ visible: true })
  await search.fill('không có ở đâu')
  await search.press('Enter')
  await isTold('Không có dữ liệu')
  await search.fill('5001')
  await search.press('Enter')
  await isTold(/Có 1 kết/)
  await button(page, /^5001 - .*Chưa đọc/).click()
  await button(page, /^Quyết định ban hành\.pdf/).click()
  await page.getByText('Người ký chịu trách nhiệm về nội dung').waitFor()
  await expectAccessible(page)
})
