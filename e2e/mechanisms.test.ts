import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { leaveFor } from './support/leaveFor.ts'
import { placeOf } from './support/placeOf.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()

async function openTryOut() {
  const page = await app.open({ path: 'dev/tryout.html' })
  await button(page, 'anna.b').click()
  return page
}

test.each(['phone', 'tablet'] as const)('the language chosen on a %s stays', async (size) => {
  const page = await app.open({ size })
  await page.getByText('Bản quyền © Tessel').waitFor()
  await expectAccessible(page)

  await page.getByRole('button', { name: 'ENG' }).click()
  await page.getByText('Copyright © Tessel').waitFor()
  await page.getByRole('group', { name: 'Language' }).waitFor()
  await expectAccessible(page)

  await page.addInitScript(() => {
    const painted: string[] = []
    Object.assign(window, { painted })
    const paint = () => {
      painted.push(document.querySelector('main')?.textContent ?? '')
      requestAnimationFrame(paint)
    }
    paint()
  })
  await page.reload()
  await page.getByText('Copyright © Tessel').waitFor()
  const painted = await page.evaluate<string[]>('painted')
  expect(painted.filter((text) => text.includes('Bản quyền'))).toEqual([])
  expect(await page.getAttribute('html', 'lang')).toBe('en')
})

test('back closes the top layer only, and what is below stays as it was', async () => {
  const page = await app.open({ path: 'dev/tryout.html' })
  await button(page, 'Pages, dialogs and sheets').click()
  await page.getByLabel('Note').fill('Họp lúc 9 giờ')
  await page.getByText('Next page').click()
  const firstPage = page.locator('main', { hasText: 'Page 1' })
  const scrolled = () => firstPage.evaluate((element) => element.scrollTop)
  const position = await scrolled()
  expect(position).toBeGreaterThan(500)

  await page.getByRole('button', { name: 'Choose unit' }).click()
  await page.getByRole('button', { name: 'About units' }).click()
  await page.getByRole('dialog', { name: 'Thông báo' }).waitFor()
  await page.goBack()
  await page.getByRole('dialog', { name: 'Thông báo' }).waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'Hà Nội' }).click()
  await page.getByText('Unit: Hà Nội').waitFor()

  await page.setViewportSize({ width: 844, height: 390 })
  await page.setViewportSize({ width: 390, height: 844 })
  await page.goBack()
  await page.getByRole('heading', { name: 'Page 2' }).waitFor({ state: 'detached' })
  expect(await page.getByLabel('Note').inputValue()).toBe('Họp lúc 9 giờ')
  // Changing the size twice moves the text by a few pixels, less than a row.
  expect(Math.abs((await scrolled()) - position)).toBeLessThan(10)
})

test('a dialog stands above the on-screen keyboard', async () => {
  const page = await app.open({ as: 'phuong.do' })
  await button(page, 'Ký điện tử').click()
  await button(page, /^9012 - /).click()
  await button(page, 'Từ chối').click()
  const dialog = page.getByRole('dialog', { name: 'Từ chối' })
  await dialog.getByRole('textbox').click()
  const place = async () => {
    const { y = 0, height = 0 } = (await dialog.boundingBox()) ?? {}
    return { top: y, bottom: y + height }
  }
  const before = await placeOf(dialog)

  // Chromium has no keyboard here. On phones, it covers a part of the window, and the browser moves the rest up.
  const showPart = (top: number, height: number) =>
    page.evaluate(
      ([offsetTop, height]) => {
        const { visualViewport } = window
        if (!visualViewport) return
        const sizes = {
          offsetTop: { value: offsetTop, configurable: true },
          height: { value: height, configurable: true },
        }
        Object.defineProperties(visualViewport, sizes)
        visualViewport.dispatchEvent(new Event('resize'))
      },
      [top, height],
    )
  await showPart(200, 500)
  await expect.poll(async () => (await place()).bottom).toBeLessThan(700)
  expect((await place()).top).toBeGreaterThan(200)
  await showPart(0, 844)
  await expect.poll(() => placeOf(dialog)).toEqual(before)
})

