import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { pullDown } from './support/pullDown.ts'
import { resizeTo } from './support/resizeTo.ts'
import { signIn } from './support/signIn.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', as: 'phuong.do' })

const approvals = 'sign/v1.0/home/list-approval-sign'
const signType = 'text/v1.0/sign-type'
const progress = 'sign/v1.0/approval-waiting'

const rows = (page: Page) => page.getByRole('listitem')
const lists = () => app.requests(approvals)
const select = (page: Page) => button(page, 'Chọn nhiều văn bản').click()
const answer = (data: unknown) => ({
  errorCode: '000',
  isSecurity: false,
  message: '',
  data: JSON.stringify(data),
})

/** Fills in and sends the form that opens after the person has agreed to sign. */
async function signAll(page: Page) {
  const form = page.getByRole('dialog').filter({ hasText: 'Ý kiến' })
  await form.getByRole('button', { name: /^Hình thức ký/ }).click()
  await form.getByRole('radio', { name: 'Ký số từ xa' }).check()
  await form.getByRole('button', { name: 'Ký tất cả' }).click()
}

test('ticked texts are signed together, whatever is searched meanwhile', async () => {
  const page = await app.open()
  await select(page)
  await rows(page).first().waitFor()
  await page.getByLabel('Chọn tất cả').check()
  await button(page, 'Đã chọn 20').waitFor()
  await page.mouse.move(200, 400)
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 4000)
      return page.locator('[aria-posinset="45"]').count()
    })
    .toBe(1)
  await button(page, 'Về đầu danh sách').click()
  await expect.poll(() => rows(page).first().getAttribute('aria-posinset')).toBe('1')
  expect(await page.getByLabel('Chọn tất cả').isChecked()).toBe(false)
  await page.getByLabel('Chọn tất cả').check()
  await button(page, 'Đã chọn 45').click()
  const sheet = page.getByRole('dialog')
  for (let index = 0; index < 10; index++) await sheet.getByRole('checkbox').nth(index).uncheck()
  await sheet.getByRole('button', { name: /^9011 - / }).click()
  await page.getByRole('heading', { name: /^9011 - / }).waitFor()
  await page.goBack()
  await sheet.getByRole('button', { name: 'Đóng' }).click()
  await button(page, 'Ở lại').click()
  await sheet.getByRole('heading', { name: 'Văn bản đã chọn (35)' }).waitFor()
  await expectAccessible(page)
  await button(page, 'Lưu').click()

  // A search hides ticked texts, but they stay ticked.
  await page.getByRole('textbox', { name: 'Tìm kiếm văn bản' }).fill('9011')
  await page.keyboard.press('Enter')
  await expect.poll(() => rows(page).count()).toBe(1)
  await rows(page).first().getByRole('button').click()
  await page.getByRole('heading', { name: /9011/ }).waitFor()
  expect(await button(page, 'Ký duyệt').count()).toBe(0)
  await page.goBack()

  await app.replies({ path: signType, reply: { errorCode: '999', message: 'Bận' } })
  await button(page, 'Ký tất cả').click()
  await page.getByText('35/45').waitFor()
  await page.getByText('Lần này 25 văn bản được ký, 10 văn bản còn lại vẫn được chọn.').waitFor()
  await page.getByText('mỗi đợt tối đa 25 văn bản.').waitFor()
  await expectAccessible(page)
  await button(page, 'Đồng ý').click()
  await expect.poll(() => toastsOf(page)).toEqual(['Đã có lỗi xảy ra. Vui lòng thử lại.'])
  await button(page, 'Đã chọn 35').waitFor()

  await button(page, 'Ký tất cả').click()
  await button(page, 'Đồng ý').click()
  await signAll(page)
  await button(page, 'Đã chọn 10').waitFor()
  const [{ textIds }] = (await app.bodies('sign/v1.0/approve-multiple-sign')) as [{ textIds: string[] }]
  expect(textIds).toHaveLength(25)
  const first = textIds.map(Number)
  expect(await app.bodies(signType)).toEqual([first, first])

  // The other texts follow in a second round.
  await page.goBack()
  await button(page, 'Ở lại').click()
  await button(page, 'Ký tất cả').click()
  await page.getByText('10/20').waitFor()
  await button(page, 'Đồng ý').click()
  await signAll(page)
  await button(page, 'Chờ ký (10)').waitFor()
  await select(page)
  await button(page, 'Đã chọn 0').waitFor()
  expect(await button(page, 'Ký tất cả').isDisabled()).toBe(true)
})

