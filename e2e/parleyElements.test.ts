import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { animationsEnd } from './support/animationsEnd.ts'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { heardByScript, openParley, openTryOut, runInScript, said } from './support/parley.ts'
import { placeOf } from './support/placeOf.ts'
import { pullDown } from './support/pullDown.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp({ as: 'anna.b', now: '2024-05-05T09:00' })

test('rows, menus and round buttons tell the script what was done', async () => {
  const page = await app.open()
  await openTryOut(page, 'Dòng, danh sách chọn, thanh')
  const result = (text: string) => page.getByText(text, { exact: true }).waitFor()
  await button(page, 'Báo cáo tháng Giữ để chọn').click({ delay: 700 })
  await result('Đã giữ; Hoàn Kiếm; đóng')
  await button(page, 'Báo cáo tháng Giữ để chọn').click()
  await button(page, 'Chi tiết Ba mục').click()
  await result('Đã chạm "Báo cáo tháng"; Hoàn Kiếm; mở')
  await page.getByText('Mục ba').waitFor()
  // A disabled element reports nothing.
  await page.getByText('Không bật').click()

  await button(page, 'Hoàn Kiếm').click()
  const menu = page.getByRole('dialog')
  expect(await menu.getByRole('button', { name: 'Tây Hồ' }).isDisabled()).toBe(true)
  await expectAccessible(page)
  await menu.getByRole('button', { name: 'Cầu Giấy' }).click()
  await result('Đã chạm "Báo cáo tháng"; Cầu Giấy; mở')
  await button(page, 'Thêm nhỏ').click()
  await result('Nút nhỏ; Cầu Giấy; mở')
  await expectAccessible(page)
  const events = (await said(page)).filter(({ type }) => type === 'platform_view')
  expect(events.map(({ message }) => message.method)).toEqual([
    'onLongPress',
    'onTap',
    'onExpansionChanged',
    'onTap',
    'onTap',
    'onChanged',
    'onPressed',
  ])
})

test('pages turn, a slider goes in steps, and a page asks before it closes', async () => {
  const page = await app.open()
  await openTryOut(page, 'Lật trang, thanh trượt, giữ lại')
  await button(page, 'Trang sau').click()
  await page.getByText('Trang đang xem: 2').waitFor()
  await page.getByRole('slider').fill('40')
  await page.getByText('bước 10: 40').waitFor()
  await expectAccessible(page)
  for (const times of [1, 2]) {
    await page.goBack()
    await page.getByText(`Đã hỏi ${times} lần`).waitFor()
  }
  await button(page, 'Đang giữ lại').click()
  await page.goBack()

  await button(page, 'Góp ý mới').click()
  await page.getByLabel('Tiêu đề').fill('Thử')
  await page.goBack()
  await button(page, 'Ở lại').click()
  await button(page, 'Ở lại').waitFor({ state: 'detached' })
  await page.goBack()
  await button(page, 'Bỏ nội dung').click()
  await button(page, 'Mục lục').waitFor()
})

test('pickers answer with what was chosen', async () => {
  const page = await app.open()
  await openTryOut(page, 'Chọn ngày, chọn mục')
  await button(page, 'Ngày của ứng dụng').click()
  await expectAccessible(page)
  await button(page, 'Chọn').click()
  await page.getByText(/^Tấm trượt: .*2024-05-05 00:00:00\.000/).waitFor()
  await button(page, 'Chọn mức').click()
  await page.getByRole('spinbutton').press('ArrowDown')
  await expect.poll(() => page.getByRole('spinbutton').getAttribute('aria-valuetext')).toBe('Vừa')
  await expectAccessible(page)
  await button(page, 'Confirm').click()
  await page.getByText('Mức: {"value":[1]}').waitFor()
})

test('lists draw only near rows, headers stay, and pulling down calls the script', async () => {
  const page = await app.open()
  await openTryOut(page, 'Danh sách, lưới')
  await page.getByText('Đứng yên', { exact: true }).hover()
  await page.mouse.wheel(0, 100_000)
  await page.getByText('Dòng 300').waitFor()
  expect(await page.getByText(/^Dòng/).count()).toBeLessThan(40)
  const tops = await Promise.all(
    ['Đứng yên', 'Cũng đứng yên'].map(
      async (name) => (await page.getByText(name, { exact: true }).boundingBox())?.y,
    ),
  )
  expect((tops[1] ?? 0) - (tops[0] ?? 0)).toBe(40)
  await expectAccessible(page)
  await button(page, 'Quay lại').click()

  await button(page, 'Mục lục').click()
  await button(page, 'Kéo để tải lại').click()
  // A page that has just opened ignores touches, so pull until the list reacts.
  await expect
    .poll(async () => {
      await pullDown(page)
      return page.getByText('Được hỏi: onRefresh').isVisible()
    })
    .toBe(true)
  await page.getByText('Đang tải lại').waitFor()
  await button(page, 'refreshFailed').click()
  await page.getByText('Chưa tải được', { exact: true }).waitFor()
  await page.getByText('Mục 3', { exact: true }).hover()
  await page.mouse.wheel(0, 1000)
  await page.getByText('Được hỏi: onLoading').waitFor()
  await page.getByText('Đang tải thêm').waitFor()
  await button(page, 'loadComplete').click()
  await page.getByText('Mục 10', { exact: true }).waitFor({ state: 'attached' })
  await button(page, 'loadNoData').click()
  await page.getByText('Đã hết').waitFor({ state: 'attached' })
  await expectAccessible(page)
})

