import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { newerVersion } from './support/newerVersion.ts'
import { firstTitle, openParley, openTryOut, runInScript, said } from './support/parley.ts'
import { placeOf } from './support/placeOf.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ as: 'anna.b' })

test('the feed opens, loads more when people scroll, and leads to an item', async () => {
  const page = await app.open()
  await openParley(page)
  await expectAccessible(page)
  const [first] = await app.requests('parley/v1.0/items')
  expect(first).toMatchObject({ method: 'GET', base: 'BASE_URL_PARLEY', query: { page: '0', size: '20' } })
  await page.getByText(firstTitle).first().hover()
  await page.mouse.wheel(0, 20_000)
  await expect.poll(async () => (await app.requests('parley/v1.0/items')).at(-1)?.query.page).toBe('1')

  await page.mouse.wheel(0, -20_000)
  await page.getByText(firstTitle).first().click()
  await button(page, 'Quay lại').waitFor()
  await page
    .getByRole('main')
    .last()
    .getByText('Kính đề nghị các phòng liên quan xem xét và phản hồi.')
    .waitFor()
  await expectAccessible(page)
  await expect.poll(() => app.requests('parley/v1.0/read')).toHaveLength(1)
  await page.goBack()
  await button(page, 'Mục lục').waitFor()
})

test('the script learns of the window, of its first page and of each closed page', async () => {
  const page = await app.open()
  await openTryOut(page, 'Trang và cửa sổ')
  const [window, init] = await said(page)
  expect(window.message.window).toMatchObject({ width: 390, height: 844 })
  expect(JSON.stringify(init).replace(/0\.\d+/, '0.…')).toBe(
    '{"type":"router","message":{"event":"requestRouteInit","requestId":"0.…","name":"/","params":{},"viewport":{"width":390,"height":844},"root":false}}',
  )

  await button(page, 'Mở tấm trượt sai').click()
  await button(page, 'Mở tấm trượt').click()
  const sheet = page.getByRole('dialog')
  await sheet.getByText('Tấm trượt').waitFor()
  await expectAccessible(page)
  await sheet.getByRole('button', { name: 'Đóng' }).click()
  await sheet.waitFor({ state: 'detached' })
  await button(page, 'Mở /bottom_sheet').click()
  await page.getByText('Cả trang').waitFor()
  await page.goBack()
  const gone = async () => (await said(page)).filter(({ message }) => message.event === 'disposeRoute')
  // The script isn't told about the sheet that it has closed itself, nor about the faulty sheet, which never opened.
  await expect.poll(gone).toEqual([{ type: 'router', message: { event: 'disposeRoute', routeId: 5 } }])
})

test('elements have the sizes that scripts expect, and a broken one leaves the others', async () => {
  const page = await app.open()
  await openTryOut(page, 'Bố cục')
  /** Returns how far a tile is from the edges of its frame, and how large it is. */
  const placeOf = (text: string) =>
    page.getByText(text, { exact: true }).evaluate((word) => {
      const painted = (element: Element): Element =>
        element.querySelector(':scope > [data-painted]') ? element : painted(element.parentElement as Element)
      const tile = painted(word)
      const [inner, outer] = [tile, painted(tile.parentElement as Element)].map((box) =>
        box.getBoundingClientRect(),
      )
      const { left, right, top, bottom, width, height } = inner as DOMRect
      const frame = outer as DOMRect
      const distances = {
        left: left - frame.left,
        right: frame.right - right,
        top: top - frame.top,
        bottom: frame.bottom - bottom,
      }
      return Object.fromEntries(
        // `|| 0` turns -0 into 0, because `toMatchObject` tells them apart.
        Object.entries({ ...distances, width, height }).map(([name, value]) => [
          name,
          Math.round(value) || 0,
        ]),
      )
    })
  expect(await placeOf('một')).toMatchObject({ left: 0, top: 12, bottom: 12 })
  expect(await placeOf('ba')).toMatchObject({ right: 0 })
  expect(await placeOf('giữa')).toMatchObject({ top: 0, bottom: 0 })
  expect(await placeOf('rộng hết')).toMatchObject({ left: 0, right: 0, height: 40 })
  expect(await placeOf('vừa đủ hai dòng chữ')).toMatchObject({ width: 120, left: 119, height: 50 })
  expect(await placeOf('trên cùng')).toMatchObject({ left: 8, right: 8, top: 8 })
  const { left = 0, right = 0, top } = await placeOf('nửa phải, trên')
  expect([Math.round(left / right), top]).toEqual([3, 0])
  expect(await placeOf('dưới, phải')).toMatchObject({ right: 0, bottom: 0 })
  expect(await placeOf('12, 12')).toMatchObject({ left: 12, top: 12, width: 120, height: 40 })
  // Both texts are in a row for which the script gives no direction.
  for (const name of ['trước', 'sau']) await page.getByText(name, { exact: true }).waitFor()
  await expectAccessible(page)
})