test('on the tablet the open text stays open while others are signed', async () => {
  const page = await app.open({ size: 'tablet' })
  const current = rows(page).filter({ has: page.locator('[aria-current]') })
  const fourth = rows(page).nth(3).getByRole('button')
  const title = await fourth.innerText()
  await fourth.click()
  await page.getByRole('heading', { name: title }).waitFor()

  await select(page)
  await page.getByText('Chưa chọn văn bản nào').waitFor()
  await expectAccessible(page)
  for (const index of [0, 1]) await rows(page).nth(index).getByRole('checkbox').check()
  await expectAccessible(page)
  const sign = button(page, 'Ký tất cả')
  const way = page.getByLabel('Ký số từ xa')
  await sign.click()
  await button(page, 'Đồng ý').click()
  await way.waitFor()
  await expectAccessible(page)
  expect(await rows(page).first().getByRole('checkbox').isDisabled()).toBe(true)

  // Going back closes the form, but not the selection.
  await page.goBack()
  await way.waitFor({ state: 'detached' })
  await sign.click()
  await button(page, 'Đồng ý').click()
  await way.check()
  await app.loseAnswer('sign/v1.0/approve-multiple-sign')
  await sign.click()
  await told(page, 'Đã ký thành công.')
  await button(page, 'Chờ ký (43)').waitFor()
  expect(await current.innerText()).toContain(title)
  expect(await current.getAttribute('aria-posinset')).toBe('2')
  await page.getByRole('heading', { name: title }).waitFor()

  // If rows are redrawn during a pull, the page loses the finger. So pull again.
  const placeAfterPull = async () => {
    await pullDown(page)
    return current.getAttribute('aria-posinset')
  }
  await expect.poll(placeAfterPull, { interval: 500 }).toBe('1')
  await select(page)
  await rows(page).first().getByRole('checkbox').check()
  // With a second application beside this one, the window is as small as a phone's.
  await resizeTo(page, 'phone')
  await resizeTo(page, 'tablet')
  await page.getByText('Đã chọn 1').waitFor()
  await page.goBack()
  await button(page, 'Thoát').click()
  await button(page, 'Chờ ký (43)').waitFor()
})

test('on the tablet ticked texts are signed one by one, and together only if the person agrees', async () => {
  const page = await app.open({ size: 'tablet' })
  await select(page)
  for (const index of [0, 1, 2]) await rows(page).nth(index).getByRole('checkbox').check()
  const ticked = (count: number) => page.getByRole('heading', { name: `Văn bản đã chọn (${count})` })
  await button(page, /^Bỏ \d+$/)
    .first()
    .dblclick()
  await ticked(2).waitFor()

  // Opening another list or another page of the menu keeps the ticks.
  await button(page, 'Trang chủ').click()
  await button(page, 'Ký ủy quyền').click()
  await button(page, 'Trang chủ').click()
  const figure = button(page, /chờ ký\s*45/)
  await figure.click()
  await button(page, 'Ở lại').click()
  await button(page, 'Ký duyệt').first().click()
  await ticked(2).waitFor()
  await button(page, 'Trang chủ').click()
  await figure.click()
  await button(page, 'Thoát').click()
  await button(page, 'Chờ ký (45)').waitFor()
  await select(page)
  await ticked(0).waitFor()
})

test('a phone that is folded keeps the form for ticked texts, and lets others be ticked behind it', async () => {
  const page = await app.open()
  await select(page)
  await page.getByRole('checkbox', { name: '9011' }).check()
  await resizeTo(page, 'tablet')
  await button(page, 'Ký tất cả').click()
  await button(page, 'Đồng ý').click()
  const comment = page.getByPlaceholder('Nhập ý kiến')
  await comment.fill('Triển khai ngay')
  await resizeTo(page, 'phone')
  expect(await comment.inputValue()).toBe('Triển khai ngay')
  await page.goBack()
  await page.getByRole('checkbox', { name: '9012' }).check()
  await button(page, 'Ký tất cả').click()
  await button(page, 'Đồng ý').click()
  await comment.waitFor()
  expect(await comment.inputValue()).toBe('Triển khai ngay')

  // If the window changes its size, the open form still signs the ticked texts.
  await resizeTo(page, 'tablet')
  await page.getByRole('heading', { name: 'Văn bản đã chọn (2)', includeHidden: true }).waitFor()
  await resizeTo(page, 'phone')
  await signAll(page)
  await button(page, 'Chờ ký (43)').waitFor()
})

test('a ticked text that was signed by itself meanwhile is no longer ticked', async () => {
  const page = await app.open()
  await select(page)
  for (const id of [9011, 9012]) await page.getByRole('checkbox', { name: `${id}` }).check()
  const message = { feature_id: 'van_ban_ky_duyet', text_id: 9011, tab_id: 1, receiver_id: 1008 }
  await app.push({ body: JSON.stringify({ ...message, title: 'Văn bản 9011', content: 'Chờ ký' }) })
  await button(page, /^Văn bản 9011/).click()
  await page.getByRole('heading', { name: /^9011 - / }).waitFor()
  await button(page, 'Ký duyệt').last().click()
  await page.getByLabel('Đồng ý', { exact: true }).check()
  await button(page, 'Ký duyệt').last().click()
  await told(page, 'Đã ký thành công')
  await page.goBack()
  await button(page, 'Đã chọn 1').waitFor()
  await expect.poll(() => page.getByRole('checkbox', { name: '9011' }).count()).toBe(0)
})