test('a chat begins at its end, where people pull up, and older rows appear above those on the screen', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `let count = 20
    const row = (_, place) => sized(undefined, 60, text('Tin ' + place))
    const list = () => element('list_view', { reverse: true, dragStartBehavior: 'DragStartBehavior.start' },
      Array.from({ length: count }, row))
    const more = () => { count = 40; update() }
    push(() => scaffold({
      body: element('mp_smart_refresher', { enablePullUp: true, onRefresh: () => {}, onLoading: more }, list()) }))`,
  )
  await page.getByText('Tin 0', { exact: true }).waitFor()
  const fingers = await fingersOn(page)
  await heardByScript(page)
  await fingers([[200, 600]], [[200, 400]])
  expect(await heardByScript(page)).toEqual(['platform_view onRefresh'])
  await page.getByText('Tin 5', { exact: true }).hover()
  await page.mouse.wheel(0, -1000)
  await page.getByText('Tin 20', { exact: true }).waitFor({ state: 'attached' })
  const { y } = await placeOf(page.getByText('Tin 19', { exact: true }))
  expect(y).toBeGreaterThan(0)
  expect(y).toBeLessThan(200)
})

test('gestures are distinguished, and what the script draws is returned as a picture', async () => {
  const page = await app.open()
  await openTryOut(page, 'Cử chỉ, hình vẽ')
  const place = page.getByText('Thử ở đây')
  await place.click()
  await place.click({ delay: 700 })
  const { x = 0, y = 0 } = (await place.boundingBox()) ?? {}
  await page.mouse.move(x, y)
  await page.mouse.down()
  await page.mouse.move(x + 20, y)
  await page.mouse.move(x + 25, y + 5)
  await page.mouse.up()
  const gestures = async () =>
    (await said(page)).filter(({ type, message }) => type === 'gesture_detector' && message.event !== 'onTap')
  await expect
    .poll(async () => (await gestures()).map(({ message }) => message.event))
    .toEqual(['onLongPressStart', 'onLongPressEnd', 'onPanStart', 'onPanUpdate', 'onPanEnd'])
  expect((await gestures())[3].message).toMatchObject({ dX: 5, dY: 5 })
  await expectAccessible(page)

  await button(page, 'Lấy hình').click()
  const fetched = async () => (await said(page)).find(({ message }) => message.event === 'onFetchImageResult')
  await expect.poll(fetched).toMatchObject({ type: 'custom_paint', message: { seqId: 'hình' } })
  const colours = await page.evaluate(
    async (data) => {
      const picture = new Image()
      picture.src = `data:image/png;base64,${data}`
      await picture.decode()
      const canvas = new OffscreenCanvas(picture.width, picture.height).getContext('2d')
      canvas?.drawImage(picture, 0, 0)
      return [2, 7].map((place) => [...(canvas?.getImageData(place, place, 1, 1).data ?? [])])
    },
    (await fetched()).message.data,
  )
  expect(colours).toEqual([
    [0, 0, 255, 255],
    [0, 0, 0, 0],
  ])
})

