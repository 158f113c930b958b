import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { button } from './support/button.ts'
import { chooseAction } from './support/chooseAction.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { startApp } from './support/startApp.ts'
import { toastsOf, told } from './support/toastsOf.ts'

const app = await startApp({ now: '2026-03-10T06:30+07:00', path: 'dev/tryout.html' })

const sizes = ['phone', 'tablet'] as const
type Size = (typeof sizes)[number]

const form = (page: Page) => page.getByRole('dialog').last()
const field = (page: Page, name: string) => form(page).getByLabel(name)
const refusal = (message = '') => ({ status: 400, reply: { errorCode: '400', message, data: null } })

/** Opens the text as this person finds it in the lists. */
async function openText(size: Size, person: string, textId: number) {
  const page = await app.open({ size })
  await button(page, person).click()
  await page.getByText('Signed in: nobody').waitFor({ state: 'detached' })
  await button(page, `Text ${textId}`).click()
  await page.getByRole('heading', { name: new RegExp(`^${textId}`) }).waitFor()
  return page
}

async function openForm(page: Page, action: string) {
  await chooseAction(page, action)
  await page.getByRole('dialog', { name: action }).waitFor()
}

async function addAdvisor(page: Page, userName: string) {
  await field(page, 'Người cho ý kiến').fill(userName)
  await page.getByRole('option').filter({ hasText: userName }).first().click()
}

test.each(sizes)('on a %s people can ask colleagues, who are suggested the next time', async (size) => {
  const page = await openText(size, 'quan.trinh', 9007)
  await openForm(page, 'Xin ý kiến')
  await button(page, 'Xác nhận').click()
  await told(page, 'Đồng chí chưa chọn người cho ý kiến')
  for (const advisor of ['chau.cong', 'anna.b', 'tung.mac', 'hung.dinh', 'anna.b']) {
    await addAdvisor(page, advisor)
  }
  await button(page, 'Xác nhận').click()
  await told(page, 'Đồng chí chưa nhập nội dung xin ý kiến')
  expect(await app.requests('text/v1.0/ask-opinion')).toHaveLength(0)
  await field(page, 'Nội dung xin ý kiến').fill(' Xem ')
  await expectAccessible(page)
  // The answer gets lost, but the application finds the result.
  if (size === 'phone') await app.loseAnswer('text/v1.0/ask-opinion')
  await button(page, 'Xác nhận').dblclick()
  await told(page, 'Đã gửi xin ý kiến')
  const question = { textId: 9007, opinionContent: ' Xem ', advisorIds: [1016, 1001, 1006, 1005] }
  expect(await app.bodies('text/v1.0/ask-opinion')).toEqual([{ ...question, autoReview: true, files: [] }])

  await openForm(page, 'Xin ý kiến')
  const recent = form(page).locator('[aria-pressed]')
  expect(await recent.allInnerTexts()).toEqual([
    expect.stringMatching(/ - chau\.cong$/),
    'Bạch An Na - anna.b',
    'Mạc Thanh Tùng - tung.mac',
  ])
  await recent.last().click()
  await button(page, 'Bỏ Mạc Thanh Tùng - tung.mac').waitFor()
  await expectAccessible(page)
  await recent.last().click()
  expect(await button(page, 'Bỏ Mạc Thanh Tùng - tung.mac').count()).toBe(0)
})

test('people who add a colleague after a lost question ask everybody only once', async () => {
  const page = await openText('phone', 'quan.trinh', 9007)
  await openForm(page, 'Xin ý kiến')
  await field(page, 'Nội dung xin ý kiến').fill('Xem')
  await addAdvisor(page, 'anna.b')
  const path = 'text/v1.0/ask-opinion'
  await app.replies({ path, isLost: true })
  await button(page, 'Xác nhận').click()
  await page.getByText(/chưa rõ thao tác đã được ghi nhận hay chưa.*9007 - .*Bạch An Na$/s).click()
  await addAdvisor(page, 'tung.mac')
  await app.loseAnswer(path)
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã gửi xin ý kiến')
  expect(await app.bodies(path)).toMatchObject([{ advisorIds: [1001] }, { advisorIds: [1001, 1006] }])
})