test('a page that was covered while people were away reloads when they go back to it', async () => {
  const page = await app.open({ as: 'phuong.do' })
  await button(page, 'Ký điện tử').click()
  await button(page, /^9012 - /).click()
  await button(page, /^Phụ lục.pdf/).click()
  await page.getByRole('heading', { name: 'Phụ lục' }).waitFor()
  await app.forget()
  await leaveFor(page, 300)
  await page.goBack()
  await expect.poll(() => app.requests('text/v1.0/sign-info')).toHaveLength(1)
})

test('on the main screen back closes what is open in its page, then leads home', async () => {
  const page = await app.open({ as: 'thuy.vu', size: 'tablet', path: 'dev/tryout.html?standIns=/taskList' })
  const menu = page.getByRole('navigation', { name: 'Menu chính' })
  const shown = () => menu.locator('[aria-current]').innerText()
  const filter = page.getByRole('region', { name: 'Bộ lọc', exact: true })
  await menu.getByRole('button', { name: 'Văn bản', exact: true }).click()
  await button(page, 'Bộ lọc').click()
  await filter.getByRole('textbox').first().fill('hóa đơn')

  await menu.getByRole('button', { name: 'Nhiệm vụ' }).click()
  await page.getByRole('heading', { name: '/taskList' }).waitFor()
  await page.goBack()
  await expect.poll(shown).toBe('Trang chủ')
  await menu.getByRole('button', { name: 'Văn bản', exact: true }).click()
  expect(await filter.getByRole('textbox').first().inputValue()).toBe('hóa đơn')

  await page.goBack()
  await filter.waitFor({ state: 'detached' })
  expect(await shown()).toBe('Văn bản')
  await page.goBack()
  await expect.poll(shown).toBe('Trang chủ')
})

test('an ended session leads to the sign-in page, and there is no way back', async () => {
  const page = await openTryOut()
  await expectAccessible(page)
  await button(page, 'Refused with 500').click()
  await page.getByText('[REQUEST_ERROR_RESPONSE]').waitFor()
  expect(await page.getByRole('dialog').count()).toBe(0)

  await button(page, 'Refused with 401').click()
  const dialog = page.getByRole('dialog', { name: 'Thông báo' })
  await dialog.getByText('Phiên đăng nhập đã hết hạn. Vui lòng đăng nhập lại.').waitFor()
  // Somebody else who picks up the device can't read what was open.
  expect(await page.getByText('[REQUEST_ERROR_RESPONSE]').isVisible()).toBe(false)
  await expectAccessible(page)

  await page.mouse.click(5, 5)
  await page.goBack()
  expect(await dialog.isVisible()).toBe(true)

  await dialog.getByRole('button', { name: 'Đồng ý' }).click()
  await page.getByText('Bản quyền © Tessel').waitFor()
  await expect.poll(() => page.evaluate(() => history.state)).toBeNull()
  await page.goForward()
  await expect.poll(() => page.evaluate(() => history.state)).toBeNull()
  expect(await page.getByRole('heading').allInnerTexts()).toEqual(['TESSEL'])
})

test('people who do nothing for as long as the access token is valid have to sign in again', async () => {
  const page = await openTryOut()
  await button(page, 'expires_in 3').click()
  const start = Date.now()
  await page.getByText('Phiên đăng nhập đã hết hạn').waitFor()
  expect(Date.now() - start).toBeGreaterThan(3000)
  await page.waitForTimeout(4000)
  expect(await page.getByText('Phiên đăng nhập đã hết hạn').count()).toBe(1)
})

test('a push message reaches the open page once', async () => {
  const page = await openTryOut()
  await app.push({ title: 'Văn bản mới' })
  await app.push({ title: 'Lịch họp' })
  await page.getByText('Lịch họp').waitFor()
  expect(await page.locator('output').innerText()).toBe(
    'Received: {"title":"Lịch họp"}\nReceived: {"title":"Văn bản mới"}\n',
  )
})