test('a finger reaches elements below boxes that only position others', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const place = (alignment, name) => element('align', { alignment }, padded(20, tappable(() => {}, text(name))))
    const lines = Array.from({ length: 50 }, (_, line) => tappable(() => {}, sized(undefined, 60, text('Dòng ' + line))))
    const list = element('list_view', { dragStartBehavior: 'DragStartBehavior.start' }, lines)
    const hidden = element('visibility', {}, text('Ẩn'))
    const layers = element('stack', { fit: 'StackFit.expand' }, [list, place('bottomRight', 'Trên'), hidden])
    const routeId = push(() => scaffold({ body: layers }))
    const described = numbered(scaffold({ body: layers }), String(routeId))
    const overlay = element('overlay', { onBackgroundTap: () => {} }, place('center', 'Trên nữa'))
    globalThis.coverAll = () => tell('frame_data', { routeId, scaffold: described, overlays: [numbered(overlay, 'b')] })
    tell('frame_data', { routeId, scaffold: described, overlays: [numbered(place('bottomLeft', 'Trên cùng'), 'a')] })`,
  )
  await page.getByText('Trên cùng', { exact: true }).waitFor()
  await heardByScript(page)
  for (const name of ['Dòng 3', 'Trên', 'Trên cùng']) {
    await page.getByText(name, { exact: true }).tap()
    expect([name, ...(await heardByScript(page))]).toEqual([name, 'gesture_detector onTap'])
  }
  const fingers = await fingersOn(page)
  const topOf = async (name: string) => (await page.getByText(name, { exact: true }).boundingBox())?.y ?? 0
  const former = await topOf('Dòng 10')
  await fingers([[200, 600]], [[200, 300]])
  await expect.poll(() => topOf('Dòng 10')).toBeLessThan(former - 200)

  // Wait until the list stands still. Before that, a tap would only stop it.
  await placeOf(page.getByText('Dòng 10', { exact: true }))
  await heardByScript(page)
  await runInScript(page, 'coverAll()')
  await page.getByText('Trên nữa', { exact: true }).tap()
  expect(await heardByScript(page)).toEqual(['gesture_detector onTap'])
  await page.touchscreen.tap(100, 100)
  expect(await heardByScript(page)).toEqual(['overlay onBackgroundTap'])
})

test('a surrounding element learns nothing of gestures on an inner one', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const plain = { dragStartBehavior: 'DragStartBehavior.start' }
    const names = ['onTap', 'onLongPressStart', 'onPanStart']
    const all = Object.fromEntries(names.map((name) => [name, () => {}]))
    const looks = { labelStyle: style(), unselectedLabelStyle: style() }
    const tab = (name) => element('tab', { text: name })
    const still = { physics: 'NeverScrollableScrollPhysics' }
    const tabs = element('default_tab_controller', { length: 2, animationDuration: '0:00:00.100000' }, column([
      element('tab_bar', looks, [tab('Thẻ một'), tab('Thẻ hai')]),
      sized(undefined, 60, element('tab_bar_view', still, [text('Trang một'), text('Trang hai')])),
    ]))
    const field = { ...plain, textCapitalization: 'TextCapitalization.none', maxLines: 1 }
    const lines = Array.from({ length: 20 }, (_, line) => sized(undefined, 40, text('Dòng ' + line)))
    const inside = column([
      element('text_field', { ...field, decoration: { labelText: 'Ô nhập', enabled: true } }),
      element('mp_slider', { min: 0, max: 100 }),
      element('mp_radio', { value: 'a', groupValue: 'b', activeColor: colour(brand) }),
      tabs,
      element('expansion_tile', { title: text('Mở ra') }, [text('Bên trong')]),
      sized(undefined, 100, element('list_view', plain, lines)),
      element('gesture_detector', { onLongPress: () => {} }, sized(200, 50, text('Giữ'))),
      element('gesture_detector', { onPanEnd: () => {} }, sized(200, 50, text('Kéo'))),
      text('Chữ'),
    ])
    push(() => scaffold({ body: element('gesture_detector', all, padded(20, inside)) }))`,
  )
  const text = (name: string) => page.getByText(name, { exact: true })
  await text('Chữ').waitFor()
  const fingers = await fingersOn(page)
  await heardByScript(page)
  const heard = async () => [...new Set(await heardByScript(page))]
  for (const [element, event] of [
    [page.getByLabel('Ô nhập'), 'platform_view onTap'],
    [page.getByRole('radio'), 'platform_view onValueChanged'],
    [text('Thẻ hai'), 'platform_view onTap'],
    [text('Mở ra'), 'platform_view onExpansionChanged'],
    [text('Chữ'), 'gesture_detector onTap'],
  ] as const) {
    await element.tap()
    expect(await heard()).toEqual([event])
  }
  await text('Trang hai').waitFor()

  const middleOf = async (element: Locator) => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await element.boundingBox()) ?? {}
    return [x + width / 2, y + height / 2] as const
  }
  const move = async (element: Locator, [x, y]: readonly [number, number], pressed?: number) => {
    const [left, top] = await middleOf(element)
    await fingers([[left, top]], [[left + x, top + y]], { pressed })
    return heard()
  }
  expect(await move(page.getByRole('slider'), [60, 0])).toEqual(['platform_view onValueChanged'])
  // A finger can't turn these pages, so the element around them receives the gesture.
  expect(await move(text('Trang hai'), [100, 0])).toEqual(['gesture_detector onPanStart'])
  expect(await text('Trang hai').isVisible()).toBe(true)
  expect(await move(text('Dòng 1'), [0, -60])).toEqual([])
  expect(await move(text('Giữ'), [0, 0], 700)).toEqual(['gesture_detector onLongPress'])
  // Gestures that the inner element doesn't handle go to the surrounding one.
  expect(await move(text('Giữ'), [60, 0])).toEqual(['gesture_detector onPanStart'])
  expect(await move(text('Kéo'), [0, 0], 700)).toEqual(['gesture_detector onLongPressStart'])
  expect(await move(text('Kéo'), [60, 0])).toEqual(['gesture_detector onPanEnd'])
  await text('Kéo').tap()
  expect(await heard()).toEqual(['gesture_detector onTap'])
  // After a long press there is no tap, so the tab doesn't open its page.
  expect(await move(text('Thẻ một'), [0, 0], 700)).toEqual(['gesture_detector onLongPressStart'])
  expect(await text('Trang hai').isVisible()).toBe(true)
})

