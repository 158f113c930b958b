import type { Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { button } from './support/button.ts'
import { expectAccessible } from './support/expectAccessible.ts'
import { openTryOut } from './support/openTryOut.ts'
import { pullDown } from './support/pullDown.ts'
import { resizeTo } from './support/resizeTo.ts'
import { startApp } from './support/startApp.ts'
import { told } from './support/toastsOf.ts'

/** The forms belong to other areas. Here, plain pages replace them, and return what is typed into them. */
const forms = [
  'SignDialog',
  'SignPanel',
  'AddSignersPicker',
  'FlashSignDelegatePicker',
  'AskOpinionDialog',
  'GiveOpinionDialog',
  'AdditionalRequestDialog',
  'AssignProcessorDialog',
  'ApprovalCommentDialog',
  'PromulgationPage',
  'RejectPromulgationDialog',
]
const app = await startApp({
  now: '2026-03-10T06:30+07:00',
  path: `dev/tryout.html?tryout&standIns=${forms}`,
})

const sizes = ['phone', 'tablet'] as const
type Size = (typeof sizes)[number]

const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name })
const titleOf = (page: Page, textId: number) => heading(page, new RegExp(`^${textId} - `))
/** The innermost section with this title. */
const sectionOf = (page: Page, title: string | RegExp) =>
  page
    .locator('section')
    .filter({ has: heading(page, title) })
    .last()
/**
 * Removes the errors that refusals write to the console. Waits first, because several parts fail one after the other.
 */
async function expectErrors() {
  await expect.poll(() => app.errors.length).toBeGreaterThan(0)
  await new Promise((resolve) => setTimeout(resolve, 1500))
  app.errors.splice(0)
}
const envelope = (errorCode: string, data: unknown = null, message = '') => ({ errorCode, message, data })

const openAs = (userName: string, size: Size) => openTryOut(app, userName, size)

async function openText(page: Page, textId: number) {
  await button(page, `Text ${textId}`).click()
  await titleOf(page, textId).waitFor()
}

/** Makes the plain page of a form return this result. */
async function answer(page: Page, form: string, result: string) {
  await heading(page, form).waitFor()
  await page.getByLabel('Note').last().fill(result)
  await button(page, 'Give it back').click()
}

/** The calls that load an open text. */
const isAboutText = /by-id|sign-info|request-additional/

const openAllFacts = (page: Page) => button(page, 'Xem thêm').first().click()

const push = (textId: number, tabId: number | null, receiver = 1008) => {
  const message = { feature_id: 'van_ban_ky_duyet', text_id: textId, tab_id: tabId, receiver_id: receiver }
  return app.push({ body: JSON.stringify({ ...message, title: `Văn bản ${textId}`, content: 'Chờ ký' }) })
}

