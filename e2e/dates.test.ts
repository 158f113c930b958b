import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { fingersOn } from './support/fingersOn.ts'
import { placeOf } from './support/placeOf.ts'
import { startApp } from './support/startApp.ts'

const app = await startApp()
const open = (view: string) => app.open({ path: `dev/gallery.html?group=${view}` })

test('people choose a day in a calendar, with a finger or the keyboard', async () => {
  const page = await open('dates')
  await button(page, 'Từ ngày 29/02/2024').first().dblclick()
  const calendar = page.getByRole('dialog', { name: 'Chọn ngày' })
  await expect.poll(() => calendar.textContent()).toContain('T2/2024')
  // The title shows "T2/2024". The full name of the month is only for screen readers.
  const name = await calendar.getByText('Tháng Hai 2024').locator('..').boundingBox()
  expect(name?.width).toBeLessThanOrEqual(1)
  await expectAccessible(page)
  const years = calendar.getByRole('button', { name: 'T2/2024 Chọn năm' })
  await years.click()
  await page.goBack()
  await years.click()
  // The second tap of a double tap chooses no day.
  await calendar.getByRole('button', { name: '2024', exact: true }).dblclick()

  await calendar.getByRole('button', { name: 'Tháng sau' }).click()
  expect(await calendar.textContent()).toContain('T3/2024')
  await calendar.getByRole('button', { name: /^31, / }).focus()
  await page.keyboard.press('ArrowRight')
  await expect.poll(() => calendar.textContent()).toContain('T4/2024')
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await button(page, 'Từ ngày 08/04/2024').waitFor()
  // The double tap at the beginning of this test has opened only one calendar.
  expect(await page.getByRole('dialog').count()).toBe(0)

  await button(page, 'Xóa nội dung').first().dblclick()
  await button(page, 'Từ ngày 29/02/2024').click()
  await calendar.waitFor()
})

test('the calendar stays within its range, even when people choose a year', async () => {
  const page = await open('dates')
  expect(await button(page, /^12, /).first().isEnabled()).toBe(true)
  expect(await button(page, /^13, /).first().isEnabled()).toBe(false)
  expect(await button(page, 'Tháng sau').first().isEnabled()).toBe(false)

  await button(page, 'T12/2023 Chọn năm').click()
  await expectAccessible(page)
  expect(await button(page, '2024').count()).toBe(0)
  await button(page, '1980').click()
  await button(page, 'T12/1980 Chọn năm').waitFor()
})

test('a calendar of weeks reports the week that people have turned to', async () => {
  const page = await open('dates')
  await page.getByText('(08/01 - 14/01)').last().waitFor()
  await button(page, 'Tuần sau').last().click()
  await page.getByText('15/01/2024 - 21/01/2024').waitFor()

  const month = button(page, /^Tháng 01/)
  // The calendar also fits if there is no room below the field.
  await month.evaluate((element) => element.scrollIntoView(false))
  await month.click()
  const weeks = page.getByRole('dialog', { name: 'Chọn tuần' })
  await expectAccessible(page)
  await weeks.getByRole('button', { name: 'Tháng sau' }).click()
  await weeks.getByRole('button', { name: '26/02 - 03/03' }).click()
  await weeks.getByRole('button', { name: 'Xác nhận' }).click()
  await page.getByText('26/02/2024 - 03/03/2024').waitFor()
  await button(page, /^Tháng 02 \/ 2024/).waitFor()
})

test('a swipe turns the week, a tap chooses a day of it', async () => {
  const page = await open('dates')
  const friday = button(page, '12, T6 12/01/2024')
  await friday.scrollIntoViewIfNeeded()
  const { x, y } = await placeOf(friday)
  const fingers = await fingersOn(page)
  await fingers([[x, y + 10]], [[x - 120, y + 10]])
  await button(page, '17, T4 17/01/2024').click()
  expect(await button(page, '17, T4 17/01/2024').getAttribute('aria-pressed')).toBe('true')
})