test('a finger pulls a drawer in and a sheet away, and the script scrolls from where a view begins', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const long = (name, more) =>
      element('single_child_scroll_view', { isScrolled: () => {}, ...more }, sized(390, 3000, text(name)))
    const drawer = sized(200, undefined, text('Trong ngăn'))
    push(() => scaffold({ drawer, body: long('Nội dung dài', { reverse: true }) }))
    globalThis.openSheet = () => push(() => scaffold({ body: sized(undefined, 300, text('Tấm trượt')) }), {
      name: '/bottom_sheet/',
      params: { backgroundColor: colour('#ffffff') },
    })`,
  )
  const content = page.getByText('Nội dung dài')
  await content.waitFor({ state: 'attached' })
  const fingers = await fingersOn(page)
  const offset = () => content.evaluate((text) => text.closest('[data-scrolls]')?.scrollTop)
  for (const [value, top] of [
    ['decimal(120)', -120],
    // Only a value that is sent as a decimal has an effect.
    ['500', -120],
    ['decimal(40)', -40],
  ] as const) {
    await runInScript(
      page,
      `tell('scroll_view', { event: 'jumpTo', target: numberOf('isScrolled'), value: ${value} })`,
    )
    await heardByScript(page)
    expect(await offset()).toBe(top)
  }
  await fingers([[8, 400]], [[200, 410]])
  await page.getByText('Trong ngăn').waitFor()
  await page.touchscreen.tap(380, 600)
  await page.getByText('Trong ngăn').waitFor({ state: 'hidden' })
  // A finger that moves down along the edge scrolls, and doesn't open the drawer.
  await fingers([[8, 300]], [[12, 600]])
  await expect.poll(offset).toBeLessThan(-200)

  await runInScript(page, 'openSheet()')
  const sheet = page.getByRole('dialog').getByText('Tấm trượt')
  await sheet.waitFor()
  const next = await fingersOn(page)
  const { y = 0 } = (await sheet.boundingBox()) ?? {}
  await next([[200, y + 10]], [[200, y + 50]])
  await expect.poll(async () => (await sheet.boundingBox())?.y).toBe(y)
  await next([[200, y + 10]], [[200, y + 200]])
  await sheet.waitFor({ state: 'detached' })
})

test('on a tablet held upright a finger scrolls lists, and pulls a drawer in over a calendar that stays', async () => {
  const page = await app.open({ size: 'tablet' })
  await page.setViewportSize({ width: 834, height: 1194 })
  await openParley(page)
  await runInScript(
    page,
    `const rows = [
      element('calendar_date_picker_2', { displayedMonthDate: Date.UTC(2024, 4, 5) }),
      ...Array.from({ length: 30 }, (_, line) => sized(undefined, 60, text('Dòng ' + line))),
    ]
    const body = element('list_view', { dragStartBehavior: 'DragStartBehavior.start' }, rows)
    push(() => scaffold({ drawer: sized(200, undefined, text('Trong ngăn')), body }))`,
  )
  await page.getByText('T5/2024').waitFor()
  const fingers = await fingersOn(page)
  // The page is turned: its left edge is at the top of the window, and its upper edge on the right.
  await fingers([[600, 10]], [[600, 300]])
  await page.getByText('Trong ngăn').waitFor()
  await page.getByText('T5/2024').waitFor()
  await page.goBack()
  await page.getByText('Trong ngăn').waitFor({ state: 'hidden' })
  const topOf = () =>
    page.getByText('Dòng 5', { exact: true }).evaluate((row) => row.getBoundingClientRect().top)
  const former = await topOf()
  await fingers([[200, 500]], [[600, 500]])
  await expect.poll(topOf).toBeLessThan(former - 200)
})

test('pages that hold lists turn, and a page scrolls from a row of cards, however the device is held', async () => {
  for (const size of ['phone', 'tablet'] as const) {
    const page = await app.open({ size })
    const isTurned = size === 'tablet'
    if (isTurned) await page.setViewportSize({ width: 834, height: 1194 })
    await openParley(page)
    await runInScript(
      page,
      `const list = (rows, way) =>
        element('list_view', { dragStartBehavior: 'DragStartBehavior.start', scrollDirection: 'Axis.' + way }, rows)
      const tiles = (name) => Array.from({ length: 40 }, (_, place) => sized(100, 100, text(name + ' ' + place)))
      const cards = sized(undefined, 100, list(tiles('Thẻ'), 'horizontal'))
      const first = list([cards, list(tiles('Ngắn').slice(0, 3), 'vertical', true), ...tiles('Dòng')], 'vertical')
      push(() => scaffold({ body: element('mp_page_view', {}, [first, list(tiles('Trang hai'), 'vertical')]) }))`,
    )
    const boxOf = (name: string) =>
      page.getByText(name, { exact: true }).evaluate((text) => text.getBoundingClientRect().toJSON())
    await page.getByText('Thẻ 2', { exact: true }).waitFor()
    const fingers = await fingersOn(page)
    /**
     * Moves a finger along the page as people see it. If the page is turned, its upper edge is the right one of the
     * window.
     */
    const move = async (name: string, x: number, y: number, from = 5) => {
      const { left, top } = await boxOf(name)
      const inWindow = (x: number, y: number) => (isTurned ? ([834 - y, x] as const) : ([x, y] as const))
      await fingers([inWindow(left + from, top + 5)], [inWindow(left + from + x, top + 5 + y)])
    }
    // Neither the row nor the short list can scroll in this direction.
    for (const name of ['Thẻ 2', 'Ngắn 2']) {
      const { top } = await boxOf('Dòng 1')
      await move(name, 0, -60)
      await expect.poll(async () => (await boxOf('Dòng 1')).top).toBeLessThan(top - 30)
      await placeOf(page.getByText('Dòng 1', { exact: true }))
    }
    // Moves past the middle of the page, because on a slow machine the finger has no momentum.
    const width = isTurned ? 1194 : 390
    await move('Dòng 1', -0.8 * width, 0, 0.9 * width)
    await expect.poll(async () => (await boxOf('Trang hai 1')).left).toBe(0)
  }
})

test('a sheet or dialog is as high as possible if its content takes all the room', async () => {
  const page = await app.open()
  await openParley(page)
  const openWith = (name: string, params: string, isTight: boolean) =>
    runInScript(
      page,
      `const rows = Array.from({ length: 40 }, (_, line) => sized(undefined, 40, text('Dòng ' + line)))
      const list = element('list_view', { dragStartBehavior: 'DragStartBehavior.start', shrinkWrap: ${isTight} }, rows.slice(0, ${isTight ? 2 : 40}))
      push(() => scaffold({ body: column([text('Tựa đề'), ${isTight ? 'list' : 'fill(list)'}], { isTight: ${isTight} }) }),
        { name: '${name}', params: ${params} })`,
    )
  const dialog = `{ barrierDismissible: true, useSafeArea: true, useRootNavigator: false, radius: 8 }`
  for (const [name, params, isTight, height] of [
    ['/bottom_sheet/', `{ backgroundColor: colour('#ffffff') }`, false, 475],
    ['/bottom_sheet/', `{ constraints: { maxHeight: decimal(300) } }`, false, 300],
    ['/bottom_sheet/', '{}', true, 100],
    ['/show_dialog/', dialog, false, 844],
    ['/show_dialog/', dialog, true, 100],
  ] as const) {
    await openWith(name, params, isTight)
    await page.getByText('Dòng 1', { exact: true }).waitFor()
    const box = await page.getByRole('dialog').evaluate((frame) => Math.round(frame.clientHeight))
    expect([name, params, box]).toEqual([name, params, height])
    await page.goBack()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
})

test("going back again leaves a page whose script doesn't answer, unless the person is being asked", async () => {
  const page = await app.open()
  await openParley(page)
  const ask = `push(() => scaffold({ body: text('Rời trang?') }), { name: '/show_alert_dialog/',
    params: { barrierDismissible: true, useSafeArea: true, useRootNavigator: false } })`
  await runInScript(
    page,
    `const guarded = (name, onWillPop) =>
      push(() => scaffold({ body: element('mp_will_pop_scope', { onWillPop }, text(name)) }))
    guarded('Không trả lời', () => {})
    guarded('Hỏi trước', () => ${ask})`,
  )
  const asking = page.getByText('Hỏi trước')
  const question = page.getByText('Rời trang?')
  const silent = page.getByText('Không trả lời')
  await asking.waitFor()
  await page.goBack()
  await question.waitFor()
  await page.waitForTimeout(5100)
  await page.goBack()
  await question.waitFor({ state: 'detached' })
  await page.goBack()
  await question.waitFor()
  await runInScript(page, 'pop(); pop()')
  await asking.waitFor({ state: 'detached' })

  await page.goBack()
  await page.goBack()
  await silent.waitFor()
  await page.waitForTimeout(5100)
  await page.goBack()
  await silent.waitFor({ state: 'detached' })

  // If several elements can prevent the page from closing, each of them is asked once.
  await runInScript(
    page,
    `const agreeing = (child) => element('mp_will_pop_scope', {
      onWillPop: (_, number) => callElement(number, 'onWillPopResult', { result: true }) }, child)
    push(() => scaffold({ body: agreeing(column([agreeing(text('Hai lần hỏi')), agreeing(text('Ba lần hỏi'))])) }))`,
  )
  await page.getByText('Hai lần hỏi').waitFor()
  await heardByScript(page)
  await page.goBack()
  await page.getByText('Hai lần hỏi').waitFor({ state: 'detached' })
  expect(await heardByScript(page)).toEqual([
    ...Array(3).fill('platform_view onWillPop'),
    'router disposeRoute',
  ])
})

test('what was typed or chosen in a row is there again when the row comes back', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const tabs = element('default_tab_controller', { length: 2, animationDuration: 'null' },
      element('tab_bar', {}, ['Một', 'Hai'].map((name) => element('tab', { text: name }))))
    const rows = [
      element('text_field', { textCapitalization: 'TextCapitalization.none', dragStartBehavior: 'DragStartBehavior.start',
        decoration: { enabled: true, labelText: 'Ghi chú' } }),
      element('expansion_tile', { title: text('Thêm') }, [text('Bên trong')]),
      tabs,
      element('calendar_date_picker_2', { config: { calendarType: 'single' }, displayedMonthDate: Date.UTC(2024, 4, 5) }),
      ...Array.from({ length: 60 }, (_, index) => sized(undefined, 60, text('Dòng ' + index))),
    ]
    const body = () => element('list_view', { dragStartBehavior: 'DragStartBehavior.start' }, rows)
    push(() => scaffold({ body: body() }))`,
  )
  const note = page.getByLabel('Ghi chú')
  await note.fill('Chào')
  await button(page, 'Thêm').click()
  await page.getByRole('tab', { name: 'Hai' }).click()
  await button(page, 'Tháng sau').click()
  await page.getByRole('gridcell', { name: '12' }).click()
  await page.getByRole('gridcell', { name: '12', selected: true }).hover()
  await page.mouse.wheel(0, 3000)
  await note.waitFor({ state: 'detached' })
  await page.mouse.wheel(0, -3000)
  expect(await note.inputValue()).toBe('Chào')
  await page.getByText('Bên trong').waitFor()
  await page.getByRole('tab', { name: 'Hai', selected: true }).waitFor()
  await page.getByText('T6/2024').waitFor()
  await page.getByRole('gridcell', { name: '12', selected: true }).waitFor()
})