describe.each(sizes)('on a %s', (size) => {
  test('a text loads with one call for each part', async () => {
    const page = await openAs('phuong.do', size)
    await app.replies({ path: 'text/v1.0/get-request-ca-type', delay: 5000 })
    await openText(page, 9001)
    await heading(page, 'Tệp đính kèm (5)').waitFor()
    const approvals = heading(page, size === 'phone' ? 'Ký duyệt (5)' : 'Phê duyệt, ký (5)')
    await approvals.waitFor()
    await page.locator('img[src^="data:image"]').first().waitFor()
    const asked = (await app.requests()).filter(({ path }) => isAboutText.test(path))
    expect(Object.fromEntries(asked.map(({ path, body }) => [path, body]))).toEqual({
      'text/v1.0/detail-by-id': { textId: '9001' },
      'text/v1.0/sign-info': { textId: '9001' },
      'text/v1.0/detail-attach-by-id': 9001,
      'text/v1.0/web/request-additional/history': 9001,
      'text/v1.0/web/sign-info': { textId: 9001 },
    })
    expect(await app.bodies('text/v1.0/detail-by-id')).toHaveLength(1)

    // The five steps have the levels none, 1, none, 1 and 2. Those of one level form a group.
    const entries = await sectionOf(page, /^(Ký duyệt|Phê duyệt, ký) /)
      .getByRole('listitem')
      .allInnerTexts()
    const names = ['Mạc Thanh Tùng', 'Đỗ Lan Phương', 'Đinh Quang Hùng', 'Dương Bảo Hà', 'Hoàng Nhật Minh']
    expect(entries.map((text) => names.filter((name) => text.includes(name)))).toEqual([
      names.slice(0, 1),
      names.slice(1, 2),
      names.slice(2, 4),
      names.slice(4),
    ])
    expect(entries[2]).toContain('Ý kiến được ẩn')
    await expectAccessible(page)

    const files = sectionOf(page, 'Tệp đính kèm')
    expect(await files.getByRole('button', { name: / MB$/ }).count()).toBe(3)
    await files.getByRole('button', { name: 'Xem thêm' }).click()
    await heading(page, 'Tệp văn bản (5)').waitFor()
    const saved = page.waitForEvent('download')
    await button(page, /^Mẫu quyết định.docx/).click()
    expect((await saved).suggestedFilename()).toBe('Mẫu quyết định.docx')
    await button(page, 'Đóng').last().click()

    await button(page, 'Xem thêm tệp').click()
    await heading(page, 'Tệp ý kiến (3)').waitFor()
    await expectAccessible(page)
  })

  test('people whose turn is still to come can only remind the others', async () => {
    const page = await openAs('phuong.do', size)
    await openText(page, 9002)
    await page.getByText('Sắp tới lượt xử lý').waitFor()
    const step = page.getByRole('listitem').filter({ hasText: 'Mạc Thanh Tùng' })
    await expect.poll(() => step.innerText()).toMatch(/2 giờ 5 phút\)$/)
    const paths = (await app.requests()).map(({ path }) => path).filter((path) => isAboutText.test(path))
    expect(paths.sort()).toEqual([
      'text/v1.0/detail-attach-by-id-before',
      'text/v1.0/detail-by-id-before',
      'text/v1.0/sign-info-before',
    ])
    expect(await button(page, 'Ký duyệt').count()).toBe(0)

    // Two names are close together here, and each can be tapped.
    await button(page, 'Đinh Quang Hùng').click()
    await page.getByText('hung.dinh@orsa.example').waitFor()
    await page.goBack()

    await button(page, 'Nhắc ký').click()
    await page.getByRole('dialog').last().getByRole('button', { name: 'Đinh Quang Hùng' }).waitFor()
    await expectAccessible(page)
    await button(page, 'Xác nhận').dblclick()
    await told(page, 'Đã gửi lời nhắc ký.')
    expect(await app.bodies('text/v1.0/notification/push')).toEqual([{ textId: 9002 }])

    const refusal = { status: 400, reply: envelope('429', null, 'Vừa nhắc xong') }
    await app.replies({ path: 'text/v1.0/notification/push', ...refusal })
    await button(page, 'Nhắc ký').click()
    await button(page, 'Xác nhận').click()
    await told(page, 'Vừa nhắc xong')
    await page.getByRole('alert').getByRole('button', { name: 'Đóng' }).click()
  })

  test('a text from a push message opens above the screen, which stays as it was', async () => {
    const page = await openAs('phuong.do', size)
    await push(9001, 1)
    await button(page, /^Văn bản 9001/).click()
    await titleOf(page, 9001).waitFor()
    expect(await page.getByRole('dialog').count()).toBe(size === 'tablet' ? 1 : 0)
    await button(page, 'Ký duyệt').last().waitFor()
    // When the window changes its size, the text stays in its dialog or on its page, and the section stays closed.
    const files = button(page, /^Tệp đính kèm/)
    await files.click()
    await resizeTo(page, size === 'tablet' ? 'phone' : 'tablet')
    expect(await heading(page, 'Chi tiết văn bản').count()).toBe(1)
    expect(await files.getAttribute('aria-expanded')).toBe('false')
    await resizeTo(page, size)
    if (size === 'tablet') await page.getByRole('dialog').getByRole('button', { name: 'Đóng' }).click()
    else await page.goBack()
    await heading(page, 'Try-out').waitFor()

    await push(9003, 1)
    await button(page, /^Văn bản 9003/).click()
    await page.getByText('Đồng chí không có quyền xem văn bản này.').waitFor()
    expect(await button(page, 'Thử lại').count()).toBe(0)
    await expectAccessible(page)
    await page.goBack()
    await push(9004, 1)
    await button(page, /^Văn bản 9004/).click()
    await page.getByText('Văn bản đã được đơn vị trình thu hồi').waitFor()
    await expectErrors()
  })

  test('a text from a push message that opens while people read a file has files of its own', async () => {
    const page = await openAs('phuong.do', size)
    await openText(page, 9001)
    const file = sectionOf(page, 'Tệp đính kèm').getByRole('button', { name: /\.pdf/ })
    const open = page.locator('[data-pages]')
    await file.first().click()
    await open.waitFor()
    await push(9001, 1)
    await button(page, /^Văn bản 9001/).click()
    await file.first().click()
    await expect.poll(() => open.count()).toBe(2)
  })

  test('a part that has failed says so in its place, and can be loaded again', async () => {
    const page = await openAs('phuong.do', size)
    const path = 'text/v1.0/detail-by-id'
    await app.replies({ path, status: 500, times: 2 })
    await button(page, 'Text 9001').click()
    await page.getByText('Không kết nối được máy chủ').waitFor()
    await expectAccessible(page)
    await app.replies({ path, reply: envelope('999'), times: 2 })
    await button(page, 'Thử lại').click()
    await expect.poll(() => app.bodies(path)).toHaveLength(4)
    await button(page, 'Thử lại').click()
    await titleOf(page, 9001).waitFor()
    await page.goBack()

    await app.replies({ path: 'text/v1.0/sign-info', reply: envelope('001'), times: 2 })
    await app.replies({ path: 'text/v1.0/detail-attach-by-id', reply: envelope('001'), times: 2 })
    await openText(page, 9001)
    await sectionOf(page, 'Tệp đính kèm').getByText('Không tải được dữ liệu.').waitFor()
    const steps = sectionOf(page, size === 'phone' ? 'Ký duyệt' : 'Phê duyệt, ký')
    await steps.getByText('Không tải được dữ liệu.').waitFor()
    await expectAccessible(page)
    // One tap reloads everything that has failed.
    await steps.getByRole('button', { name: 'Thử lại' }).click()
    await heading(page, 'Ý kiến chỉ đạo (1)').waitFor()
    await heading(page, 'Tệp đính kèm (5)').waitFor()
    await expectErrors()
  })

  test('the classification can be changed, and nothing is lost on the way', async () => {
    const page = await openAs('phuong.do', size)
    const options = 'text/v1.0/detail'
    await openText(page, 9001)
    await app.replies({ path: options, reply: envelope('001') })
    await openAllFacts(page)
    await button(page, 'Thử lại').waitFor()
    expect(await button(page, 'Lưu').count()).toBe(0)
    await button(page, 'Thử lại').click()
    const save = button(page, 'Lưu')
    await save.waitFor()
    expect(await save.isDisabled()).toBe(true)
    await expectAccessible(page)
    await expectErrors()

    const automatic = page.getByRole('checkbox', { name: 'Tự động ban hành' })
    expect(await automatic.isChecked()).toBe(true)
    await page.getByRole('radio', { name: 'Mật', exact: true }).check()
    expect(await automatic.isChecked()).toBe(false)
    expect(await automatic.isDisabled()).toBe(true)
    await page.getByText('Sổ văn bản mật, cấp ngân hàng').waitFor()

    // This form of document can't be chosen, so everything stays as it was.
    const choose = async (field: string, option: string) => {
      await page.getByRole('combobox', { name: field }).click()
      await page.getByRole('option', { name: option, exact: true }).click()
    }
    await choose('Hình thức', 'Văn bản liên thông')
    await told(page, 'Không thể chọn hình thức này.')
    expect(await page.getByRole('combobox', { name: 'Hình thức' }).inputValue()).toBe('Tờ trình')
    expect(await page.getByRole('textbox', { name: 'Ký hiệu' }).inputValue()).toBe('TTr')

    await choose('Mức độ ưu tiên', 'Hỏa tốc hẹn giờ')
    await page.getByRole('textbox', { name: 'Lý do ưu tiên (2000)' }).fill('   ')
    await page.getByText('Lý do ưu tiên (1997)').waitFor()
    await save.click()
    await told(page, 'Vui lòng nhập lý do ưu tiên.')
    expect(await app.bodies('text/v1.0/update-detail')).toEqual([])
    await choose('Mức độ ưu tiên', 'Hỏa tốc')
    await choose('Lý do ưu tiên', 'Sự cố hệ thống')
    await expectAccessible(page)

    await app.replies({ path: 'text/v1.0/update-detail', reply: envelope('500') })
    await save.click()
    await told(page, 'Chưa cập nhật được. Vui lòng thử lại.')
    expect(await page.getByRole('radio', { name: 'Mật', exact: true }).isChecked()).toBe(true)
    // People who open the form again at once must not find the old values.
    await app.replies({ path: 'text/v1.0/detail-by-id', delay: 2000 })
    await save.click()
    await told(page, 'Đã cập nhật.')
    expect((await app.bodies('text/v1.0/update-detail')).at(-1)).toEqual({
      promulgateId: 301,
      isAutoPromulgate: false,
      textId: 9001,
      priorityId: 4,
      userUpdatePriority: 1008,
      cvPriorityReasonId: 12,
      reasonSla: null,
      areaId: 3,
      securityTypeId: 2,
      typeId: 3,
      code: 'TTr',
      levelId: 2,
      promulgateTypeId: 5,
      promulgatorId: 301,
      typeBookPromulgateId: 21,
    })
    await save.waitFor({ state: 'detached' })
    await openAllFacts(page)
    await expect.poll(() => page.getByRole('radio', { name: 'Mật', exact: true }).isChecked()).toBe(true)
    await page.getByRole('textbox', { name: 'Ký hiệu' }).fill('QĐ')
    await save.click()
    await expect
      .poll(async () => (await app.bodies('text/v1.0/update-detail')).at(-1))
      .toMatchObject({ code: 'QĐ', securityTypeId: 2 })
  })

  test('each text offers the actions that are possible now', async () => {
    const page = await openAs('thuy.vu', size)
    await openText(page, 9005)
    await button(page, 'Ban hành').click()
    await heading(page, 'PromulgationPage').waitFor()
    await app.forget()
    await page.goBack()
    await button(page, 'Từ chối ban hành').waitFor()
    expect(await app.requests()).toEqual([])
    await expectAccessible(page)

    await button(page, 'Ban hành').click()
    await answer(page, 'PromulgationPage', 'true')
    await expect.poll(() => app.bodies('text/v1.0/detail-by-id')).toHaveLength(1)
    await button(page, 'Từ chối ban hành').waitFor({ state: 'detached' })
    expect(await button(page, 'Ban hành').count()).toBe(0)
    await page.goBack()

    await page.evaluate(() => window.scrollTo(0, 0))
    await button(page, 'phuong.do').click()
    await heading(page, 'Signed in: Đỗ Lan Phương').waitFor()
    await openText(page, 9008)
    await button(page, 'Cập nhật ý kiến phê duyệt').click()
    await page.getByText('"textComment":"Đồng ý, đề nghị triển khai ngay."').waitFor()
    await page.goBack()
    expect(await button(page, 'Thao tác khác').count()).toBe(0)
    await page.goBack()

    // Before people can ask for papers, the application checks whether somebody has done that already.
    const history = 'text/v1.0/web/request-additional/history'
    await app.forget()
    await app.replies({ path: history, reply: envelope('001') })
    await openText(page, 9001)
    await button(page, 'Từ chối').waitFor()
    await expect.poll(() => app.errors.splice(0)).toHaveLength(1)
    await button(page, 'Thao tác khác').click()
    await button(page, 'Chuyển ký nháy').waitFor()
    expect(await app.bodies(history)).toEqual([9001, 9001])
    await expectAccessible(page)
    await button(page, 'Yêu cầu bổ sung').click()
    await heading(page, 'AdditionalRequestDialog').waitFor()
  })

  test('the signers are loaded when somebody changes them', async () => {
    const page = await openAs('thuy.vu', size)
    const signInfo = 'text/v1.0/sign-info'
    // The signers fail to load two times, and each time the call is repeated once.
    await app.replies({ path: signInfo, status: 500, times: 4 })
    await openText(page, 9013)
    await button(page, 'Thao tác khác').click()
    await button(page, 'Cập nhật người ký').click()
    await page.getByText(/"signers":\[\{"empVhrId":/).waitFor()
    expect(await app.bodies(signInfo)).toHaveLength(5)
    await expectErrors()
  })

  test('people can read a text before they sign it with others, on phones with the questions about it', async () => {
    const page = await openAs('hung.dinh', size)
    await button(page, 'Preview of 9021').click()
    await heading(page, /^(Ký duyệt|Phê duyệt, ký) \(1\)$/).waitFor()
    expect(await heading(page, 'Xin ý kiến (1)').count()).toBe(size === 'phone' ? 1 : 0)
    expect(await button(page, /^(Ký duyệt|Từ chối|Thao tác khác)$/).count()).toBe(0)
    await expectAccessible(page)
  })

  test('people can sign a text where they read it', async () => {
    const page = await openAs('phuong.do', size)
    const form = size === 'phone' ? 'SignDialog' : 'SignPanel'
    await openText(page, 9001)
    const sign = button(page, 'Ký duyệt').last()
    await sign.click()
    await page
      .getByText(/"type":1,"userProcessState":0,"requestCaTypes":\[1,.*\],"isReject":false\}/)
      .waitFor()
    // Going back only closes the form.
    await page.goBack()
    await heading(page, form).waitFor({ state: 'detached' })
    await titleOf(page, 9001).waitFor()
    await button(page, 'Từ chối').click()
    await page.getByText('"isReject":true}').waitFor()
    await app.forget()
    await answer(page, form, '"signed"')
    await expect.poll(() => app.bodies('text/v1.0/detail-by-id')).toHaveLength(1)
    await expect.poll(() => sign.count()).toBe(0)
    await button(page, 'Từ chối').waitFor({ state: 'detached' })
  })

  test('a rejected text is submitted again, unless the data of the answer contain a refusal', async () => {
    const page = await openAs('anna.b', size)
    await openText(page, 9006)
    const refusal = { errorCode: '1', message: 'Văn bản đang được sửa' }
    await app.replies({ path: 'sign/v1.0/restore-text', reply: envelope('000', JSON.stringify(refusal)) })
    await button(page, 'Trình lại').click()
    await told(page, refusal.message)
    expect(await app.bodies('sign/v1.0/restore-text')).toEqual([9006])
    // The text reloads, because somebody else may have changed it.
    await expect.poll(() => app.bodies('text/v1.0/detail-by-id')).toHaveLength(2)
    await button(page, 'Trình lại').click()
    await told(page, 'Đã trình lại văn bản.')
    await button(page, 'Trình lại').waitFor({ state: 'detached' })
    await page.getByText('Đang xử lý').waitFor()
  })

  test('an assistant can mark a text as important, and each tap switches the mark', async () => {
    const page = await openAs('quan.trinh', size)
    await openText(page, 9007)
    const star = button(page, 'Quan trọng')
    expect(await star.getAttribute('aria-pressed')).toBe('false')
    await star.click()
    await expect.poll(() => star.getAttribute('aria-pressed')).toBe('true')
    await star.dblclick()
    await expect.poll(() => star.getAttribute('aria-pressed')).toBe('false')
    expect(await app.bodies('text/v1.0/text-mark-important')).toEqual([9007, 9007])
    await expectAccessible(page)
  })

  test('a text that has only a title leaves no empty room', async () => {
    const page = await openAs('phuong.do', size)
    await openText(page, 9009)
    await page.getByText('N/A').waitFor()
    await expect.poll(() => heading(page, /\(\d+\)$|Tệp|Ký duyệt|Phê duyệt/).count()).toBe(0)
    expect(await page.locator('[class*=bar]').getByRole('button', { name: 'Thao tác khác' }).count()).toBe(0)
    await openAllFacts(page)
    await page.getByText('Người tạo').waitFor()
    expect(await button(page, 'Gọi').count()).toBe(0)
    await expectAccessible(page)
  })
})