test('a time that overlaps with a booked one is refused, but it may begin or end beside it', async () => {
  const page = await open('times&call=0')
  const turn = async (wheel: 'Giờ' | 'Phút', key: string, value: string) => {
    const drum = page.getByRole('spinbutton', { name: wheel })
    await drum.press(key)
    await expect.poll(() => drum.getAttribute('aria-valuetext')).toBe(value)
  }
  await button(page, 'Tiếp tục').click()
  await expectAccessible(page)
  await button(page, 'Xác nhận').click()
  await page.getByText('Khoảng thời gian này đã có người đặt.').waitFor()

  await turn('Phút', 'ArrowUp', '00')
  await button(page, 'Xác nhận').click()
  await page.getByText('Giờ kết thúc phải sau giờ bắt đầu.').waitFor()

  await turn('Giờ', 'ArrowDown', '10')
  await turn('Giờ', 'ArrowDown', '11')
  await button(page, 'Quay lại').click()
  await turn('Giờ', 'ArrowDown', '10')
  await button(page, 'Tiếp tục').click()
  await button(page, 'Xác nhận').click()
  await page.getByText('10:00 - 11:00').waitFor()
})

test('two wheels that stop together both count, and so does what they show when a button is pressed', async () => {
  const page = await open('times&call=0')
  const drums = (['Giờ', 'Phút'] as const).map((name) => page.getByRole('spinbutton', { name }))
  const told = () => Promise.all(drums.map((drum) => drum.getAttribute('aria-valuetext')))
  await drums[0]?.waitFor()
  await page.evaluate(() => {
    const turn = new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true })
    for (const drum of document.querySelectorAll('[role="spinbutton"]')) drum.dispatchEvent(turn)
  })
  await expect.poll(told).toEqual(['10', '30'])

  const now = await page.evaluate(() => Date.now())
  await page.clock.install({ time: now })
  await page.clock.pauseAt(now + 1000)
  for (const drum of drums) await drum.press('ArrowUp')
  await page.clock.runFor(200)
  await button(page, 'Tiếp tục').click()
  await page.clock.resume()
  await button(page, 'Quay lại').click()
  await expect.poll(told).toEqual(['09', '00'])
})

test('each wheel follows its own finger, even while another wheel is stopping', async () => {
  const page = await open('times')
  const [day, month] = ['Ngày', 'Tháng'].map((name) => page.getByRole('spinbutton', { name }).last())
  if (!day || !month) return expect.unreachable()
  const places = [(await placeOf(day)).middle, (await placeOf(month)).middle]
  const devtools = await page.context().newCDPSession(page)
  /** Moves each finger up by this many rows from where it was put down. */
  const fingers = async (type: 'touchStart' | 'touchMove' | 'touchEnd', ...rows: readonly number[]) => {
    const touchPoints = places
      .slice(0, rows.length)
      .map(([x, y], id) => ({ id, x, y: y + 60 - (rows[id] ?? 0) * 44 }))
    await devtools.send('Input.dispatchTouchEvent', { type, touchPoints })
    // Wait, so that no wheel goes on turning when the fingers are lifted.
    await page.waitForTimeout(200)
  }
  await fingers('touchStart', 0, 0)
  await fingers('touchMove', 1.8, 0.8)
  await fingers('touchMove', 2, 1)
  await fingers('touchEnd')
  await page.getByText('09:30 07/04/2024').waitFor()

  await fingers('touchStart', 0)
  await fingers('touchMove', 1)
  // May has one day more, so the wheel of days changes under the finger.
  await month.press('ArrowDown')
  await page.getByText('09:30 07/05/2024').waitFor()
  await fingers('touchMove', 1.8)
  await fingers('touchMove', 2)
  await fingers('touchEnd')
  await page.getByText('09:30 09/05/2024').waitFor()

  await day.press('End')
  await page.getByText('09:30 31/05/2024').waitFor()
  await month.press('ArrowUp')
  await page.getByText('09:30 30/04/2024').waitFor()
  await expect.poll(() => day.getAttribute('aria-valuetext')).toBe('30')
})

test('on wheels the 31st becomes the last day of a shorter month', async () => {
  const page = await open('times')
  await page.getByRole('spinbutton', { name: 'Tháng' }).first().press('ArrowDown')
  await page.getByText('29/02/2024').waitFor()
  await expectAccessible(page)
})