test('texts and tabs that the script adds later appear, too', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const words = ownText('Từ chương trình')
    let isLater = false
    const names = () => ['Một', 'Hai', ...(isLater ? ['Ba'] : [])]
    const body = () => column([
      tappable(() => { isLater = true; update() }, text('Thêm')),
      element('text_field', { textCapitalization: 'TextCapitalization.none', dragStartBehavior: 'DragStartBehavior.start',
        maxLength: 15, decoration: { enabled: true, labelText: 'Ghi chú' }, ...(isLater && { controller: words }) }),
      element('default_tab_controller', { length: names().length, animationDuration: 'null' }, column([
        element('tab_bar', {}, names().map((name) => element('tab', { text: name }))),
        sized(undefined, 100, element('tab_bar_view', {}, names().map((name) => centre(text('Trang ' + name))))),
      ])),
    ])
    push(() => scaffold({ body: body() }))`,
  )
  const note = page.getByLabel('Ghi chú')
  await note.fill('Của tôi')
  await button(page, 'Thêm').click()
  await expect.poll(() => note.inputValue()).toBe('Từ chương trình')
  await page.getByRole('tab', { name: 'Ba' }).click()
  await page.getByRole('tab', { name: 'Ba', selected: true }).waitFor()
  await expect
    .poll(() => page.getByText('Trang Ba').evaluate((word) => word.getBoundingClientRect().x < 390))
    .toBe(true)

  // The field is full. A further letter is refused, and no other letter is lost.
  await note.press('Home')
  await note.pressSequentially('x')
  expect(await note.inputValue()).toBe('Từ chương trình')
  await note.evaluate((field: HTMLInputElement) => field.setSelectionRange(0, 2))
  await page.keyboard.insertText('Bốn')
  expect(await note.inputValue()).toBe('Bố chương trình')
})

test('the browser hands a script no password of the person, and keeps nothing that was typed', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const field = (labelText, obscureText) => element('text_field', {
      textCapitalization: 'TextCapitalization.none', dragStartBehavior: 'DragStartBehavior.start',
      maxLines: 1, obscureText, decoration: { enabled: true, labelText },
    })
    push(() => scaffold({ body: column([field('Tên', false), field('Mã', true)]) }))`,
  )
  const filledWith = (label: string) => page.getByLabel(label, { exact: true }).getAttribute('autocomplete')
  expect([await filledWith('Tên'), await filledWith('Mã')]).toEqual(['off', 'new-password'])
})