test('offline the text stays, and it reloads when the connection is back', async () => {
  const page = await openAs('phuong.do', 'phone')
  await openText(page, 9001)
  await page.goBack()
  await page.context().setOffline(true)
  await button(page, 'Text 9001').click()
  await page.getByText('Không kết nối được máy chủ').waitFor()
  await page.context().setOffline(false)
  await heading(page, 'Ký duyệt (5)').waitFor()
  await app.forget()
  await page.context().setOffline(true)
  await pullDown(page)
  await told(page, 'Không tải được dữ liệu.')
  await openAllFacts(page)
  await heading(page, 'Chi tiết văn bản').last().waitFor()
  await page.getByText('Người tạo').waitFor()
  await page.context().setOffline(false)
  // The connection is back, so the text reloads by itself.
  await expect.poll(() => app.requests('text/v1.0/sign-info')).toHaveLength(1)
  await expectErrors()
})

test('beside a list nothing of one text shows in the next one', async () => {
  const page = await openAs('phuong.do', 'tablet')
  await button(page, 'Texts beside a list').click()
  await app.replies({ path: 'text/v1.0/sign-info', delay: 3000 })
  await openText(page, 9001)
  await openText(page, 9008)
  await heading(page, 'Phê duyệt, ký (2)').waitFor()
  await page.waitForTimeout(3500)
  expect(await heading(page, 'Phê duyệt, ký (2)').count()).toBe(1)
  expect(await page.getByText('Mạc Thanh Tùng').count()).toBe(0)
  await expectAccessible(page)
})