test.each(sizes)('on a %s somebody who is asked reads the files and answers', async (size) => {
  const page = await openText(size, 'tung.mac', 9021)
  await button(page, 'Cho ý kiến').click()
  await form(page).getByText('File ý kiến đính kèm(2):').waitFor()
  expect(await app.bodies('text/v1.0/list-opinion-file')).toEqual([9021])
  await field(page, 'Cho ý kiến').fill('  ')
  await button(page, 'Xác nhận').click()
  await told(page, 'Đồng chí chưa nhập ý kiến')
  await field(page, 'Cho ý kiến').fill(' ok')
  await expectAccessible(page)
  const reply = { message: 'Tệp đã hết hạn xem' }
  await app.replies({ path: 'file/v1.0/opinion/download', status: 403, reply })
  await button(page, /^So sánh hai phương án/).click()
  await told(page, reply.message)
  expect(app.errors.splice(0)).toHaveLength(1)
  await button(page, /^So sánh hai phương án/).click()
  await page.getByText('Trang 1/1').waitFor()
  await page.goBack()

  await app.replies({ path: 'text/v1.0/give-opinion', ...refusal('Hết hạn') })
  await button(page, 'Xác nhận').click()
  await told(page, 'Hết hạn')
  expect(await field(page, 'Cho ý kiến').inputValue()).toBe(' ok')
  if (size === 'phone') await app.loseAnswer('text/v1.0/give-opinion')
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã gửi ý kiến')
  const answer = { textId: 9021, textSignNextId: 7, opinion: ' ok' }
  expect(await app.bodies('text/v1.0/give-opinion')).toEqual([answer, answer])
})

test('further papers can only be requested for a future day', async () => {
  const page = await openText('phone', 'quan.trinh', 9007)
  await openForm(page, 'Yêu cầu bổ sung')
  const send = form(page).getByRole('button', { name: 'Yêu cầu bổ sung', exact: true })
  await send.click()
  await form(page).getByText('Đồng chí chưa nhập nội dung').waitFor()
  await form(page).getByText('Đồng chí chưa chọn ngày hoàn thành').waitFor()
  await expectAccessible(page)
  await field(page, 'Nội dung yêu cầu bổ sung').fill('Thiếu dự toán')
  await form(page).getByText('dd/mm/yyyy').click()
  const dayOf = (date: number) => page.getByRole('button', { name: new RegExp(`^${date}, `) })
  expect(await dayOf(9).isDisabled()).toBe(true)
  await dayOf(20).click()
  await form(page).getByText('20/03/2026').waitFor()

  const path = 'text/v1.0/web/request-additional'
  await app.replies({ path, ...refusal() })
  await send.click()
  await told(page, 'Yêu cầu bổ sung không thành công')
  await app.loseAnswer(path)
  await send.click()
  await told(page, 'Đã gửi yêu cầu bổ sung')
  const request = { textId: 9007, reason: 'Thiếu dự toán', completedDate: '2026-03-20' }
  expect(await app.bodies(path)).toEqual([request, request])
})

test('another assistant of the leader takes over', async () => {
  const page = await openText('tablet', 'quan.trinh', 9007)
  const path = 'config/assistant/get-all-assistant-v1'
  await app.replies({ path, ...refusal() })
  await openForm(page, 'Giao người xử lý')
  await form(page).getByRole('button', { name: 'Thử lại' }).click()
  const assistant = field(page, 'Người xử lý')
  await assistant.waitFor()
  await button(page, 'Xác nhận').click()
  await told(page, 'Đồng chí chưa chọn người xử lý')
  await assistant.click()
  await expect.poll(() => page.getByRole('option').count()).toBe(3)
  await assistant.fill('nguyen')
  await page.getByRole('option', { name: /^Nguyễn/ }).click()
  await expectAccessible(page)
  await app.loseAnswer('sign/v1.0/change-assistant')
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã giao người xử lý')
  expect(await app.bodies(path)).toEqual(Array(2).fill({ leaderId: 1007, type: 8 }))
  expect(await app.bodies('sign/v1.0/change-assistant')).toEqual([
    { textId: 9007, assistantId: expect.any(Number), comment: '' },
  ])
  app.errors.splice(0)
})