test('pickers answer with what they show, within the bounds', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `let chosen = ''
    const show = (value) => { chosen = value; update() }
    const ask = async () => {
      const answered = answer('date_cupertino_picker_callback7')
      tell('show_date_picker', { time_code: '7', confirmText: 'Chọn', defaultValue: '2024-04-01', start: '2024-05-05', end: '2024-05-09' })
      show((await answered).value)
    }
    const body = () => column([
      text('Kết quả: ' + chosen),
      text(new Date().toISOString()),
      tappable(ask, text('Bánh xe')),
      element('calendar_date_picker_2', {
        displayedMonthDate: Date.UTC(2024, 4, 5),
        onValueChanged: ({ dateTimes }) => show(JSON.parse(dateTimes).map((time) => new Date(time).getDate()).join()),
      }),
    ])
    push(() => scaffold({ body: body() }))`,
  )
  // Scripts have the same date as the application.
  await page.getByText(/^2024-05-05T0/).waitFor()
  await button(page, 'Bánh xe').click()
  await button(page, 'Chọn').click()
  await page.getByText('Kết quả: 2024-05-05 00:00:00.000').waitFor()
  for (const [day, result] of [
    [6, '6'],
    [9, '6,9'],
    [20, '20'],
    [10, '10'],
    [10, '10,10'],
  ] as const) {
    await page.getByRole('gridcell').getByText(`${day}`, { exact: true }).click()
    await page.getByText(`Kết quả: ${result}`, { exact: true }).waitFor()
  }
})