test('a whole list is signed as it was searched for', async () => {
  const page = await app.open()
  await button(page, 'Ký ủy quyền').click()
  await button(page, 'Ký toàn bộ danh sách').waitFor()
  await page.getByRole('textbox', { name: 'Tìm kiếm văn bản' }).fill('về')
  await page.keyboard.press('Enter')
  await expect.poll(async () => (await lists()).at(-1)?.body).toMatchObject({ keyword: 'về', tabId: 7 })
  await page.getByRole('textbox', { name: 'Tìm kiếm văn bản' }).fill('về việc khác')
  await page.keyboard.press('Tab')
  await button(page, 'Ký toàn bộ danh sách').click()
  await page.getByText('mỗi đợt tối đa 20 văn bản.').waitFor()
  await expectAccessible(page)
  await button(page, 'Đồng ý').click()
  // The answer gets lost. The bank says that it is signing, but this may be another list of the same person.
  await app.loseAnswer('sign/v1.0/approve-all')
  await signAll(page)
  const question = 'Chưa rõ văn bản đã được ký hay chưa. Vui lòng kiểm tra lại danh sách.'
  await told(page, question)
  await button(page, 'Đang ký các văn bản').waitFor()
  await expect
    .poll(() => app.bodies('sign/v1.0/approve-all'))
    .toMatchObject([{ keyword: 'về', processSign: 7, states: [-10], fromDate: '2025-12-11' }])
  // The result replaces the question.
  await expect
    .poll(async () => (await toastsOf(page)).at(-1), { timeout: 20_000 })
    .toMatch('Đã ký thành công')
  await expect.poll(() => page.getByText(question).count()).toBe(0)

  // A whole list can't be signed by area, so this filter removes the button.
  await button(page, 'Bộ lọc').click()
  await page.getByLabel('Lĩnh vực').fill('tin dung')
  await page.getByRole('option', { name: 'Tín dụng' }).click()
  await button(page, 'Xác nhận').click()
  await expect.poll(() => button(page, 'Ký toàn bộ danh sách').count()).toBe(0)

  const other = await app.open({ as: 'minh.hoang' })
  await button(other, 'Ký ủy quyền').click()
  await rows(other).first().waitFor()
  expect(await button(other, 'Ký toàn bộ danh sách').count()).toBe(0)
})

test('people learn the result of background signatures wherever they are, and the list reloads', async () => {
  const page = await app.open({ as: undefined })
  const times: number[] = []
  page.on('request', (request) => {
    if (request.url().includes(progress)) times.push(Date.now())
  })
  await app.replies({ path: progress, reply: answer({ status: 0 }) })
  await app.replies({ path: progress, status: 500 })
  const outcome = answer({ countSuccess: 8, countFalse: 2, countTotal: 10, status: 1 })
  await app.replies({ path: progress, reply: outcome })
  // The signatures were begun on another device.
  await signIn(page, 'phuong.do')
  await button(page, 'Ký ủy quyền').click()
  await button(page, 'Chờ ký (12)').waitFor()
  // Meanwhile people can't sign anything else.
  await button(page, 'Đang ký các văn bản').click({ force: true })
  await expectAccessible(page)
  expect(await page.getByRole('dialog').count()).toBe(0)
  const asked = (await lists()).length
  const success = 'Đã ký thành công 8/10 văn bản'
  await expect.poll(() => toastsOf(page), { timeout: 20_000 }).toEqual([success])
  await expect.poll(async () => (await lists()).length).toBe(asked + 1)
  expect(times).toHaveLength(3)
  for (const [index, time] of times.slice(1).entries()) {
    expect(time - (times[index] ?? 0)).toBeGreaterThanOrEqual(5000)
  }
  await button(page, 'Ký toàn bộ danh sách').waitFor()
  await expect.poll(() => app.errors.splice(0)).toHaveLength(1)

  // People who return from a text have already seen the result. People who open the list again may not have seen it, so
  // it is loaded again.
  await rows(page).first().getByRole('button').first().click()
  await page.getByRole('heading', { level: 2 }).first().waitFor()
  await page.goBack()
  await button(page, 'Ký toàn bộ danh sách').waitFor()
  await button(page, 'Ký duyệt').click()
  await button(page, 'Chờ ký (45)').waitFor()
  expect(times).toHaveLength(3)
  await app.replies({ path: progress, reply: outcome })
  await button(page, 'Ký ủy quyền').click()
  await expect.poll(() => toastsOf(page)).toEqual([success, success])
})