test('a stored text returns for its owner, but for nobody else', async () => {
  const page = await app.open()
  const stored = page.getByText(String.raw`"a\"b!@#c"`)
  await openTryOut(page, 'Lưu trữ')
  await button(page, 'Lưu a"b!@#c').click()
  await stored.waitFor()
  await page.reload()
  await signIn(page, 'anna.b')
  await openTryOut(page, 'Lưu trữ')
  await stored.waitFor()
  await page.reload()
  await signIn(page, 'thuy.vu')
  await openTryOut(page, 'Lưu trữ')
  await page.getByText('Chưa có gì').waitFor()
})

test('the script learns the result of a request, but nothing of an aborted one', async () => {
  const page = await app.open()
  await openTryOut(page, 'Yêu cầu mạng')
  await app.replies({ path: 'parley/v1.0/items', status: 500 })
  await button(page, 'Gửi').click()
  await page.getByText(/^fail: .*"statusCode":500/).waitFor()
  await app.replies({ path: 'parley/v1.0/items', delay: 300 })
  await button(page, 'Gửi và hủy').click()
  await page.getByText('Đã hủy').waitFor()
  await button(page, 'Gửi').click()
  await page.getByText(/^success: /).waitFor()
})

test('typed text stays while the script changes the page, and a new opinion is the first in the feed', async () => {
  const page = await app.open()
  await openTryOut(page, 'Ô nhập')
  const phone = page.getByLabel('Điện thoại', { exact: true })
  await phone.pressSequentially('12345a')
  expect(await phone.inputValue()).toBe('(12) 345')
  const greeting = page.getByLabel('Lời chào')
  await greeting.fill('Chào')
  await page.keyboard.press('ArrowLeft')
  await button(page, 'Đổi tiêu đề').click()
  await page.getByText('Tiêu đề đã đổi 1 lần').waitFor()
  const place = await greeting.evaluate((field: HTMLInputElement) => [
    document.activeElement === field,
    field.selectionStart,
  ])
  expect([await greeting.inputValue(), ...place]).toEqual(['Chào', true, 3])
  await button(page, 'Đặt lại').click()
  await expect.poll(() => greeting.inputValue()).toBe('Xin chào')
  await expectAccessible(page)
  await button(page, 'Quay lại').click()

  await button(page, 'Góp ý mới').click()
  await app.replies({ path: 'parley/v1.0/create', status: 500 })
  await page.getByLabel('Tiêu đề').fill('Thêm cây xanh')
  await page.getByLabel('Nội dung').fill('Ở sảnh\nvà hành lang')
  await expectAccessible(page)
  await button(page, 'Gửi góp ý').click()
  await page.getByText('Chưa gửi được').waitFor()
  // This time the opinion arrives, but the answer gets lost.
  await app.replies({ path: 'parley/v1.0/create', afterWork: true, isLost: true })
  await button(page, 'Gửi góp ý').click()
  await page.getByText('Vừa xong').waitFor()
  const sent = await app.requests('parley/v1.0/create')
  expect(sent).toHaveLength(2)
  expect(sent[1]?.body).toEqual({ title: 'Thêm cây xanh', content: 'Ở sảnh\nvà hành lang' })
})