test.each(sizes)('on a %s an opinion is corrected together with its files', async (size) => {
  const page = await openText(size, 'phuong.do', 9008)
  await button(page, 'Cập nhật ý kiến phê duyệt').click()
  await field(page, 'Ý kiến phê duyệt').fill(' ok ')
  const path = 'sign/v1.0/update-comment'
  await app.replies({ path, reply: { errorCode: '500', message: '', data: null } })
  await button(page, 'Xác nhận').click()
  await told(page, 'Cập nhật ý kiến không thành công')
  expect(await field(page, 'Ý kiến phê duyệt').inputValue()).toBe(' ok ')
  await expectAccessible(page)
  if (size === 'phone') await app.loseAnswer(path)
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã cập nhật ý kiến')
  expect((await app.bodies(path)).at(-1)).toEqual({
    comment: 'ok',
    processId: expect.any(Number),
    filesCommentSignDTOS: [expect.objectContaining({ name: 'Góp ý chi tiết.pdf', textId: 9008 })],
  })
})

test("a new file isn't confused with another one of the same name", async () => {
  const page = await openText('phone', 'phuong.do', 9008)
  await button(page, 'Cập nhật ý kiến phê duyệt').click()
  const chooser = page.waitForEvent('filechooser')
  await button(page, 'Đính kèm tệp').click()
  await button(page, 'Chọn tệp').click()
  const file = { name: 'Góp ý chi tiết.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') }
  await (await chooser).setFiles(file)
  await button(page, 'Thay thế').click()
  const path = 'sign/v1.0/update-comment'
  await app.replies({ path, isLost: true })
  await button(page, 'Xác nhận').click()
  await expect.poll(async () => (await toastsOf(page)).at(-1)).toMatch(/^Không có phản hồi.*\n9008 - /)
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã cập nhật ý kiến')
  expect(await app.requests(path)).toHaveLength(2)
})

test.each(sizes)('on a %s a text is promulgated from a form that is filled in', async (size) => {
  const page = await openText(size, 'thuy.vu', 9022)
  await button(page, 'Ban hành').click()
  await page.getByText('Không hỗ trợ trên ứng dụng').waitFor()
  const input = (name: string | RegExp) => page.getByLabel(name).last()
  const choose = async (name: string | RegExp, option: string | RegExp) => {
    await input(name).click()
    await page.getByRole('option', { name: option, exact: true }).first().click()
  }
  const symbol = input(/^Số, ký hiệu/)
  expect(await symbol.inputValue()).toBe('15/KT')
  await input(/^Số vào sổ/).fill('16')
  expect(await symbol.inputValue()).toBe('16/QĐ-')

  const numbers = 'document/v1.0/get-register-number'
  await app.replies({ path: numbers, delay: 3000 })
  await choose(/^Độ mật/, 'Mật')
  expect(await button(page, 'Ban hành').last().isDisabled()).toBe(true)
  await choose(/^Độ mật/, 'Thường')
  await expect.poll(() => symbol.inputValue()).toBe('16/QĐ-')
  await page.waitForTimeout(3000)
  expect(await input(/^Độ mật/).inputValue()).toBe('Thường')
  expect(await symbol.inputValue()).toBe('16/QĐ-')
  await choose(/^Độ mật/, 'Mật')
  await expect.poll(() => symbol.inputValue()).toBe('27/QĐ-')
  expect((await app.bodies(numbers)).at(-1)).toEqual({ orgId: 201, securityType: 2 })
  expect(await input(/^Sổ ban hành/).inputValue()).toMatch(/mật/)
  await choose(/^Loại văn bản/, 'Văn bản công khai')
  await page.getByText('Kho văn bản công khai').waitFor()
  await expectAccessible(page)

  await choose(/^Loại văn bản/, 'Văn bản đi')
  await input(/^Trích yếu/).fill('Về   việc A')
  const path = 'document/v1.0/promulgate-manual'
  await app.replies({ path, ...refusal() })
  await button(page, 'Ban hành').last().click()
  await button(page, 'Đồng ý').click()
  await told(page, 'Ban hành không thành công')
  expect(await input(/^Trích yếu/).inputValue()).toBe('Về   việc A')
  if (size === 'phone') await app.loseAnswer(path)
  await button(page, 'Ban hành').last().click()
  await button(page, 'Đồng ý').click()
  await told(page, 'Đã ban hành văn bản')
  const sent = (await app.bodies(path)).at(-1) as object
  expect(Object.keys(sent)).toHaveLength(33)
  expect(sent).toMatchObject({ title: 'Về việc A', promulgateDate: '2026-03-10T00:00:00.000000000' })
  await expect.poll(() => button(page, 'Ban hành').count()).toBe(0)
})