test('a mark that is saved late changes the row of its own text, without reloading the list', async () => {
  const page = await app.open({ as: 'quan.trinh', size: 'tablet', path: '' })
  await button(page, 'Xét duyệt').first().click()
  const rowOf = (textId: string) => page.getByRole('listitem').filter({ hasText: `${textId} - ` })
  const marks = (textId: string) => rowOf(textId).getByRole('img', { name: 'Quan trọng' })
  await rowOf('9007').getByRole('button').first().click()
  await titleOf(page, 9007).waitFor()
  const others = page.getByRole('listitem').filter({ hasNotText: '9007 - ' })
  const other = (await others.first().innerText()).split(' ')[0] ?? ''
  const marksOfOther = await marks(other).count()
  const list = 'sign/v1.0/home/list-approval-sign'
  const asked = await app.bodies(list)

  await app.replies({ path: 'text/v1.0/text-mark-important', delay: 3000 })
  await button(page, 'Quan trọng').click()
  await rowOf(other).getByRole('button').first().click()
  await titleOf(page, Number(other)).waitFor()
  await marks('9007').waitFor()
  expect(await marks(other).count()).toBe(marksOfOther)
  expect(await app.bodies(list)).toEqual(asked)
  await expectAccessible(page)
})

test('the form for a classification begins with changes from other devices', async () => {
  const phone = await app.open({ as: 'phuong.do', path: '' })
  const tablet = await app.open({ as: 'phuong.do', path: '', size: 'tablet' })
  for (const page of [phone, tablet]) {
    await page.getByRole('button', { name: /^9001 - / }).click()
    await titleOf(page, 9001).waitFor()
  }
  await openAllFacts(tablet)
  await tablet.getByRole('textbox', { name: 'Ký hiệu' }).fill('TB')
  await button(tablet, 'Lưu').click()
  await told(tablet, 'Đã cập nhật.')
  await openAllFacts(phone)
  await phone.getByRole('combobox', { name: 'Lĩnh vực' }).click()
  await phone.getByRole('option', { name: 'Tín dụng' }).click()
  await button(phone, 'Lưu').click()
  await told(phone, 'Đã cập nhật.')
  expect((await app.bodies('text/v1.0/update-detail')).at(-1)).toMatchObject({ areaId: 1, code: 'TB' })
})

test('people who sign by authorisation can do so where they read the text', async () => {
  const page = await app.open({ as: 'phuong.do', size: 'tablet', path: '' })
  await button(page, 'Ký ủy quyền').click()
  await button(page, 'Ký ngay').click()
  await page.getByRole('radio', { name: 'Đồng ý', exact: true }).check()
  await button(page, 'Xác nhận').click()
  await told(page, 'Đã ký thành công')
  await button(page, 'Chờ ký (11)').waitFor()
})