test('channels answer, and files arrive whole or not at all', async () => {
  const page = await app.open()
  await openTryOut(page, 'Kênh của ứng dụng')
  for (const [name, answer] of [
    ['Ghi', '"/mini-program/notes/a.txt"'],
    ['Đọc', '"Chào"'],
    ['Đọc ../../x', /^"ERROR: /],
    ['Cách lạ', '"ERROR: NOT IMPLEMENTED"'],
  ] as const) {
    await button(page, name).click()
    await page.getByText(answer, { exact: true }).waitFor()
  }
  await button(page, 'Báo 100').click()
  await button(page, 'Quay lại một bước').click()
  await page.getByRole('button', { name: '99+ Parley' }).waitFor()

  await page.getByText('Bản tin sáng 5 phút cho giao dịch viên').first().click()
  const damaged = page.getByRole('button', { name: /^Biên bản kiểm kê\.pdf/ })
  await damaged.click()
  await damaged.getByText('Tệp chưa về nguyên vẹn').waitFor()
  await page.getByRole('button', { name: /^Quy chế quản lý văn bản\.pdf/ }).click()
  await page.getByRole('heading', { name: 'Quy chế quản lý văn bản.pdf', level: 1 }).waitFor()
  expect(await app.requests('parley/v1.0/part')).toHaveLength(5)
})

test("a picture that people open in a tab of its own can't run a script in the name of the application", async () => {
  const page = await app.open()
  // The server sends this picture as HTML. Inside a page, browsers display it all the same.
  const pixel =
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg=='
  const hostile = [Buffer.from(pixel, 'base64'), Buffer.from('<script>document.title = "ran"</script>')]
  await page.route('**/hostile', (route) =>
    route.fulfill({ contentType: 'text/html', body: Buffer.concat(hostile) }),
  )
  await openParley(page)
  await runInScript(
    page,
    `push(() => scaffold({ body: element('image', {
      type: 'NetworkImage', src: '/hostile', headers: { Accept: 'image/png' }, semanticLabel: 'Ảnh',
      repeat: 'ImageRepeat.noRepeat', filterQuality: 'FilterQuality.low',
    }) }))`,
  )
  const address = await page.getByRole('img', { name: 'Ảnh' }).getAttribute('src')
  const tab = await page.context().newPage()
  await tab.goto(address ?? '')
  expect(await tab.title()).not.toBe('ran')
})

test('a push message opens its item, with the tab left as it was', async () => {
  for (const size of ['phone', 'tablet'] as const) {
    const page = await app.open({ size })
    await openParley(page)
    await app.replies({ path: 'parley/v1.0/items', status: 500 })
    await app.push({
      body: JSON.stringify({
        feature_id: 'parley_create_opinion',
        text_id: 12,
        receiver_id: 1001,
        title: 'Có ý kiến chờ đọc',
        content: 'Phòng họp',
      }),
    })
    await page.getByRole('button', { name: 'Có ý kiến chờ đọc' }).click()
    await button(page, 'Thử lại').click()
    await page.getByText('Cần thêm phòng họp nhỏ ở tầng 12').waitFor()
    expect(await page.getByRole('dialog').count()).toBe(size === 'tablet' ? 1 : 0)
    await expectAccessible(page)
    await button(page, 'Quay lại').click()
    await page.getByText('Cần thêm phòng họp nhỏ ở tầng 12').waitFor({ state: 'detached' })
    await page.getByText(firstTitle).first().waitFor()
    await page.context().close()
  }
})

test('a package that did not come with the application does not run', async () => {
  const page = await app.open({ as: undefined })
  await page.route('**/assets/raw/*.vlpk', async (route) => {
    const body = await (await route.fetch()).body()
    await route.fulfill({ body: Buffer.concat([body, Buffer.from('x')]) })
  })
  await signIn(page, 'anna.b')
  await page.getByRole('button', { name: /Parley$/ }).click()
  await button(page, 'Tải lại').waitFor()
  await expectAccessible(page)
  expect(app.errors.splice(0).join()).toContain('did not come with the application')
  await button(page, 'Trang chủ').click()
  await page.locator('[data-page="/home"]').waitFor()

  // After an update, the server has another package and another first script.
  await page.getByRole('button', { name: /Parley$/ }).click()
  await page.route(page.url(), newerVersion)
  await button(page, 'Tải lại').click()
  await page.getByText('Tessel đã có phiên bản mới').waitFor()
  await page.unroute(page.url())
  await button(page, 'Tải lại').click()
  await page.getByPlaceholder('Tên đăng nhập').waitFor()
  app.errors.splice(0)
})

test("the script of a hidden mini-program doesn't disturb the rest of the application", async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const notice = { flushBarStatus: 'FlushbarType.ERROR', titleColor: 0xff151132, isDismissible: false }
    tell('show_flush_bar', { ...notice, messageText: 'Mãi mãi', duration: 99999999999 })`,
  )
  await page.getByText('Mãi mãi').waitFor()
  await page.getByRole('button', { name: /Văn bản$/ }).tap()
  await page.getByText('Mãi mãi').waitFor({ state: 'detached', timeout: 3000 })
  const search = page.getByRole('textbox').first()
  await search.tap()
  await runInScript(
    page,
    `const decoration = { labelText: 'Ô nhập', enabled: true }
    const plain = { textCapitalization: 'TextCapitalization.none', dragStartBehavior: 'DragStartBehavior.start' }
    show(1, () => scaffold({ body: element('text_field', { ...plain, decoration, autofocus: true }) }))
    tell('hideKeyboard', {})
    channel('hideKeyBoard', 'hideKeyBoard', {})`,
  )
  await page.getByLabel('Ô nhập').waitFor({ state: 'attached' })
  expect(await search.evaluate((field) => field === document.activeElement)).toBe(true)
})

test("deeply nested elements don't stop the drawing, and take no more time than others", async () => {
  const page = await app.open()
  await openParley(page)
  for (const [wrap, count, isDrawn] of [
    [`element('padding', {}, child)`, 550, false],
    [`element('list_view', { dragStartBehavior: 'DragStartBehavior.start' }, [child])`, 160, false],
    [`element('list_view', { dragStartBehavior: 'DragStartBehavior.start' }, [child])`, 50, true],
    [`element('stack', { fit: 'StackFit.loose' }, [child])`, 190, true],
    [`column([child, text('chữ '.repeat(60_000))])`, 1, true],
  ] as const) {
    await runInScript(
      page,
      `let child = text('Trong cùng')
      for (let depth = 0; depth < ${count}; depth++) child = ${wrap}
      push(() => scaffold({ header: header('Bên ngoài'), body: child }))`,
    )
    await page.getByText('Bên ngoài').waitFor()
    expect([wrap, count, await page.getByText('Trong cùng').count()]).toEqual([wrap, count, isDrawn ? 1 : 0])
    await page.goBack()
    await page.getByText('Bên ngoài').waitFor({ state: 'detached' })
  }
})

test("notices that taps can't close let taps through, and disappear with their mini-program", async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const notice = { flushBarStatus: 'FlushbarType.ERROR', titleColor: 0xff151132, isDismissible: false, duration: 99999 }
    for (let each = 1; each <= 30; each++)
      tell('show_flush_bar', { ...notice, flushBarPosition: 'FlushbarPosition.TOP', messageText: 'Báo ' + each })`,
  )
  const notices = page.getByText(/^Báo \d/)
  await expect.poll(() => notices.allInnerTexts()).toEqual(['Báo 30', 'Báo 29', 'Báo 28'])
  const { middle } = await placeOf(button(page, 'Mục lục'))
  await page.touchscreen.tap(...middle)
  await page.getByText('Trang thử nghiệm').waitFor()
  expect(await notices.count()).toBe(3)
  // Sends a few messages, each of which takes long to read.
  await runInScript(
    page,
    `const data = JSON.stringify({ type: 'x', message: Array.from({ length: 300_000 }, (_, index) => ({ index })) })
    setInterval(() => engineScope.onMessage(data), 10)`,
  )
  await page.getByText('Parley làm ứng dụng bị treo nên đã được dừng lại.').waitFor()
  await expect.poll(() => notices.count()).toBe(0)
})

test('a script that never stops sending is ended, and so is one of an expired session', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    // Sends more messages than the fastest machine can read.
    `setInterval(() => {
      for (let time = 0; time < 5000; time++) tell('x', {})
    })`,
  )
  await page.getByText('Parley làm ứng dụng bị treo nên đã được dừng lại.').waitFor()
  await expectAccessible(page)
  await button(page, 'Thử lại').tap()
  await page.getByText(firstTitle).first().waitFor()

  await runInScript(page, `setInterval(() => ask('parley/v1.0/items?page=7&size=1'), 100)`)
  const asked = async () =>
    (await app.requests('parley/v1.0/items')).filter(({ query }) => query.page === '7').length
  await expect.poll(asked).toBeGreaterThan(2)
  await app.replies({ path: 'document/v1.0/search', status: 401 })
  await page.getByRole('button', { name: /Văn bản$/ }).tap()
  await page.getByText('Theo dõi', { exact: true }).tap()
  await page.getByRole('dialog').waitFor()
  const last = await asked()
  await page.waitForTimeout(500)
  expect(await asked()).toBe(last)
  expect(app.errors.splice(0)).toEqual([expect.stringContaining('401')])
})