test('sizes and colours are those that the script describes', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `const label = 'Một mục có tên rất dài để xem nó có bị tràn ra ngoài màn hình hay không'
    const ask = () => push(() => scaffold({ body: text('Hỏi') }), { name: '/show_alert_dialog/',
      params: { barrierDismissible: true, barrierColor: Number(colour('#ff0000')), useSafeArea: true, useRootNavigator: false } })
    const grid = { type: 'SliverGridDelegateWithMaxCrossAxisExtent', maxCrossAxisExtent: 100 }
    const body = () => column([
      element('button_style_button', { widgetName: '_TextButtonPlatFormView', enabled: true, onPressed: ask,
        style: { minimumSize: 'Size(Infinity, 40)', iconColor: colour('#ff0000') } },
        element('icon', { icon: { codePoint: 0x2605 }, semanticLabel: 'Sao' })),
      sized(undefined, 200, element('text_field', { textCapitalization: 'TextCapitalization.none', expands: true,
        dragStartBehavior: 'DragStartBehavior.start', decoration: { enabled: true, hintText: 'Cao' } })),
      element('grid_view', { dragStartBehavior: 'DragStartBehavior.start', shrinkWrap: true,
        padding: 'EdgeInsets(100, 0, 100, 0)', gridDelegate: grid }, [1, 2].map((cell) => text('Ô ' + cell))),
      element('dropdown_button', { isExpanded: true, value: 0, onChanged: () => {},
        items: [label, 'Hai'].map((name) => element('item', {}, text(name))) }),
      sized(10, 10, element('image', { type: 'MemoryImage', base64: 'R0lGODlhAQABAIAA\\nAP///wAAACwAAAAAAQABAAACAkQBADs=',
        fit: 'BoxFit.fitWidth', repeat: 'ImageRepeat.noRepeat', filterQuality: 'FilterQuality.low', semanticLabel: 'Ảnh' })),
    ])
    push(() => scaffold({ header: header('Tựa'), body: body() }))`,
  )
  const star = page.getByRole('img', { name: 'Sao' })
  await star.waitFor()
  await animationsEnd(page)
  const boxOf = (element: Locator) => element.evaluate((element) => element.getBoundingClientRect().toJSON())
  expect(await boxOf(button(page, 'Sao'))).toMatchObject({ x: 0, width: 390 })
  expect(await star.evaluate((star) => getComputedStyle(star).color)).toBe('rgb(255, 0, 0)')
  const picture = page.getByRole('img', { name: 'Ảnh' })
  expect(await picture.evaluate((picture) => getComputedStyle(picture).backgroundImage)).toContain('data:')
  expect((await boxOf(page.getByLabel('Cao'))).height).toBeGreaterThan(150)
  const [one, two] = [await boxOf(page.getByText('Ô 1')), await boxOf(page.getByText('Ô 2'))]
  expect([one.y, two.x - one.x]).toEqual([two.y, 95])

  const devtools = await page.context().newCDPSession(page)
  const { y } = await boxOf(page.getByText('Tựa'))
  await devtools.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 44 } })
  await expect.poll(async () => (await boxOf(page.getByText('Tựa'))).y).toBe(y + 44)

  await button(page, /^Một mục/).click()
  const menu = page.getByRole('dialog')
  const { left, right } = await boxOf(menu)
  expect([left, right]).toEqual([8, 382])
  await menu.getByRole('button', { name: 'Hai' }).click()
  await button(page, 'Sao').click()
  await page.getByText('Hỏi').waitFor()
  const barrier = page.getByRole('button', { name: 'Đóng' })
  expect(await barrier.evaluate((barrier) => getComputedStyle(barrier).backgroundColor)).toBe(
    'rgb(255, 0, 0)',
  )
})

test('limits, shares and forced sizes also apply to inner elements', async () => {
  const page = await openShown(
    `globalThis.limited = (constraints, child) => element('constrained_box', { constraints }, child)
    globalThis.loose = (child) => element('flexible', { fit: 'FlexFit.loose' }, child)
    globalThis.high = sized(undefined, 900, text(''))`,
  )
  const picture = `element('image', { type: 'AssetImage', name: 'icons/plus.svg', fit: 'BoxFit.cover' })`
  const button = `element('button_style_button', { widgetName: '_ElevatedButtonPlatformView', enabled: true,
    style: { type: 'ElevatedButton', backgroundColor: colour('#ff0000') } }, text(''))`
  await expectSizes(page, [
    [`column([limited({ minWidth: 80, minHeight: 50 }, red())], { align: 'start' })`, '80 x 50'],
    [`column([limited({ minHeight: 50 }, red(sized(80, 20)))], { align: 'start' })`, '80 x 50'],
    [
      `column([limited({ maxHeight: 200 }, red(element('single_child_scroll_view', {}, high)))])`,
      '390 x 200',
    ],
    [`column([limited({ maxHeight: 200 }, red(centre(text(''))))])`, '390 x 200'],
    [`row([fill(text('')), loose(red(sized(300, 20)))])`, '195 x 20'],
    [`row([loose(text('')), fill(red(sized(300, 20)))])`, '195 x 20'],
    [`column([sized('Infinity', 32, ${button})], { align: 'start' })`, '390 x 32'],
    [`centre(sized(100, 60, ${picture}))`, '100 x 60'],
    [`centre(sized(undefined, 40, centre(row([red(sized(24, 80))], { isTight: true }))))`, '24 x 40'],
    [
      `row([loose(row([text('')], { isTight: false })), loose(red(sized(300, 20)))], { isTight: true })`,
      '195 x 20',
    ],
    [
      `element('single_child_scroll_view', { scrollDirection: 'Axis.horizontal' }, centre(red(sized(30, 20))))`,
      '30 x 20',
    ],
  ])
})