test('a form opens if its suggestions are refused, but not if there is no answer', async () => {
  const page = await openText('phone', 'thuy.vu', 9022)
  const path = 'text/v1.0/promulgate-info'
  await app.replies({ path, status: 500 })
  await button(page, 'Ban hành').click()
  await button(page, 'Thử lại').waitFor()
  await expectAccessible(page)
  for (const refused of [path, 'document/v1.0/get-document-book', 'text/v1.0/mapping-level-book']) {
    await app.replies({ path: refused, ...refusal() })
  }
  await button(page, 'Thử lại').click()
  await page.getByLabel(/^Trích yếu/).waitFor()
  expect(await page.getByLabel(/^Trích yếu/).inputValue()).toBe('')
  await button(page, 'Ban hành').last().click()
  await told(page, 'Đồng chí chưa chọn sổ ban hành')
  await expect.poll(() => page.evaluate(faultIsInSight)).toBe(true)
  await page.getByLabel(/^Trích yếu/).fill('A')
  await page.goBack()
  await page.getByText('Nội dung chưa được lưu').waitFor()
  app.errors.splice(0)
})

function faultIsInSight() {
  const { top = -1 } = document.querySelector('[data-error]')?.getBoundingClientRect() ?? {}
  return top > 0 && top < innerHeight
}

test.each(sizes)('on a %s a promulgation is refused with a reason, in two steps', async (size) => {
  const page = await openText(size, 'thuy.vu', 9022)
  await button(page, 'Từ chối ban hành').click()
  const reason = field(page, 'Lý do từ chối')
  const accept = form(page).getByRole('button', { name: 'Đồng ý' })
  await reason.fill('   ')
  await accept.click()
  await told(page, 'Đồng chí chưa nhập lý do từ chối')
  await reason.fill(' Sai số ')
  await accept.click()
  await expectAccessible(page)
  await form(page).getByRole('button', { name: 'Quay lại' }).click()
  expect(await reason.inputValue()).toBe(' Sai số ')
  await accept.click()
  await page.goBack()
  expect(await reason.inputValue()).toBe(' Sai số ')
  const path = 'document/v1.0/reject-promulgate'
  await app.replies({ path, ...refusal() })
  await accept.click()
  await accept.click()
  await told(page, 'Từ chối ban hành không thành công')
  if (size === 'phone') await app.loseAnswer(path)
  await accept.click()
  await told(page, 'Đã từ chối ban hành')
  const body = { textId: 9022, reasonReject: ' Sai số ' }
  expect(await app.bodies(path)).toEqual([body, body])
})
