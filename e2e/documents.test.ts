import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { placeOf } from './support/placeOf.ts'
import { resizeTo } from './support/resizeTo.ts'
import { scrollToEnd } from './support/scrollToEnd.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00' })

const searches = () => app.requests('document/v1.0/search')
const lastBody = async () => (await searches()).at(-1)?.body
const tab = (page: Page, name: string) => button(page, new RegExp(`^${name}`))
const rows = (page: Page) => page.getByRole('listitem')

async function openDocuments(size: 'phone' | 'tablet') {
  const page = await app.open({ size, path: 'dev/tryout.html' })
  await openDocumentsOf(page, 'thuy.vu')
  return page
}

async function openDocumentsOf(page: Page, userName: string) {
  await button(page, userName).click()
  await button(page, 'Documents').click()
  await rows(page).first().waitFor()
}

/** Scrolls down until the list has sent this many requests. At first, the list may still be restoring its position. */
const scrollUntilAsked = (page: Page, times: number) =>
  expect
    .poll(
      async () => {
        if ((await searches()).length < times) await scrollToEnd(page)
        return (await searches()).length
      },
      { interval: 1000 },
    )
    .toBe(times)

async function drag(page: Page, element: ReturnType<typeof rows>, way: { x?: number; y?: number }) {
  const [x, y] = (await placeOf(element)).middle
  const fingers = await fingersOn(page)
  await fingers([[x, y]], [[x + (way.x ?? 0), y + (way.y ?? 0)]])
}