test.each(['ROOT_ORGANIZATION_ID=1', 'BUILD_MODE=pro'])(
  'with the settings "%s" the page stays empty, and the console tells why',
  async (body) => {
    const page = await app.open()
    await page.route('**/lib/configuration/.env', (route) => route.fulfill({ body }))
    await page.reload()
    await expect.poll(() => app.errors).toEqual([expect.stringContaining('BUILD_MODE')])
    expect(await page.locator('body').innerText()).toBe('')
    app.errors.length = 0
  },
)

test('if the browser translates the page, later changes of the page still appear', async () => {
  const page = await app.open()
  await page.addInitScript(translatePages)
  await page.reload()
  await signIn(page, 'anna.b')
  await button(page, /Văn bản$/).click()
  await button(page, 'Bộ lọc').click()
  const field = page.getByRole('combobox', { name: 'Lĩnh vực' })
  await field.fill('???')
  await page.getByText('Không có kết quả phù hợp').waitFor()
  await field.fill('')
  await page.getByRole('option').first().waitFor()
  await page.keyboard.press('Escape')

  await button(page, /^Từ ngày/).click()
  const month = page.getByRole('button', { name: 'Chọn năm' })
  const former = await month.textContent()
  await button(page, 'Tháng trước').click()
  await expect.poll(() => month.textContent()).not.toBe(former)
})

/**
 * Replaces each text by an element, like a page translator, after every change of the page. Leaves out texts with
 * `translate="no"`.
 */
function translatePages() {
  const translate = () => {
    const texts = document.createTreeWalker(document, NodeFilter.SHOW_TEXT)
    const found: Text[] = []
    while (texts.nextNode()) found.push(texts.currentNode as Text)
    for (const text of found) {
      const place = text.parentElement
      if (!place?.translate || place.matches('font, script, style') || !text.data.trim()) continue
      const translated = document.createElement('font')
      translated.textContent = text.data
      text.replaceWith(translated)
    }
  }
  new MutationObserver(translate).observe(document, { subtree: true, childList: true, characterData: true })
}

test('where people have set colours for all pages, they see what is chosen and what is on', async () => {
  const gallery = await app.open({ path: 'dev/gallery.html?group=fields' })
  const page = await app.open({ as: 'hung.dinh', size: 'tablet' })
  for (const control of [gallery.getByRole('switch').first(), button(page, 'Trang chủ')]) {
    await control.page().emulateMedia({ forcedColors: 'active' })
    const former = await control.screenshot()
    await control.click()
    await control.page().mouse.move(600, 0)
    await expect.poll(async () => (await control.screenshot()).equals(former)).toBe(false)
  }
})

test('a browser that darkens pages leaves this one as it is', async () => {
  const page = await app.open()
  const title = page.getByRole('heading', { name: 'TESSEL' })
  // By default, `screenshot` hides the cursor by changing the style of the fields. The application is still starting,
  // and would report this change as an error.
  const take = () => title.screenshot({ caret: 'initial' })
  const former = await take()
  const device = await page.context().newCDPSession(page)
  await device.send('Emulation.setAutoDarkModeOverride', { enabled: true })
  await page.emulateMedia({ colorScheme: 'dark' })
  expect((await take()).equals(former)).toBe(true)
})

test('sign-in and menu are whole on a page that is enlarged four times', async () => {
  const page = await app.open({ size: 'tablet' })
  await page.addInitScript(() => {
    Object.defineProperty(window, 'outerWidth', { get: () => 4 * innerWidth })
    Object.defineProperty(window, 'outerHeight', { get: () => 4 * innerHeight })
  })
  await page.setViewportSize({ width: 320, height: 200 })
  await page.reload()
  const partInSight = async (control: Locator) => {
    await control.scrollIntoViewIfNeeded()
    return control.evaluate(
      (element) =>
        new Promise<number>((resolve) => {
          new IntersectionObserver(([entry]) => resolve(entry?.intersectionRatio ?? 0)).observe(element)
        }),
    )
  }
  expect(await partInSight(button(page, 'Đăng nhập'))).toBe(1)
  await signIn(page, 'hung.dinh')
  await expect.poll(() => partInSight(button(page, 'Danh bạ'))).toBe(1)
})