test('a paragraph is as wide as its longest line, also in a dialog that still grows, on a tablet held upright', async () => {
  const page = await app.open({ size: 'tablet' })
  await page.setViewportSize({ width: 834, height: 1194 })
  await openParley(page)
  await runInScript(
    page,
    `const body = () => element('rich_text', { overflow: 'TextOverflow.clip', textWidthBasis: 'TextWidthBasis.longestLine',
          textHeightBehavior: {} }, element('text_span', { text: 'Văn bản khẩn', style: style({ height: 1 }) }))
    push(() => scaffold({ body: body() }), { name: '/show_alert_dialog/',
      params: { barrierDismissible: true, useSafeArea: true, useRootNavigator: false } })`,
  )
  const { width, height } = await page
    .getByText('Văn bản khẩn')
    .evaluate((word) => word.getBoundingClientRect())
  expect(width).toBeGreaterThan(height * 4)
})

test('tiles, tabs, fields and views that begin at their end stay within the room that they have', async () => {
  const page = await openShown(
    `globalThis.start = { dragStartBehavior: 'DragStartBehavior.start' }
    globalThis.tile = (parts) => element('list_tile', { title: text('Dòng'), ...parts })
    globalThis.field = element('text_field', {
      ...start, maxLines: 1, textCapitalization: 'TextCapitalization.none',
      decoration: { enabled: true, filled: true, fillColor: colour('#ff0000') },
    })
    globalThis.tabs = element('default_tab_controller', { length: 2, animationDuration: 'null' }, [
      element('tab_bar', { indicator: { color: colour('#ff0000') }, labelStyle: style(), unselectedLabelStyle: style() },
        ['Một', 'Hai'].map((text) => element('tab', { text }))),
    ])
    globalThis.slivers = (...children) =>
      element('custom_scroll_view', { ...start, scrollDirection: 'Axis.vertical', reverse: false, shrinkWrap: false }, children)`,
  )
  await expectSizes(page, [
    [`tile({ title: red(sized(20, 20)) })`, '358 x 20'],
    [`tile({ leading: red(sized(80, 200)) })`, '80 x 56'],
    [`tile({ title: tile({ trailing: red(sized(20, 20)) }), dense: true })`, '20 x 20'],
    [`column([sized(undefined, 36, field)])`, '390 x 36'],
    [`row([1, 2, 3, 4, 5, 6].map(() => fill(field)))`, '65 x 48'],
    [`column([sized(undefined, 40, tabs)])`, '195 x 39'],
    [`slivers(red(centre(text(''))), red(sized(20, 30)))`, '390 x 30'],
  ])
  await runInScript(
    page,
    `const rows = column([sized(undefined, 300, text('Đầu')), text('Cuối')])
    show(column([sized(undefined, 100, element('single_child_scroll_view', { reverse: true }, rows))]))`,
  )
  expect((await placeOf(page.getByText('Cuối', { exact: true }))).y).toBeLessThan(100)
})

test('controls and icons stand in the middle of the size that a script gives them', async () => {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `let body = text('')
    push(() => scaffold({ body }))
    globalThis.show = (next) => { body = column([sized(undefined, 24, next)]); update() }
    globalThis.icon = element('icon', { icon: { codePoint: 0x2605 }, size: 12, semanticLabel: 'Sao' })
    globalThis.menu = (isDense) => element('dropdown_button', { isDense, items: [element('item', {}, text('Một'))], value: 0 })`,
  )
  const middle = (selector: string) =>
    page.evaluate((selector) => {
      const element = [...document.querySelectorAll(`main:last-of-type :is(${selector})`)].at(-1)
      const range = document.createRange()
      if (element?.matches('[role="img"]')) range.selectNodeContents(element)
      else if (element) range.selectNode(element)
      const { top, bottom } = range.getBoundingClientRect()
      return Math.round((top + bottom) / 2)
    }, selector)
  for (const [tree, selector] of [
    [`element('mp_radio', { activeColor: colour(brand) })`, '[type="radio"]'],
    [`element('mp_slider', {})`, '[type="range"]'],
    [`menu(false)`, 'button svg'],
    [`menu(true)`, 'button svg'],
    [`icon`, '[role="img"]'],
  ] as const) {
    await runInScript(page, `show(${tree})`)
    await expect.poll(() => middle(selector), { message: tree }).toBe(12)
  }
})

/** Opens a page whose script can draw an element with `show(tree)`. */
async function openShown(script: string) {
  const page = await app.open()
  await openParley(page)
  await runInScript(
    page,
    `let body = text('')
    push(() => scaffold({ body }))
    globalThis.show = (next) => { body = next; update() }
    globalThis.red = (child) => box({ fill: '#ff0000' }, child)
    ${script}`,
  )
  return page
}

/** Checks for each tree how large its red element or its picture is. */
async function expectSizes(page: Page, sizes: readonly (readonly [tree: string, size: string])[]) {
  const size = () =>
    page.evaluate(() => {
      const isMeant = (element: Element) =>
        element.matches('img') || getComputedStyle(element).backgroundColor === 'rgb(255, 0, 0)'
      const { width, height } =
        [...document.querySelectorAll('main:last-of-type *')].findLast(isMeant)?.getBoundingClientRect() ?? {}
      return `${width} x ${height}`
    })
  for (const [tree, expected] of sizes) {
    await runInScript(page, `show(${tree})`)
    await expect.poll(size, { message: tree }).toBe(expected)
  }
}