test('a tab and its groups come back as they were left', async () => {
  const page = await openDocuments('phone')
  expect(await searches()).toMatchObject([
    { query: { page: '0', size: '20' }, body: { statusDocument: [1], fromDate: '2025-12-12' } },
  ])
  const tabs = page.getByRole('group', { name: 'Danh sách văn bản' }).getByRole('button')
  expect((await tabs.allInnerTexts()).map((text) => text.replace(/ \(.*/, ''))).toEqual([
    'Văn bản đến',
    'Theo dõi',
    'Cho ý kiến ban hành',
    'Đã chuyển',
    'Nhóm văn bản',
    'Đã bỏ qua',
  ])
  await expectAccessible(page)

  await tab(page, 'Nhóm văn bản').click()
  await button(page, 'Chỉ đạo điều hành (60)').waitFor()
  await scrollUntilAsked(page, 3)
  await expectAccessible(page)
  await tab(page, 'Văn bản đến').click()
  await tab(page, 'Nhóm văn bản').click()
  await button(page, 'Chỉ đạo điều hành (60)').waitFor()
  expect(await searches()).toHaveLength(3)
  await scrollUntilAsked(page, 4)
  expect((await searches()).at(-1)?.query.page).toBe('2')
  await scrollToEnd(page)
  await page.locator('[aria-posinset="60"]').waitFor()
})

test('rows that load late never appear under another tab', async () => {
  const page = await openDocuments('phone')
  await app.replies({ path: 'document/v1.0/search', delay: 1500 })
  await page.getByPlaceholder('Tìm kiếm văn bản').fill('hóa đơn')
  await page.keyboard.press('Enter')
  await tab(page, 'Đã bỏ qua').click()
  await button(page, /^Đã bỏ qua \(/).waitFor()
  const shown = await rows(page).allInnerTexts()
  await page.waitForTimeout(2000)
  expect(await rows(page).allInnerTexts()).toEqual(shown)
})

test('the "Search" key includes the word that is still being composed, while an Enter may only end this word', async () => {
  const page = await openDocuments('phone')
  const devtools = await page.context().newCDPSession(page)
  const enter = (windowsVirtualKeyCode: number) =>
    devtools.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', key: 'Enter', windowsVirtualKeyCode })
  await page.getByPlaceholder('Tìm kiếm văn bản').click()
  // In a text that was copied from a file name, accents may be separate characters.
  await page.keyboard.insertText('quyết '.normalize('NFD'))
  await devtools.send('Input.imeSetComposition', { text: 'định', selectionStart: 4, selectionEnd: 4 })
  await enter(229)
  await enter(13)
  await expect.poll(lastBody).toMatchObject({ keyword: 'quyết định' })
  expect(await searches()).toHaveLength(2)
})

test('a keyboard that writes accents as separate characters can correct them', async () => {
  const page = await openDocuments('phone')
  await page.getByPlaceholder('Tìm kiếm văn bản').click()
  await page.keyboard.insertText('hợp đôn\u0300g')
  // The keyboard deletes as many characters as it has written.
  for (const _ of 'n\u0300g') await page.keyboard.press('Backspace')
  await page.keyboard.insertText('\u0300ng')
  await page.keyboard.press('Enter')
  await expect.poll(lastBody).toMatchObject({ keyword: 'hợp đồng' })
})

test('a swipe uncovers "skip", and the document goes to its tab once', async () => {
  const page = await openDocuments('phone')
  const first = rows(page).first()
  const title = (await first.innerText()).split('\n')[0] ?? ''
  const skip = first.getByRole('button', { name: 'Bỏ qua' })

  await app.replies({ path: 'document/v1.0/send-to-folder', reply: { errorCode: '403', message: '' } })
  await drag(page, first, { x: -150 })
  await expect
    .poll(() => skip.evaluate((each) => each.getBoundingClientRect().right <= innerWidth))
    .toBe(true)
  await skip.click()
  await expect.poll(() => app.requests('document/v1.0/send-to-folder')).toHaveLength(1)
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  expect(await first.innerText()).toContain(title)

  // Only one row is open at a time.
  const second = rows(page).nth(1)
  await drag(page, second, { x: -150 })
  const isClosed = () => first.evaluate((row) => row.querySelector('button')?.getBoundingClientRect().x === 0)
  await expect.poll(isClosed).toBe(true)
  await drag(page, first, { x: -150 })
  await expect.poll(isClosed).toBe(false)

  // The next row moves up under the finger, and ignores taps at first.
  await app.replies({ path: 'document/v1.0/send-to-folder', delay: 300 })
  const isSteady = page.evaluate(async (title) => {
    while (document.body.textContent.includes(title)) await new Promise(requestAnimationFrame)
    return document.elementFromPoint(innerWidth - 20, 150)?.closest('[role=listitem]') === null
  }, title)
  await skip.dblclick()
  expect(await isSteady).toBe(true)
  await told(page, 'Đã bỏ qua văn bản')
  expect(await app.requests('document/v1.0/send-to-folder')).toHaveLength(2)
  expect(await page.getByText(title).count()).toBe(0)

  await tab(page, 'Đã bỏ qua').click()
  await page.getByText(title).waitFor()
  await rows(page).first().getByRole('button').click()
  await page.getByRole('heading', { name: 'Chi tiết văn bản' }).waitFor()
  await expectAccessible(page)
})

test.each(['phone', 'tablet'] as const)('the filter of a %s searches, and tells its limits', async (size) => {
  const page = await openDocuments(size)
  await tab(page, 'Theo dõi').click()
  await button(page, /^Theo dõi \(/).waitFor()
  await expectAccessible(page)
  await button(page, 'Bộ lọc').click()
  await page.getByLabel('Gắn từ khóa').selectOption('Thủ công')
  await expectAccessible(page)
  // The choice stays when the window changes its size.
  for (const other of [size === 'phone' ? 'tablet' : 'phone', size] as const) {
    await resizeTo(page, other)
    expect(await page.getByLabel('Gắn từ khóa').inputValue()).toBe('0')
  }
  await button(page, 'Tìm kiếm').click()
  await expect.poll(lastBody).toMatchObject({ statusDocument: [7], autoKeyword: 0 })

  await button(page, 'Bộ lọc (đang áp dụng)').click()
  expect(await page.getByLabel('Gắn từ khóa').inputValue()).toBe('0')
  await button(page, /^Từ ngày/).click()
  const calendar = page.getByRole('dialog', { name: 'Chọn ngày' })
  await calendar.getByRole('button', { name: /Chọn năm/ }).click()
  await calendar.getByRole('button', { name: '2024', exact: true }).click()
  await calendar.getByRole('button', { name: /^12, / }).click()
  await page.getByText('Khoảng thời gian tìm kiếm tối đa là 1 năm').waitFor()
  expect(await button(page, 'Tìm kiếm').isEnabled()).toBe(false)
  await button(page, 'Xóa bộ lọc').click()
  await expect.poll(lastBody).toMatchObject({ autoKeyword: null, fromDate: '2025-12-12' })
  await button(page, 'Bộ lọc').waitFor()
})

test('on a tablet back closes the filter, then leads home', async () => {
  const page = await app.open({ as: 'thuy.vu', size: 'tablet', path: 'dev/tryout.html?standIns' })
  const panel = page.getByRole('region', { name: 'Bộ lọc' })
  const entry = (name: string) => page.getByRole('navigation').getByRole('button', { name })
  const openFilter = async () => {
    await entry('Văn bản').click()
    await button(page, 'Bộ lọc').click()
    await panel.getByPlaceholder('Tìm kiếm văn bản').fill('hóa đơn')
  }
  await openFilter()
  await page.goBack()
  await panel.waitFor({ state: 'detached' })
  await expect.poll(() => page.evaluate(() => document.activeElement?.ariaLabel)).toBe('Bộ lọc')
  expect(await entry('Văn bản').getAttribute('aria-current')).toBe('page')
  await page.goBack()
  await expect.poll(() => entry('Trang chủ').getAttribute('aria-current')).toBe('page')

  // The opened menu covers the panel. Going back doesn't close the panel, because its page is hidden.
  await openFilter()
  await button(page, 'Mở rộng menu').click()
  const isMenuAbove = () => document.elementFromPoint(150, 400)?.closest('nav') !== null
  await expect.poll(() => page.evaluate(isMenuAbove)).toBe(true)
  await entry('Nhiệm vụ').click()
  await page.goBack()
  await expect.poll(() => entry('Trang chủ').getAttribute('aria-current')).toBe('page')
  await entry('Văn bản').click()
  expect(await panel.getByPlaceholder('Tìm kiếm văn bản').inputValue()).toBe('hóa đơn')
  const options = panel.getByRole('listbox')
  await panel.getByLabel('Lĩnh vực').click()
  await options.waitFor()
  await page.keyboard.press('Escape')
  await options.waitFor({ state: 'detached' })
  expect(await panel.count()).toBe(1)
  await panel.press('Escape')
  await panel.waitFor({ state: 'detached' })
})

test('on a tablet the chosen document appears beside the list', async () => {
  const page = await openDocuments('tablet')
  const detail = page.getByRole('region', { name: 'Chi tiết văn bản' })
  // Find rows by their position, because the list draws other rows when it scrolls.
  const rowAt = (position: number) => page.locator(`[aria-posinset="${position}"]`)
  const heading = () => detail.getByRole('heading').first().innerText()
  const shows = async (position: number) => {
    const title = (await heading()).slice(0, 20)
    return (await rowAt(position).innerText()).includes(title)
  }
  await rowAt(4).getByRole('button').click()
  await expect.poll(() => shows(4)).toBe(true)
  await expectAccessible(page)

  // A tab begins with its first document, even if people have left it at another one.
  await scrollToEnd(page)
  await tab(page, 'Theo dõi').click()
  await button(page, /^Theo dõi \(/).waitFor()
  await tab(page, 'Văn bản đến').click()
  await expect.poll(() => shows(1)).toBe(true)
  expect((await rowAt(1).boundingBox())?.y).toBeGreaterThan(0)

  await page.getByPlaceholder('Tìm kiếm văn bản').fill('hoa don')
  await page.keyboard.press('Enter')
  await expect.poll(heading).toContain('hóa đơn')
  await expect.poll(() => shows(1)).toBe(true)

  // Without a document, both the list and the detail say why.
  await app.replies({ path: 'document/v1.0/search', status: 500 })
  for (const [keyword, reason] of Object.entries({ a: 'Không tải được dữ liệu.', qqq: 'Không có dữ liệu' })) {
    await page.getByPlaceholder('Tìm kiếm văn bản').fill(keyword)
    await page.keyboard.press('Enter')
    await expect.poll(() => page.getByText(reason).count()).toBe(2)
  }
  expect(app.errors.splice(0)).toHaveLength(1)
})

test('the list keeps its place when the window gets small', async () => {
  const page = await app.open({ as: 'thuy.vu', size: 'tablet' })
  await button(page, 'Trang chủ').click()
  await button(page, 'Văn bản').click()
  const first = page.getByRole('region', { name: 'Danh sách văn bản' }).locator('[aria-posinset="1"]')
  const top = () => first.evaluate((row) => row.getBoundingClientRect().y)
  await first.hover()
  await page.mouse.wheel(0, 1500)
  await expect.poll(top).toBeLessThan(-1000)
  await resizeTo(page, 'phone')
  await page.getByRole('region', { name: 'Chi tiết văn bản' }).waitFor({ state: 'detached' })
  await animationsEnd(page)
  expect(await top()).toBeLessThan(-1000)
})

test('after a failure pulling down brings the list back', async () => {
  const page = await openDocuments('phone')
  await app.replies({ path: 'document/v1.0/search', status: 500 })
  await tab(page, 'Đã chuyển').click()
  const message = page.getByText('Không tải được dữ liệu.')
  await message.waitFor()
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('status 500')])
  await drag(page, message, { y: 250 })
  await rows(page).first().waitFor()
})

test('the next person finds nothing of the one before', async () => {
  const page = await openDocuments('phone')
  await page.getByPlaceholder('Tìm kiếm văn bản').fill('hóa đơn')
  await page.keyboard.press('Enter')
  await button(page, 'Bộ lọc (đang áp dụng)').waitFor()
  await page.goBack()
  await openDocumentsOf(page, 'hung.dinh')
  expect(await page.getByPlaceholder('Tìm kiếm văn bản').inputValue()).toBe('')
  expect(await lastBody()).toMatchObject({ keyword: '', areaId: null })
  await button(page, 'Bộ lọc').waitFor()
})

test('a message about a document that was tapped before the sign-in opens it once', async () => {
  const page = await app.open({ path: 'dev/tryout.html?standIns' })
  await page.getByPlaceholder('Mật khẩu').waitFor()
  const message = { feature_id: 'chuyen_van_ban', text_id: 5001, receiver_id: 1002, title: 'Văn bản mới' }
  await app.push({ body: JSON.stringify(message) })
  await page.getByRole('button', { name: 'Vui lòng đăng nhập để xem' }).click()
  await signIn(page, 'thuy.vu')
  const detail = page.getByRole('heading', { name: 'Chi tiết văn bản' })
  await detail.waitFor()
  await page.getByRole('heading', { name: /^5001/ }).waitFor()
  await button(page, 'Quay lại').click()
  await button(page, /Văn bản$/).click()
  await rows(page).first().waitFor()
  expect(await detail.count()).toBe(0)
})
